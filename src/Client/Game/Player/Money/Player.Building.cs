namespace Brelta.Client;

// Houses and hotels on a whole group. The board chooses the tile and knows the rules; the seat pays.
public partial class Player
{
    public void BuildHouseOnSet(TileColor color) =>
        Develop(OpCodes.BuildHouse, board.TryBuildHouseOnSet(color, this, out var tile, applyLocal: !isOnline) ? tile : null);

    public void BuildHotelOnSet(TileColor color) =>
        Develop(OpCodes.BuildHotel, board.TryBuildHotelOnSet(color, this, out var tile, applyLocal: !isOnline) ? tile : null);

    public void SellDevelopmentOnSet(TileColor color)
    {
        var tile = board.GetSellTarget(color, this);
        Develop(OpCodes.SellDevelopment, board.TrySellDevelopmentOnSet(color, this, applyLocal: !isOnline) ? tile : null);
    }

    /// <param name="tile">Null when the board has refused.</param>
    void Develop(long what, Tile? tile)
    {
        var awaitsServer = isOnline && tile is not null && RequestDevelopment(what, tile);
        if (!awaitsServer && GameUICache.TryGet<TileColorSetPanel>(out var panel))
            panel.OnServerDevelopmentResult(success: !isOnline && tile is not null);
        RestorePawnMoveReadyAfterSideAction();
        if (tile is not null && what != OpCodes.SellDevelopment)
            TellTutorial(StepType.Build, tile);
    }

    /// <param name="developmentAlreadyApplied">The house stands; only its price is left to show.</param>
    public bool PresentBuildHouseEconomy(Tile? tile, bool developmentAlreadyApplied = false)
    {
        if (tile is null || (!developmentAlreadyApplied && !tile.CanBuildHouse(this)))
            return false;
        var key = EconomyDedupeKeyDevBuild(tile.GetId(), hotel: false, tile.GetHouseCount() + (developmentAlreadyApplied ? 0 : 1));
        PayForBuilding(tile, tile.GetHousePrice(), About(tile, "game.houses", key));
        return developmentAlreadyApplied || tile.TryBuildHouse();
    }

    public bool PresentBuildHotelEconomy(Tile? tile, bool developmentAlreadyApplied = false)
    {
        if (tile is null || (!developmentAlreadyApplied && !tile.CanBuildHotel(this)))
            return false;
        PayForBuilding(tile, tile.GetHotelPrice(), About(tile, "game.hotels", EconomyDedupeKeyDevBuild(tile.GetId(), hotel: true, 0)));
        return developmentAlreadyApplied || tile.TryBuildHotel();
    }

    void PayForBuilding(Tile tile, int price, EconomyOptions options)
    {
        EconomyRevokeAllDevSellDedupeForTile(tile.GetId());
        EconomySpend(price, logType.BuildBuilding, options);
    }

    public bool PresentSellDevelopmentEconomy(Tile? tile)
    {
        if (tile is not { HasAnyDevelopment: true })
            return false;
        PresentSellDevelopmentEconomyFromBroadcast(tile, tile.GetHouseCount(), tile.HasHotel);
        return tile.TrySellTopDevelopment();
    }

    /// <summary>The money for a building, by what stood on the tile before it was sold.</summary>
    public void PresentSellDevelopmentEconomyFromBroadcast(Tile tile, int houseCountBefore, bool hotelBefore)
    {
        EconomyRevokeAllDevBuildDedupeForTile(tile.GetId());
        EconomyReceive(hotelBefore ? tile.GetHotelSellPrice() : tile.GetHouseSellPrice(), logType.SellBuilding,
            About(tile, "game.building_sale", EconomyDedupeKeyDevSell(tile.GetId(), houseCountBefore, hotelBefore)));
    }

    /// <summary>Takes back the last house with its price, for a build of which the others could not be told.</summary>
    [Spare]
    public void RollbackLocalBuildHouse(Tile? tile)
    {
        if (tile?.GetHouseCount() >= 1)
            UndoBuild(tile, tile.GetHousePrice());
    }

    [Spare]
    public void RollbackLocalBuildHotel(Tile? tile)
    {
        if (tile is { HasHotel: true })
            UndoBuild(tile, tile.GetHotelPrice());
    }

    [Spare]
    void UndoBuild(Tile tile, int price)
    {
        EconomyRevokeDevBuildDedupe(tile.GetId(), tile.GetHouseCount(), tile.HasHotel);
        tile.TrySellTopDevelopment();
        RecieveMoney(price, isFromBank: true, playFx: true);
    }

    /// <summary>The event log names the group, not the street. Only the server tells of a building twice, and its figures set the wallet.</summary>
    EconomyOptions About(Tile tile, string textKey, string dedupeKey) => new()
    {
        Tile = tile,
        // In the middle of a sentence.
        City = LocalizationManager.GetFormatted(textKey, TileColorSetPanel.GetColorDisplayName(tile.GetTileColor()).ToLowerInvariant()),
        DedupeKey = isOnline ? dedupeKey : null,
        MutateWallet = !isOnline,
    };
}
