namespace Brelta.Client;

// The state of a match as it lies on the server, outside the stream of messages.
public sealed partial class NetworkGameManager
{
    const double SecondsBetweenLooksForTable = 1;

    /// <summary>The server has no state of a match that it doesn't decide, unless a device hands it one.</summary>
    [Spare]
    public async Task SendGameMatchState(IReadOnlyDictionary<string, string> gameData)
    {
        if (ServerOrchestratesTurns || handler is null)
            return;
        Log.Info(Tag, "im sending game match state: ");
        await handler.SendMatchState(MatchDataJson.GameData(gameData), currentMatchId);
    }

    /// <summary>Only the count of turns and rounds. When the server names none, the table keeps its own.</summary>
    [Spare]
    public async Task SyncDiscountStateFromServer()
    {
        var mine = session;
        var state = await FetchStoredState();
        if (mine == session)
            SyncTurnCounters(state);
    }

    /// <summary>Lays the whole stored state on the table as soon as there is one, and reports the player back.</summary>
    [Spare]
    public async Task SyncGame()
    {
        var mine = session;
        var state = await FetchStoredState();
        while (mine == session && HasMatch && !CanApplyStartTurnNow)
            await RealTime.Delay(SecondsBetweenLooksForTable);
        if (mine != session || !HasMatch)
            return;
        await ApplyReconnectSnapshotStateAsync(state);
        if (!ServerOrchestratesTurns)
            await SendMatchState(OpCodes.BackToBeingOnline, MatchDataJson.PlayerId(GetNakamaUserId));
        await ReportPlayerIsInMatch();
    }

    [Spare]
    async Task<Dictionary<string, string>> FetchStoredState() => HasMatch && handler is not null ? FlatMessage.Parse(await handler.GetMatchState(currentMatchId)) : [];
}
