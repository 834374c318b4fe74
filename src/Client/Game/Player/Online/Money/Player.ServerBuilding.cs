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
        var sells = opCode == OpCodes.SellDevelopment;
        if (isServerAutoModeActive)
            Refuse(sells ? "game.can_t_sell_auto_mode" : "game.can_t_build_auto_mode");
        else if (IsReconnectObserveOnly)
            ShowReconnectPendingFeedback();
        else
            Refuse(sells ? "game.couldn_t_send_building_sale" : opCode == OpCodes.BuildHotel ? "game.couldn_t_send_hotel_build" : "game.couldn_t_send_house_build");
        return false;
    }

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
                PresentServerBuild(tile, tile.GetHousePrice(), "game.houses");
            else if (opCode == OpCodes.BuildHotel && now.HasHotel && !before.HasHotel)
                PresentServerBuild(tile, tile.GetHotelPrice(), "game.hotels");
            else if (opCode == OpCodes.SellDevelopment && !now.HasHotel && (before.HasHotel || now.HouseCount < before.HouseCount))
                PresentServerSale(tile, before.HasHotel);
        }
    }

    void PresentServerBuild(Tile tile, int price, string whatKey) => EconomySpend(price, logType.BuildBuilding, About(tile, whatKey) with { MutateWallet = false });

    void PresentServerSale(Tile tile, bool wasHotel) => EconomyReceive(
        wasHotel ? tile.GetHotelSellPrice() : tile.GetHouseSellPrice(), logType.SellBuilding, About(tile, "game.building_sale") with { MutateWallet = false });

    /// <summary>Another device has built. The server's own news counts only with the tile's entry.</summary>
    public void ApplyBuildHouseOnTile(int tileId, bool serverMessage) => ApplyDevelopmentStep(tileId, serverMessage, PresentBuildHouseEconomy);

    public void ApplyBuildHotelOnTile(int tileId, bool serverMessage) => ApplyDevelopmentStep(tileId, serverMessage, PresentBuildHotelEconomy);

    public void ApplySellDevelopmentOnTile(int tileId, bool serverMessage) => ApplyDevelopmentStep(tileId, serverMessage, PresentSellDevelopmentEconomy);

    void ApplyDevelopmentStep(int tileId, bool serverMessage, Func<Tile?, bool> step)
    {
        if (!isOnline || !serverMessage)
            step(board.GetTileById(tileId));
    }
}
