namespace Brelta.Client;

// The way home, for a newcomer who has seen enough of the tutorial, and for somebody who is out and only watches.
public sealed partial class ThisPlayerUI
{
    readonly IconButton homeButton = new("house", Tone.White, ControlsHeight) { Active = false };

    bool tutorialHomeButtonEnabled;
    bool brokeHomeButtonEnabled;
    bool isLeaving;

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

    void RefreshHomeButtonVisibility() => homeButton.Active = tutorialHomeButtonEnabled || brokeHomeButtonEnabled;

    void OnHomeClicked()
    {
        if (tutorialHomeButtonEnabled)
            GameExitConfirmation.TryShowLeaveTutorialConfirmation();
        else if (!isLeaving)
            Run(LeaveBrokeSpectatorToHomeAsync);
    }

    /// <summary>Whatever fails on the way, the player gets home.</summary>
    public async Task LeaveBrokeSpectatorToHomeAsync()
    {
        isLeaving = true;
        try
        {
            if (ServiceLocator.TryGet<NetworkGameManager>(out var match))
                await match.AbandonMatchFromBrokeHomeAsync();
        }
        catch (Exception error)
        {
            Log.Error(nameof(ThisPlayerUI), error);
        }

        GameUIMatchServices.LeaveTo(ClientCoordinator.HomeSceneName);
    }
}
