namespace Brelta.Client;

// A match that was left goes on from the state that GetGameData wrote.
public partial class GameManager
{
    /// <summary>The table is laid as it was. The seat on turn lands again where its pawn had arrived, or else rolls again.</summary>
    void Resume(IReadOnlyDictionary<string, string> state)
    {
        Run(() => networkGameManager.ApplyReconnectSnapshotStateAsync(state));
        // The rest is what no server would tell.
        RestoreBrokeOrder(state.GetValueOrDefault(BrokeOrderKey, ""));
        gameState.boardIndex = state.Int(BoardIndexKey) ?? gameState.boardIndex;
        if (state.ContainsKey(TriedLuckKey))
            thisPlayer?.RestoreTriedLuck();
        TryTriggerBankRentDoubleAfterSecondBroke();
        // Around one device the match belongs to those who still play.
        if (thisPlayer is { isBroke: true, IsBot: false } && gameState.gameMode != GameMode.OfflinePlayer)
            MarkLocalMidMatchBrokeSpectatorAfterReconnect(thisPlayer);
        CacluateRichestPlayer();
        Try(ShowMenuHud);

        var onTurn = FindPlayerByUserId(state.Trimmed(TurnUserIdKey, MatchPlayerIdentity.TurnUserIdSnakeKey))
            ?? MatchPlayerIdentity.ResolvePlayerFromGlobalSeat(state.Int("turn") ?? -1, networkGameManager.GetGamePlayerInfos())
            ?? playerList[0];
        if (state.ContainsKey(ArrivedKey))
            onTurn.RestoreArrival();
        SetCurrentPlayer(onTurn.isBroke ? ActivePlayers.FirstOrDefault(seat => !seat.isBroke, onTurn) : onTurn);
        BeginWithoutDoors();
    }
}
