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

    /// <param name="tile">None when the board has refused.</param>
    void Develop(long what, Tile? tile)
    {
        var awaitsServer = isOnline && tile is not null && RequestDevelopment(what, tile);
        if (!awaitsServer && GameUICache.TryGet<TileColorSetPanel>(out var panel))
            panel.OnServerDevelopmentResult(success: !isOnline && tile is not null);
        RestorePawnMoveReadyAfterSideAction();
        if (tile is not null && what != OpCodes.SellDevelopment)
            TellTutorial(StepType.Build, tile);
    }

    public bool PresentBuildHouseEconomy(Tile? tile)
    {
        if (tile is null || !tile.CanBuildHouse(this))
            return false;
        EconomySpend(tile.GetHousePrice(), logType.BuildBuilding, About(tile, "game.houses"));
        return tile.TryBuildHouse();
    }

    public bool PresentBuildHotelEconomy(Tile? tile)
    {
        if (tile is null || !tile.CanBuildHotel(this))
            return false;
        EconomySpend(tile.GetHotelPrice(), logType.BuildBuilding, About(tile, "game.hotels"));
        return tile.TryBuildHotel();
    }

    public bool PresentSellDevelopmentEconomy(Tile? tile)
    {
        if (tile is not { HasAnyDevelopment: true })
            return false;
        var price = tile.HasHotel ? tile.GetHotelSellPrice() : tile.GetHouseSellPrice();
        EconomyReceive(price, logType.SellBuilding, About(tile, "game.building_sale"));
        return tile.TrySellTopDevelopment();
    }

    /// <summary>The event log names the group, not the street.</summary>
    static EconomyOptions About(Tile tile, string key) => new()
    {
        Tile = tile,
        City = LocalizationManager.GetFormatted(key, TileColorSetPanel.GetColorDisplayName(tile.GetTileColor())),
    };
}
