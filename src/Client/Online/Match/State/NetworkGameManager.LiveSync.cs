namespace Brelta.Client;

// State that the server sends by itself during play, most of all the news that somebody is out.
public sealed partial class NetworkGameManager
{
    /// <summary>From the last tile setting out for the bank until it is surely there.</summary>
    const double BankRevealSeconds = 2.4;

    const double SecondLookAtBankSeconds = 1.25;

    /// <summary>Tiles of broke seats whose way to the bank has not been shown yet.</summary>
    readonly HashSet<int> pendingBrokeReleasedTileIds = [];

    public bool HasPendingBrokeReleasedTileVisuals => pendingBrokeReleasedTileIds.Count > 0;

    public bool ShouldDeferBrokeReleasedTileVisual(int tileId) => pendingBrokeReleasedTileIds.Contains(tileId);

    public void NotifyBrokeReleasedTileVisualComplete(int tileId) => pendingBrokeReleasedTileIds.Remove(tileId);

    public void ForgetBrokeReleasedTileVisuals() => pendingBrokeReleasedTileIds.Clear();

    void HandleMatchStateSync2201(string rawJson)
    {
        if (GameEnded || MatchRecords.TryRead(rawJson, MatchStateSyncDto.Parse, "MatchStateSync", "Failed to parse 2201") is not { } sync)
            return;
        if (sync.IsReconnectSnapshotDelivery)
            ReceiveReconnectSnapshotPart(sync);
        else if (Manager is { HasPlayerListReady: true } && !IsReconnectHydrating)
            ApplyLiveSync(sync);
    }

    void ApplyLiveSync(MatchStateSyncDto sync)
    {
        // The rest of the state follows with the next start of turn, when the bankruptcy has been seen.
        if (sync.IsBroke && MatchPlayerIdentity.ResolvePlayerFromWire(sync.UserId, sync.PlayerIndex, gamePlayerInfos) is { } seat)
        {
            ApplyPlayerBrokeFromStateSync(seat, sync.ReleasedTileIds, isHydrating: false);
            return;
        }

        var state = sync.ExtractMatchStateSnapshot();
        foreach (var tileId in sync.IsBroke ? sync.ReleasedTileIds : [])
            state.Remove(FormattableString.Invariant($"tile{tileId}"));
        // News that names no tile, such as somebody's lost line, is no word against a purchase that is under way.
        ApplyMatchStateCore(state, (state.HasTileEntries ? MatchStateMerge.ForceSnapshotTileSync : MatchStateMerge.None)
            | (sync.IsPartial ? MatchStateMerge.None : MatchStateMerge.FullBoardResync | MatchStateMerge.ApplyPawnPosition)
            | (sync.IsBroke ? MatchStateMerge.SkipBoardWideOwnerRefresh : MatchStateMerge.None));
        foreach (var tileId in sync.IsBroke ? [] : sync.ReleasedTileIds)
            Board?.EnsureBankForSaleVisual(tileId, animateVisual: false);
    }

    /// <param name="isHydrating">It happened while the player was away, so there is nothing to watch.</param>
    void ApplyPlayerBrokeFromStateSync(Player seat, List<int> releasedTileIds, bool isHydrating)
    {
        seat.ApplyBrokeFromMatchStateSyncWithoutTileReset(snapPawnImmediately: isHydrating, playBrokeSound: !isHydrating);
        if (releasedTileIds.Count == 0 || Manager is not { boardManager: { } board } manager)
            return;
        if (!manager.ShouldShowBankTileOwnershipVisuals)
        {
            board.SuppressBankForSaleVisualsForTwoVsTwo();
        }
        else if (isHydrating)
        {
            releasedTileIds.ForEach(tileId => board.EnsureBankForSaleVisual(tileId, animateVisual: false));
            ClearPendingBrokeReleasedTileVisuals();
        }
        else
        {
            ScheduleBrokeReleasedTileVisuals(board, releasedTileIds, seat);
        }
    }

    /// <summary>Shows a broke seat's tiles going to the bank one after another, when its pawn is off the board.</summary>
    void ScheduleBrokeReleasedTileVisuals(BoardManager board, List<int> tileIds, Player seat)
    {
        pendingBrokeReleasedTileIds.UnionWith(tileIds);
        foreach (var (place, tileId) in tileIds.Index())
            Host.Current.After(TimeOf(place), () => Release(tileId), owner: board);
        Host.Current.After(TimeOf(tileIds.Count - 1) + BankRevealSeconds, () =>
        {
            pendingBrokeReleasedTileIds.ExceptWith(tileIds);
            ReconcileBankTiles();
        }, owner: board);

        double TimeOf(int place) => seat.GetBrokeTileVisualStartDelay + place * seat.brokeTileStaggerSeconds;

        // Somebody quick may have bought it from the bank before it was seen to get there.
        void Release(int tileId)
        {
            if (board.GetTileById(tileId)?.owner is not { isBroke: false })
                board.ApplyBankruptcyReleasedTileVisual(tileId, animateVisual: true);
        }
    }

    void ClearPendingBrokeReleasedTileVisuals()
    {
        ForgetBrokeReleasedTileVisuals();
        ReconcileBankTiles();
    }

    static void ReconcileBankTiles()
    {
        if (Board is not { } board)
            return;
        board.ReconcileBankForSaleVisuals();
        Host.Current.After(SecondLookAtBankSeconds, board.ReconcileBankForSaleVisuals, owner: board);
    }
}
