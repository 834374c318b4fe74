/*
 * Puts time limits on loading screens, so that each wait ends in progress or in an error. Two
 * countdowns of ConnectTimeoutSeconds cover the load and the way home, and both stand still while
 * a notice is read. A separate timer ticks each second while a disconnect loading is up, and is
 * not paused with them. On expiry the home and stuck limits give up the attempt before they show
 * an error.
 */
namespace Brelta.Client;

// No loading stays up for good: a way home that takes too long, and a reconnect that gets nowhere, end in an error.
public sealed partial class ConnectionService
{
    public const int StuckDisconnectLoadingSeconds = 8;
    public const int InGameReconnectLoadingTimeoutSeconds = 30;

    readonly Countdown loadLimit = new();
    readonly Countdown homeEntryWatchdog = new();
    Timer? stuckLoadingWatchdog;

    void StartLoadLimit(Action over) => loadLimit.Start(ConnectTimeoutSeconds, over);

    void CancelLoadLimit() => loadLimit.Cancel();

    void StartHomeEntryWatchdog() => homeEntryWatchdog.Start(ConnectTimeoutSeconds, OnHomeEntryWatchdogFired);

    public void CancelHomeEntryWatchdog() => homeEntryWatchdog.Cancel();

    /// <summary>While the player reads a notice that came in between, no time runs out.</summary>
    void PauseTimeLimits()
    {
        loadLimit.Pause();
        homeEntryWatchdog.Pause();
    }

    void ResumeTimeLimits()
    {
        loadLimit.Resume();
        homeEntryWatchdog.Resume();
    }

    public void NotifyHomePanelReached()
    {
        // Without an open home panel the countdown keeps running.
        if (!IsOpen<HomePanel>())
            return;
        CancelHomeEntryWatchdog();
        if (allData.IsNewUser)
            AnalyticsManager.Instance?.LogRetentionMilestone("first_home_reached");
    }

    void OnHomeEntryWatchdogFired()
    {
        // An open panel means the player has already arrived somewhere, so the expiry is ignored.
        if (IsOffline || !IsOnHome || Coordinator is { HasAnyOpenPanel: true })
            return;
        LogOnboardingDropoff("home_entry_timeout");
        GiveUpAttempt();
        DropConnection();
        ShowHomeConnectionError(HomeConnectionErrorMessage);
    }

    public static int GetStuckLoadingTimeoutSeconds() => IsInGameDisconnectWatchContext ? InGameReconnectLoadingTimeoutSeconds : StuckDisconnectLoadingSeconds;

    public void StartStuckDisconnectLoadingWatchdog()
    {
        CancelStuckDisconnectLoadingWatchdog();
        // Read once: a loading begun outside a match keeps its 8 seconds even if the context
        // changes.
        var limit = GetStuckLoadingTimeoutSeconds();
        var stuckSeconds = 0;
        stuckLoadingWatchdog = host.Every(1, () =>
        {
            // Rejoining resets the count, so the full limit starts again afterwards.
            stuckSeconds = IsMatchBeingRejoined ? 0 : stuckSeconds + 1;
            if ((!IsInGameDisconnectWatchContext && ClearDisconnectUiIfOffline()) || IsAnyConnectionErrorPopupVisible || !IsAnyDisconnectLoadingVisible)
                CancelStuckDisconnectLoadingWatchdog();
            else if (stuckSeconds >= limit)
                EscalateStuckDisconnectLoading();
        }, ClockKind.Real);
    }

    public void CancelStuckDisconnectLoadingWatchdog() => stuckLoadingWatchdog?.Cancel();

    void EscalateStuckDisconnectLoading()
    {
        CancelStuckDisconnectLoadingWatchdog();
        // HandleSocketDisconnected stays silent under suppression; at the limit the player must be
        // told.
        if (AreDisconnectMessagesSuppressed)
            gameService.ClearDisconnectErrorUiSuppression();
        GiveUpAttempt();
        SessionIsDown();
        if (IsInGameDisconnectWatchContext)
            ShowInGameDisconnectErrorImmediate();
        else
            RequestHomeDisconnectErrorUi();
    }
}
