namespace Brelta.Client;

// No loading stays up for good: a way home that takes too long, and a reconnect that gets nowhere, end in an error.
public sealed partial class ConnectionService
{
    public const int StuckDisconnectLoadingSeconds = 8;
    public const int InGameReconnectLoadingTimeoutSeconds = 30;

    readonly Countdown homeEntryWatchdog = new();
    Timer? stuckLoadingWatchdog;

    void StartHomeEntryWatchdog() => homeEntryWatchdog.Start(ConnectTimeoutSeconds, OnHomeEntryWatchdogFired);

    public void CancelHomeEntryWatchdog() => homeEntryWatchdog.Cancel();

    public void NotifyHomePanelReached()
    {
        if (!IsOpen<HomePanel>())
            return;
        CancelHomeEntryWatchdog();
        if (allData.IsNewUser)
            AnalyticsManager.Instance?.LogRetentionMilestone("first_home_reached");
    }

    void OnHomeEntryWatchdogFired()
    {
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
        var limit = GetStuckLoadingTimeoutSeconds();
        var stuckSeconds = 0;
        stuckLoadingWatchdog = host.Every(1, () =>
        {
            stuckSeconds = IsMatchBeingRejoined ? 0 : stuckSeconds + 1;
            if (!IsInGameDisconnectWatchContext && ClearedBecauseOffline() || IsAnyConnectionErrorPopupVisible || !IsAnyDisconnectLoadingVisible)
                CancelStuckDisconnectLoadingWatchdog();
            else if (stuckSeconds >= limit)
                EscalateStuckDisconnectLoading();
        }, ClockKind.Real);
    }

    public void CancelStuckDisconnectLoadingWatchdog() => stuckLoadingWatchdog?.Cancel();

    void EscalateStuckDisconnectLoading()
    {
        CancelStuckDisconnectLoadingWatchdog();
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
