/*
 * Holds the auction tiles and seat data of the opening message until the table can take them.
 * CaptureInitMatchStateFromGameInit stores them and applies them itself if a turn can start now;
 * otherwise they remain for the two public methods. Each of these leaves its store untouched while
 * the manager it needs is missing, and empties it after use.
 */
namespace Brelta.Client;

// What the server drew before the first turn comes long before there is a table to put it on.
public sealed partial class NetworkGameManager
{
    readonly Dictionary<string, string> pendingInitMatchState = [];
    int[] pendingAuctionTileIdsFromInit = [];

    void CaptureInitMatchStateFromGameInit(GameInitRoot init)
    {
        if (init.AuctionTileIds is { Length: > 0 } tileIds)
            pendingAuctionTileIdsFromInit = tileIds;
        // Seat data is kept only when the server runs the turns; a second message overwrites the
        // keys that it repeats.
        foreach (var (key, value) in ServerOrchestratesTurns ? init.game_data ?? [] : [])
            pendingInitMatchState[key] = value;
        if (!CanApplyStartTurnNow)
            return;
        ApplyPendingAuctionTilesFromInitIfAny();
        ApplyPendingInitWalletsIfAny();
    }

    public void ApplyPendingAuctionTilesFromInitIfAny()
    {
        if (pendingAuctionTileIdsFromInit is [] || Manager?.auctionManager is not { } auctions)
            return;
        auctions.ApplyAuctionTileSelection(pendingAuctionTileIdsFromInit);
        pendingAuctionTileIdsFromInit = [];
    }

    /// <summary>False when the server named no start money; the seats keep their own then.</summary>
    public bool ApplyPendingInitWalletsIfAny()
    {
        if (Manager is not { } manager)
            return false;
        var entries = ParsedPlayerData.TryParsePlayerEntriesFromState(pendingInitMatchState, gamePlayerInfos);
        if (IsTwoVsTwoGameMode)
            new TeamStartWallets(pendingInitMatchState).ApplyTwoVsTwoTeamWalletsFromInitState(entries, gamePlayerInfos);
        // Only now, since the team wallets above are read from the same dictionary. It is emptied
        // even when no entry was found.
        pendingInitMatchState.Clear();
        foreach (var entry in entries)
        {
            manager.ReconnectForEachPlayer(entry, applyPawnPosition: true, forceIdlePawnReconcile: false);
            manager.playerList[entry.playerIndex].SyncFirstMoneyFromConfig();
            manager.ApplyPlayerServerAutoMode(entry.playerIndex, entry.isAutoMode);
        }

        if (entries.Count > 0)
            manager.ReapplyPlayerIdentityAfterReconnect(isSnapshot: false);
        return entries.Count > 0;
    }

    void ForgetInitState()
    {
        pendingInitMatchState.Clear();
        pendingAuctionTileIdsFromInit = [];
    }
}
