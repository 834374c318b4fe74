namespace Brelta.Client;

// Houses and hotels as the server reports them.
public sealed partial class NetworkGameManager
{
    /// <param name="applyPlainly">For a message that doesn't say what stands on the tile now.</param>
    void HandleAuthoritativeDevelopmentBroadcast(long opCode, IReadOnlyDictionary<string, string> state, Action<IReadOnlyDictionary<string, string>> applyPlainly)
    {
        TryApplyAuthoritativeWalletSlice(state);
        var seat = PlayerNamedIn(state);
        var after = ExtractTileDevelopmentDataFromMatchState(state);
        if (after.Count > 0 && Board is { } board)
        {
            var before = after.Keys.Select(board.GetTileById).OfType<Tile>().ToDictionary(tile => tile.GetId(), tile => (tile.GetHouseCount(), tile.HasHotel));
            Manager?.ReconnectForBoardTileFlagsOnly(new BoardSnapshot { devData = after });
            seat?.TryPresentDevelopmentEconomyFromAuthoritativeSlice(opCode, after, before);
            RestoreOwnWalk();
        }
        else
        {
            applyPlainly(state);
        }

        if (seat is { isThisPlayer: true } && GameUICache.TryGet<TileColorSetPanel>(out var panel) && panel.IsAwaitingServerAction)
            panel.OnServerDevelopmentResult(true);
        if (opCode == OpCodes.SellDevelopment && seat is { isThisPlayer: true })
            seat.TryRetryUnownedPropertyBuyPanelAfterWalletSync();
    }

    void TryApplyAuthoritativeTileDevelopmentSlice(IReadOnlyDictionary<string, string> state, long opCode)
    {
        var buildings = ExtractTileDevelopmentDataFromMatchState(state);
        ClampDevelopmentSliceForLocalOptimisticBuild(buildings, opCode);
        Manager?.ReconnectForBoardTileFlagsOnly(new BoardSnapshot { devData = buildings });
    }

    Dictionary<int, (int Houses, bool HasHotel)> ExtractTileDevelopmentDataFromMatchState(IReadOnlyDictionary<string, string> state) =>
        BoardSnapshot.Read(state, LocalSeatFromGlobalSeat, isPartial: true).devData ?? [];

    /// <summary>A state that was under way while the own team built must not pull the building down. Only news of building and selling can.</summary>
    static void ClampDevelopmentSliceForLocalOptimisticBuild(Dictionary<int, (int Houses, bool HasHotel)>? buildings, long opCode)
    {
        if (buildings is null || opCode is OpCodes.BuildHouse or OpCodes.BuildHotel or OpCodes.SellDevelopment || LocalSeat is not { } own)
            return;
        foreach (var (tileId, told) in buildings.ToList())
        {
            if (Board?.GetTileById(tileId) is { } tile && tile.IsOwnedByPlayerOrTeammate(own))
                buildings[tileId] = told.HasHotel || tile.HasHotel ? (0, true) : (Math.Max(told.Houses, tile.GetHouseCount()), false);
        }
    }

    /// <summary>An empty entry for a tile on which the own team has built much stands for one building less, not for none.</summary>
    [Spare]
    public static void ClampDevelopmentSliceForLocalOptimisticSell(Dictionary<int, (int Houses, bool HasHotel)> buildings)
    {
        foreach (var tileId in buildings.Keys.Where(id => buildings[id] == (0, false)).ToList())
        {
            if (LocalSeat is { } own && Board?.GetTileById(tileId) is { } tile && tile.IsOwnedByPlayerOrTeammate(own))
                buildings[tileId] = (tile.HasHotel ? TileFigures.MaxHouseCountBeforeHotel : Math.Max(0, tile.GetHouseCount() - 1), false);
        }
    }
}
