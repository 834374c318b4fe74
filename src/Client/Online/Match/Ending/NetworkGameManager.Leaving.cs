namespace Brelta.Client;

// The player's own way out of a match. None of these fails.
public sealed partial class NetworkGameManager
{
    const string LegacyLocalMatchDataKey = "matchData";

    /// <summary>The scene that the player has chosen to leave, while the server is being told.</summary>
    Node? leftScene;

    public bool IsGoingHome => leftScene is not null && leftScene == Host.Current.Scenes.Root;

    /// <summary>
    /// Takes the player home once the match is left, whatever fails on the way. On a bad line that takes long, so they see a loading.
    /// However often they ask, they leave once.
    /// </summary>
    public async Task GoHome(Func<Task> leave)
    {
        if (IsGoingHome)
            return;
        var scene = leftScene = Host.Current.Scenes.Root;
        ClientCoordinator.Instance?.OpenLoadingPopup()?.Show(LoadingSource.Other);
        await BestEffort("Leaving the match failed", leave);
        // The match may have led them home by itself.
        if (scene != Host.Current.Scenes.Root)
            return;
        leftScene = null;
        LoadingPopup.Instance?.Hide(LoadingSource.Other);
        GameUIMatchServices.LeaveTo(ClientCoordinator.HomeSceneName);
    }

    /// <summary>
    /// Leaves the match for good: the server plays the seat on. A match on this device can be taken up again; one that looks
    /// like an online one is given up.
    /// </summary>
    /// <param name="resetData">The state that this device had the server keep is no longer needed.</param>
    public async Task QuitMatch(bool resetData)
    {
        HideMatchEntryLoadingsBestEffort();
        await BestEffort("QuitMatch Leave failed", SettleLocalSave);
        if (!await SignOff(nameof(QuitMatch), tellsOthers: true))
            return;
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
        if (await SignOff("AbandonMatchFromBrokeHome", tellsOthers: false))
            ClearAfterLeaving();
    }

    /// <summary>Leaves the match for a player who stays to look at the standings.</summary>
    public Task PrepareGameOverPanelStayInSceneAsync()
    {
        connectionService?.SetReturnedFromGame();
        return ClearRecentMatchOnIntentionalLeaveAsync();
    }

    /// <summary>False when the match has ended by itself meanwhile: then the player may have begun something else.</summary>
    async Task<bool> SignOff(string caller, bool tellsOthers)
    {
        var mine = session;
        await ClearRecentMatchOnIntentionalLeaveAsync();
        if (mine != session)
            return false;
        if (!HasMatch || OpenSocket is null)
            return true;
        if (tellsOthers)
            await TrySendPlayerLeftBeforeLeaveAsync();

        await LeaveOnSocket(currentMatchId, $"{caller} leave failed");
        Log.Info(Tag, "i left the match");
        return mine == session;
    }

    async Task TrySendPlayerLeftBeforeLeaveAsync()
    {
        if (GameEnded || LocalSeat is { isBroke: true })
            return;
        Data.ClearPendingIranTourismReturnGrantForMatchExit();
        await SendMatchState(OpCodes.PlayerLeft, "{}");
    }

    /// <summary>
    /// Has the server forget the match, so that the next connect doesn't lead back into it. The device notes it, too, since the
    /// server may not hear of it.
    /// </summary>
    Task ClearRecentMatchOnIntentionalLeaveAsync()
    {
        SuppressErrorsOfLeftMatch();
        if (!gameState.gameMode.IsOnline)
            return Task.CompletedTask;
        if (currentMatchId != "")
            RecentMatchInfo.NoteLeft(currentMatchId);
        return ClearRecentMatchQuietlyAsync(currentMatchId);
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
