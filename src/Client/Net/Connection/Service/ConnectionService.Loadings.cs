namespace Brelta.Client;

// What the player looks at while the line is being mended.
public sealed partial class ConnectionService
{
    public static bool IsAnyDisconnectLoadingVisible => LoadingPopup.Instance is { IsVisible: true, IsShowingInGameReconnectLoading: true };

    /// <summary>Whether the player sees that a lost line is being mended. This is the name by which a match asks.</summary>
    [Spare]
    public static bool IsInGameReconnectLoadingVisible => IsAnyDisconnectLoadingVisible;

    public void UpdateLoadingProgress(float val) => LoadingPopup.Instance?.UpdateProgressBar(val);

    /// <summary>Shows that a lost line is being mended: with the full loading screen at home, with a spinner in a match.</summary>
    public void OpenDisconnectionLoading()
    {
        if (ClientCoordinator.IsInGameScene)
            OpenInGameRetryLoading();
        else if (!IsOffline)
            LoadingPopup.Instance?.Show(LoadingSource.Network);
    }

    public void CloseDisconnectionLoading() => Hide(LoadingSource.Network);

    /// <summary>Hides the loading for a lost line, unless it is all there is to see because the home screen has not opened yet.</summary>
    void CloseLoadingUnlessHomeIsEmpty()
    {
        if (!IsOnHome || Coordinator is { HasAnyOpenPanel: true })
            CloseDisconnectionLoading();
    }

    public void CloseNormalLoading() => Hide(LoadingSource.ConnectionService);

    public void OpenInGameRetryLoading()
    {
        if (LoadingPopup.Instance is not { } overlay || IsMendedUnseen)
            return;
        CloseDisconnectionLoading();
        overlay.Show(LoadingSource.ConnectionService);
        NotifyDisconnectLoadingShown();
    }

    /// <summary>Called by whoever shows a loading for a reconnect, so that it does not stay up for good.</summary>
    public void NotifyDisconnectLoadingShown()
    {
        if (gameService.InGame)
            OweInGameDisconnectError();
        StartStuckDisconnectLoadingWatchdog();
    }

    public void ClearInGameSocketReconnectLoadings() =>
        Hide(LoadingSource.Network, LoadingSource.ConnectionService, LoadingSource.MatchRejoinPending, LoadingSource.Panel);

    public void ClearAllInGameReconnectLoadings()
    {
        ClearInGameSocketReconnectLoadings();
        Hide(LoadingSource.GameReconnect, LoadingSource.GameStartInReconnect);
    }

    public void ClearInGameReconnectLoadingState()
    {
        ClearPendingInGameDisconnectError();
        CancelStuckDisconnectLoadingWatchdog();
        ClearAllInGameReconnectLoadings();
    }

    /// <summary>Shows that a match is about to be joined again, when what is known of the server names one.</summary>
    public bool TryShowHomeRejoinLoadingFromCache()
    {
        if (!leadsIntoMatch || gameService.MatchmakingAbortedByBackground || !IsConnected || allData.GetCachedGameInfo()?.recentMatch is not { ShouldAttemptRejoin: true })
            return false;
        LoadingPopup.Instance?.Show(LoadingSource.MatchRejoinPending);
        return true;
    }

    /// <summary>Shows that a match is about to be joined again, if the server names one. It never fails, since the home screen waits for it.</summary>
    public Task ShowHomeRejoinLoadingIfMatchPendingAsync() => Tolerate(null, async () =>
    {
        if (!leadsIntoMatch || TryShowHomeRejoinLoadingFromCache())
            return;
        // Behind the overlay of the panel that opens next, or the screen would be empty until the answer comes.
        var info = await allData.WithLoading(LoadingSource.Panel, true, () => allData.FetchGameInfo(forceFetch: true, showLoading: false));
        if (info is { recentMatch.ShouldAttemptRejoin: true })
            LoadingPopup.Instance?.Show(LoadingSource.MatchRejoinPending);
        else
            HideHomeRejoinPendingLoading();
    });

    public static void HideHomeRejoinPendingLoading() => Hide(LoadingSource.MatchRejoinPending);

    [Spare]
    public static bool IsActiveMatchmakingReconnect(NetworkGameManager? driver) => driver is { MatchmakingAbortedByBackground: false }
        && (driver.InMatchmaking || driver.IsInMatchmakingSession || ClientCoordinator.Shown<MatchmakingPopup>() is { IsMatchmakingActive: true });

    static void Hide(params ReadOnlySpan<LoadingSource> sources)
    {
        foreach (var source in sources)
            LoadingPopup.Instance?.Hide(source, hideWithDelay: false);
    }
}
