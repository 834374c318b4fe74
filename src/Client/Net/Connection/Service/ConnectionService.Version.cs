namespace Brelta.Client;

// Every load begins by asking whether this version of the game may still play.
public sealed partial class ConnectionService
{
    ChangeVersionPopup? forcedUpdate;

    /// <summary>The player has to update: only the store leads on, so there is no point in an error about the line.</summary>
    bool IsForcedUpdateShowing => forcedUpdate.IsAlive();

    /// <summary>False when the player has to update first. An update that may wait is read without a time limit.</summary>
    async Task<bool> PassVersionCheck(ConnectAttempt mine, bool onlyForced)
    {
        var (show, forced, description, versionText) = await allData.CheckVersion(onlyForced);
        StopUnlessAlive(mine);
        if (!show)
            return true;
        if (Coordinator is not { } coordinator || await coordinator.OpenPopup<ChangeVersionPopup>() is not { } popup)
            return !forced;
        popup.SetText(description, versionText);
        popup.SetForcedMode(forced);
        UpdateLoadingProgress(1);
        LoadingPopup.Instance?.HideAll();
        if (forced)
        {
            forcedUpdate = popup;
            CancelHomeEntryWatchdog();
            return false;
        }

        PauseTimeLimits();
        await popup.WaitUntilClosedAsync();
        StopUnlessAlive(mine);
        ResumeTimeLimits();
        OpenDisconnectionLoading();
        return true;
    }
}
