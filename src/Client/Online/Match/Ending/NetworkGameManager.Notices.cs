/*
 * Decides whether a player hears of an ended match or a lost line, and shows the message. Two
 * flags hold the decision together with connectionService: SuppressErrorsOfLeftMatch turns both
 * kinds of message off, and PrepareForNewGameSession turns them on again. For a match that ended
 * without the player, entry is blocked first, then the home panel is awaited, then rewards or a
 * plain error are shown, and last the server is told to forget the match.
 */
namespace Brelta.Client;

// Whether the player is told that a match has ended without them, or that the line is lost. Whoever left by choice is not.
public sealed partial class NetworkGameManager
{
    /// <summary>
    /// 120 looks, 0.25 seconds apart, make a wait of about 30 seconds at most.
    /// </summary>
    const int HomePanelLooks = 120;
    const double SecondsBetweenHomePanelLooks = 0.25;

    bool showStaleMatchEndedError = true;
    bool suppressDisconnectErrorUi;

    /// <summary>
    /// Paid-back coins of 50 give the text with the amount; 0, no recent match or no cached game
    /// info give the plain one.
    /// </summary>
    static string RecentMatchEndedMessage => Data.GetCachedGameInfo()?.recentMatch is { paidBack: > 0 and var coins }
        ? LocalizationManager.GetFormatted("game.previous_game_broke_off", coins)
        : LocalizationManager.Get("game.previous_game_has_ended");

    public bool ShouldSuppressDisconnectErrorUi => suppressDisconnectErrorUi || GameEnded;

    /// <summary>
    /// Without a connectionService the comparison with true fails, so the local flag alone decides.
    /// </summary>
    public bool ShouldShowStaleMatchEndedError => showStaleMatchEndedError && connectionService?.ShouldSuppressStaleMatchEndedErrorOnHome != true;

    public void SuppressStaleMatchEndedError()
    {
        showStaleMatchEndedError = false;
        connectionService?.SuppressStaleMatchEndedErrorOnHome();
    }

    public void ClearDisconnectErrorUiSuppression() => suppressDisconnectErrorUi = false;

    void SuppressErrorsOfLeftMatch()
    {
        suppressDisconnectErrorUi = true;
        SuppressStaleMatchEndedError();
    }

    void PrepareForNewGameSession()
    {
        connectionService?.ClearStaleMatchEndedErrorSuppressionOnHome();
        connectionService?.ClearPendingInGameDisconnectError();
        showStaleMatchEndedError = true;
        suppressDisconnectErrorUi = wasSearchLost = false;
    }

    /// <param name="afterwards">Only in a match, where the red line needs no answer.</param>
    public static void ShowError(string message, Action? afterwards = null)
    {
        if (ClientCoordinator.IsInHomeScene)
        {
            ClientCoordinator.Instance?.OpenErrorPopup()?.ShowError(message);
            return;
        }

        ErrorHandler.Instance?.TypeError(message);
        afterwards?.Invoke();
    }

    /// <summary>Says it once: the server forgets the match when the player has been told.</summary>
    public async Task ShowRecentMatchEndedErrorAndAckServerAsync(string? matchId = null)
    {
        // Stands before the check below, so late messages can't start the old match even when the
        // player is told nothing.
        BlockMatchEntryUntilFreshMatchmaking();
        CloseMatchEntryPopupsBestEffort(closeMatchmakingPopup: true);
        HideMatchEntryLoadingsBestEffort();
        if (!ShouldShowStaleMatchEndedError)
            return;
        await WaitForHomePanelReadyAsync();
        if (!await ShowRewardsOf(matchId))
            ShowError(RecentMatchEndedMessage);
        // Comes last because it also clears the cached recent match, from which
        // RecentMatchEndedMessage takes the coins.
        await ClearRecentMatchQuietlyAsync(matchId);
    }

    /// <summary>False when the inbox doesn't tell what the match has brought.</summary>
    async Task<bool> ShowRewardsOf(string? matchId)
    {
        var notices = handler is null ? [] : (await handler.FetchOfflineMatchRewardNotificationsAsync()).Data ?? [];
        if (notices.Find(notice => notice.match_id == matchId?.Trim()) is not { } notice || ClientCoordinator.Instance is not { } coordinator
            || await coordinator.OpenPopup<OfflineMatchRewardsPopup>() is not { } popup)
            return false;
        // The notice is deleted by this callback, not by showing the popup.
        popup.SetData(notice, () => Data.DeleteNotification(notice.notifId!, showLoading: false));
        return true;
    }

    public static async Task WaitForHomePanelReadyAsync()
    {
        // Gives up silently when the looks run out or the coordinator is gone, so callers can't
        // take a return as proof that the panel is ready.
        for (var look = 0; look < HomePanelLooks && ClientCoordinator.Instance is { } coordinator; look++)
        {
            if (ClientCoordinator.Shown<HomePanel>() is { InitialLoadComplete: true })
                return;
            await RealTime.Delay(SecondsBetweenHomePanelLooks);
        }
    }
}
