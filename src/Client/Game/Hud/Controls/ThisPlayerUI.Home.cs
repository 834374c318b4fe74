namespace Brelta.Client;

// The way home, for a newcomer who has seen enough of the tutorial, and for somebody who is out and only watches.
public sealed partial class ThisPlayerUI
{
    readonly IconButton homeButton = new("house", Tone.White, ControlsHeight) { Active = false };

    bool tutorialHomeButtonEnabled;
    bool brokeHomeButtonEnabled;

    public void SetTutorialHomeButtonActive(bool active)
    {
        tutorialHomeButtonEnabled = active;
        RefreshHomeButtonVisibility();
    }

    public void SetBrokeHomeButtonActive(bool active)
    {
        brokeHomeButtonEnabled = active;
        RefreshHomeButtonVisibility();
    }

    void RefreshHomeButtonVisibility()
    {
        homeButton.Active = tutorialHomeButtonEnabled || brokeHomeButtonEnabled;
        // Among bots there may have been nothing else to control.
        Active |= homeButton.Active;
    }

    void OnHomeClicked()
    {
        if (tutorialHomeButtonEnabled)
            GameExitConfirmation.TryShowLeaveTutorialConfirmation();
        else
            Run(LeaveBrokeSpectatorToHomeAsync);
    }

    /// <summary>Leads a player who is broke and still looks on back to the home screen.</summary>
    public static Task LeaveBrokeSpectatorToHomeAsync() => GameManager.Instance?.LeaveBrokeMatchToHomeAsync() ?? Task.CompletedTask;
}
