namespace Brelta.Client;

// The player's own way out of a match. None of these changes the scene, and none fails.
public sealed partial class NetworkGameManager
{
    const string LegacyLocalMatchDataKey = "matchData";

    /// <summary>
    /// Leaves the match for good: the server plays the seat on. A match on this device can be taken up again; one that looks
    /// like an online one is given up.
    /// </summary>
    /// <param name="resetData">The state that this device had the server keep is no longer needed.</param>
    public async Task QuitMatch(bool resetData)
    {
        HideMatchEntryLoadingsBestEffort();
        await BestEffort("QuitMatch Leave failed", SettleLocalSave);
        await SignOff(nameof(QuitMatch), tellsOthers: true);
        if (resetData && HasMatch && gameState.isAdmin)
            handler?.ClearStates(currentMatchId);
        ClearAfterLeaving();
        HideMatchEntryLoadingsBestEffort();
    }

    Task? SettleLocalSave()
    {
        if (gameState.gameMode.IsFakeOnline)
            ForgetSavedMatch();
        else
            TrySaveLocalStateOnPauseOrQuit();
        return null;
    }

    /// <summary>Leaves a match in which the player is out and only watches.</summary>
    public async Task AbandonMatchFromBrokeHomeAsync()
    {
        await SignOff("AbandonMatchFromBrokeHome", tellsOthers: false);
        ClearAfterLeaving();
    }

    /// <summary>Leaves the match for a player who stays to look at the standings.</summary>
    public Task PrepareGameOverPanelStayInSceneAsync()
    {
        connectionService?.SetReturnedFromGame();
        return ClearRecentMatchOnIntentionalLeaveAsync();
    }

    async Task SignOff(string caller, bool tellsOthers)
    {
        await ClearRecentMatchOnIntentionalLeaveAsync();
        var presence = TrySetPresenceOnlineSafeAsync(caller);
        // A match of this device is left at once: nobody else is in it.
        if (!HasMatch || OpenSocket is null)
            return;
        await presence;
        if (tellsOthers)
            await TrySendPlayerLeftBeforeLeaveAsync();

        await LeaveOnSocket(currentMatchId, $"{caller} leave failed");
        Log.Info(Tag, "i left the match");
    }

    Task TrySetPresenceOnlineSafeAsync(string caller) =>
        BestEffort($"SetPresenceOnline in {caller}", () => IsOfflineGameMode(gameState.gameMode) ? null : handler?.SetPresenceOnlineAsync());

    async Task TrySendPlayerLeftBeforeLeaveAsync()
    {
        if (GameEnded || LocalSeat is { isBroke: true })
            return;
        Data.ClearPendingIranTourismReturnGrantForMatchExit();
        await SendMatchState(OpCodes.PlayerLeft, "{}");
    }

    /// <summary>Has the server forget the match, so that the next start of the game doesn't lead back into it.</summary>
    Task ClearRecentMatchOnIntentionalLeaveAsync()
    {
        SuppressErrorsOfLeftMatch();
        return gameState.gameMode.IsOnline ? ClearRecentMatchQuietlyAsync(currentMatchId) : Task.CompletedTask;
    }

    async Task ClearRecentMatchQuietlyAsync(string? matchId)
    {
        if (handler is null)
            return;
        await BestEffort("ClearRecentMatch on leave failed", () => handler.ClearRecentMatchAsync(matchId));
        Data.ClearCachedRecentMatch();
    }

    void ClearAfterLeaving()
    {
        // A place may have been paid although the player never saw the standings.
        if (gameState.gameMode.IsOnline || gameState.gameMode.IsFakeOnline)
            Data.RereadPlayer();
        Manager?.Leave();
        ClearData();
        partyService?.ClearData();
        ClearLegacyLocalMatchData();
    }

    /// <summary>Earlier versions kept the running match among the preferences.</summary>
    static void ClearLegacyLocalMatchData() => Preferences.Current.Delete(LegacyLocalMatchDataKey);
}
