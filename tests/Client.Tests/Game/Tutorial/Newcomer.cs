namespace Brelta.Client.Tests;

/// <summary>Plays a first match as the cards say, and by the panels where no card says anything.</summary>
sealed class Newcomer(HeadlessHost host)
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
        }
        else
        {
            var hand = host.Root.Find<Node>("Hand")!;
            host.Press((hand.Active ? hand : host.Root.Find<Node>("Lifted")!.Children[^1]).ScreenRect.Center);
        }
    }
}
