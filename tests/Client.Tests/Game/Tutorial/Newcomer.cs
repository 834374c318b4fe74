namespace Brelta.Client.Tests;

/// <summary>Plays a first match as the cards say, and by the panels where no card says anything.</summary>
/// <param name="usesKeys">Leaves the mouse alone where a card asks for a green button.</param>
sealed class Newcomer(HeadlessHost host, bool usesKeys = false)
{
    readonly PersonAtTable table = new(host);

    /// <summary>The cards that were read, by the keys of their pictures.</summary>
    public readonly List<string> Read = [];

    TutorialCard Card => host.Root.Find<TutorialCard>()!;

    public void Act()
    {
        var isDark = host.Root.Find<TutorialPanelAnimator>()!.Active;
        if (host.Clock.Scale == 0)
            Follow();
        else if (!isDark && !host.Root.Find<Node>("Glass")!.Active)
            table.Act();
    }

    void Follow()
    {
        Read.Add(Card.tutorialText.GetText());
        if (Card.nextStepButton.Active)
        {
            host.PlayUntil(() => Card.nextStepButton.Scale.X >= 1);
            host.Press(Card.nextStepButton);
            return;
        }

        var hand = host.Root.Find<Node>("Hand")!;
        var lifted = host.Root.Find<Node>("Lifted")!.Children.LastOrDefault();
        if (usesKeys && lifted is Button { IsGreen: true })
        {
            host.Play(1);
            host.Press(Key.Enter);
            host.Play(0.15);
        }
        else
        {
            host.Press((hand.Active ? hand : lifted!).ScreenRect.Center);
        }
    }
}
