namespace Brelta.Client;

// In a match of the server nothing is built or sold ahead. The panel waits, the server's entry for the tile puts the building
// there, and the seat shows what it cost.
public partial class Player
{
    public bool ShouldSendDevelopmentRequestToServer => ShouldSendAuctionRequestToServer;

    /// <summary>True when the request is on its way; else the person is told why not.</summary>
    bool RequestDevelopment(long opCode, Tile tile)
    {
        if (TrySendDevelopmentNetworkState(opCode, tile.GetId()))
            return true;
        Trace($"{OpCodes.GetOpcodeName(opCode)} not sent: {DescribeDevelopmentSendBlockReason()}");
        var sells = opCode == OpCodes.SellDevelopment;
        if (isServerAutoModeActive)
            Refuse(sells ? "game.can_t_sell_auto_mode" : "game.can_t_build_auto_mode");
        else if (IsReconnectObserveOnly)
            ShowReconnectPendingFeedback();
        else
            Refuse(opCode switch
            {
                OpCodes.SellDevelopment => "game.couldn_t_send_building_sale",
                OpCodes.BuildHotel => "game.couldn_t_send_hotel_build",
                _ => "game.couldn_t_send_house_build",
            });
        return false;
    }

    public static bool IsDevelopmentGameplayOpcode(long opCode) => opCode is OpCodes.BuildHouse or OpCodes.BuildHotel or OpCodes.SellDevelopment;

    /// <summary>The first thing that keeps the seat from asking, for the log.</summary>
    public string DescribeDevelopmentSendBlockReason() => !isOnline ? "offline"
        : !isThisPlayer ? "not local player seat"
        : isServerAutoModeActive ? "server auto mode"
        : IsReconnectObserveOnly ? "reconnect pending"
        : IsServerBot ? "server bot seat"
        : "unknown";

    bool TrySendDevelopmentNetworkState(long opCode, int tileId) => ShouldSendDevelopmentRequestToServer && TrySetState(opCode, opCode switch
    {
        OpCodes.BuildHouse => MatchDataJson.BuildHouseRequest(tileId, GetThisPlayerUserId),
        OpCodes.BuildHotel => MatchDataJson.BuildHotelRequest(tileId, GetThisPlayerUserId),
        _ => MatchDataJson.SellDevelopmentRequest(tileId, GetThisPlayerUserId),
    });

    /// <summary>The board has taken over the server's buildings: shows the money for what has changed, so news that comes twice shows once.</summary>
    public void TryPresentDevelopmentEconomyFromAuthoritativeSlice(long opCode, IReadOnlyDictionary<int, (int HouseCount, bool HasHotel)> devData,
        IReadOnlyDictionary<int, (int HouseCount, bool HasHotel)> beforeDev)
    {
        foreach (var (tileId, now) in devData)
        {
            if (board.GetTileById(tileId) is not { } tile)
                continue;
            var before = beforeDev.GetValueOrDefault(tileId);
            if (opCode == OpCodes.BuildHouse && !now.HasHotel && now.HouseCount > before.HouseCount)
                PresentBuildHouseEconomy(tile, developmentAlreadyApplied: true);
            else if (opCode == OpCodes.BuildHotel && now.HasHotel && !before.HasHotel)
                PresentBuildHotelEconomy(tile, developmentAlreadyApplied: true);
            else if (opCode == OpCodes.SellDevelopment && !now.HasHotel && (before.HasHotel || now.HouseCount < before.HouseCount))
                PresentSellDevelopmentEconomyFromBroadcast(tile, before.HouseCount, before.HasHotel);
        }
    }

    public void ApplyBuildHouseOnTile(int tileId, bool serverMessage) =>
        ApplyDevelopmentStep(tileId, serverMessage ? ApplyServerBuildHouseOnTile : tile => PresentBuildHouseEconomy(tile));

    public void ApplyBuildHotelOnTile(int tileId, bool serverMessage) =>
        ApplyDevelopmentStep(tileId, serverMessage ? ApplyServerBuildHotelOnTile : tile => PresentBuildHotelEconomy(tile));

    public void ApplySellDevelopmentOnTile(int tileId, bool serverMessage) =>
        ApplyDevelopmentStep(tileId, serverMessage ? ApplyServerSellDevelopmentOnTile : tile => PresentSellDevelopmentEconomy(tile));

    void ApplyDevelopmentStep(int tileId, Action<Tile> step)
    {
        if (board.GetTileById(tileId) is { } tile)
            step(tile);
    }

    /// <summary>
    /// Puts up a house of which another device tells, which has looked at the rules. The server's own news counts only with
    /// the tile's entry.
    /// </summary>
    void ApplyServerBuildHouseOnTile(Tile tile)
    {
        if (!isOnline && !tile.HasHotel && SyncDevelopmentIfChanged(tile, tile.GetHouseCount() + 1, hasHotel: false))
            PresentBuildHouseEconomy(tile, developmentAlreadyApplied: true);
    }

    void ApplyServerBuildHotelOnTile(Tile tile)
    {
        if (!isOnline && SyncDevelopmentIfChanged(tile, 0, hasHotel: true))
            PresentBuildHotelEconomy(tile, developmentAlreadyApplied: true);
    }

    void ApplyServerSellDevelopmentOnTile(Tile tile)
    {
        if (!isOnline)
            PresentSellDevelopmentEconomy(tile);
    }

    public static bool SyncDevelopmentIfChanged(Tile tile, int houseCount, bool hasHotel)
    {
        var before = (tile.GetHouseCount(), tile.HasHotel);
        tile.SyncDevelopment(houseCount, hasHotel);
        return before != (tile.GetHouseCount(), tile.HasHotel);
    }
}
