/*
 * Builds and sells houses and hotels by colour group or by single tile. The group methods let the
 * board pick the tile and apply the change, then pass the outcome to Develop. The Present methods
 * take a given tile, check it, book the money and only then change it, returning the tile's own
 * result.
 */
namespace Brelta.Client;

// Houses and hotels on a whole group. The board chooses the tile and knows the rules; the seat pays.
public partial class Player
{
    /// <summary>
    /// Arguments are evaluated left to right, so the board has set the tile before it is passed on.
    /// </summary>
    public void BuildHouseOnSet(TileColor color) => Build(board.TryBuildHouseOnSet(color, this, out var tile, applyLocal: true), tile);

    public void BuildHotelOnSet(TileColor color) => Build(board.TryBuildHotelOnSet(color, this, out var tile, applyLocal: true), tile);

    public void SellDevelopmentOnSet(TileColor color) => Develop(board.TrySellDevelopmentOnSet(color, this, applyLocal: true));

    void Build(bool done, Tile? tile)
    {
        Develop(done);
        if (done)
            TellTutorial(StepType.Build, tile);
    }

    /// <summary>
    /// Runs after a refusal too: a cached panel hears of the failure, and the pawn's readiness to
    /// move comes back either way.
    /// </summary>
    void Develop(bool done)
    {
        if (GameUICache.TryGet<TileColorSetPanel>(out var panel))
            panel.OnServerDevelopmentResult(done);
        RestorePawnMoveReadyAfterSideAction();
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
        // Read before the sale, which may change HasHotel: a hotel goes at its own price,
        // otherwise a house does.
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
