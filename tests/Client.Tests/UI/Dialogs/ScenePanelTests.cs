/*
 * Checks the panels that live inside the game scene: errors, a lost connection, the privacy rules
 * and the settings with their way home. Show adds a panel to the scene and plays one frame, and
 * the test then opens it itself. Answer presses the first labelled button after 0.7 seconds, and
 * the tests read what was called and whether the panel is still open.
 */
namespace Brelta.Client.Tests.UI;

public sealed class ScenePanelTests() : ScreenFixture("Game")
{
    T Show<T>(T panel) where T : UIPanel
    {
        Game.Scenes.Root!.Add(panel);
        Game.PlayFrame();
        return panel;
    }

    /// <summary>Presses the first button that the panel shows.</summary>
    void Answer(UIPanel panel)
    {
        Game.Play(0.7);
        // Buttons without an active label are skipped, so the press goes to one that carries a
        // text.
        Game.Press(panel.FindAll<Button>().First(button => button.ActiveInTree && button.Label.Active));
    }

    [Fact]
    public void OnlyTheLastErrorAnswersTheButton()
    {
        var panel = Show(new ErrorPanel());
        var told = new List<int>();
        panel.Open("1", () => told.Add(1));
        // The second opening replaces the first callback, and its delay of 0.2 seconds is over
        // before Answer presses.
        panel.Open("2", () => told.Add(2), delay: 0.2f);
        Answer(panel);
        Assert.Equal(2, Assert.Single(told));
        Assert.False(panel.IsOpen);
    }

    [Fact]
    public void AConnectionThatFailsAgainSaysSoAgain()
    {
        var panel = Show(new ConnectionErrorPanel());
        // The callback opens the same panel during the press. Closing must not undo that, and the
        // second message, without a callback, then closes normally.
        panel.Open(() => panel.Open(null, "2"), "1");
        Answer(panel);
        Assert.True(panel.IsOpen);
        Answer(panel);
        Assert.False(panel.IsOpen);
    }

    [Fact]
    public void TheRulesAreShownUntilTheyAreAccepted()
    {
        var panel = Show(new PrivacyPanel());
        panel.LoadPrivacy();
        Answer(panel);
        Assert.True(PrivacyPanel.HasVisitedPrivacy);
        // Once the rules are accepted, loading them again must leave the panel closed.
        panel.LoadPrivacy();
        Assert.False(panel.IsOpen);
    }

    [Fact]
    public void TheWayHomeIsAskedForFirst()
    {
        ServiceLocator.Register(new NetworkGameManager());
        // A stored 2 reads as off for the first toggle, and pressing it must write 1.
        Preferences.Current.Set("ActiveMusic", 2);
        var question = Show(new ConfirmationPanel());
        var settings = Show(new SettingHomePanel(question));
        settings.Open();
        Assert.Equal([false, true], settings.FindAll<Toggle>().Select(toggle => toggle.IsOn));
        Game.Play(0.5);
        Game.Press(settings.Find<Toggle>()!);
        Assert.Equal(1, Preferences.Current.GetInt("ActiveMusic"));

        // The labelled button only swaps the settings for the question. The scene changes after
        // that is answered.
        Game.Press(settings.FindAll<Button>().First(button => button.Label.Active));
        Assert.False(settings.IsOpen);
        Assert.True(question.IsOpen);
        Answer(question);
        Game.PlayUntil(() => ClientCoordinator.IsInHomeScene, atMost: 1);
    }
}
