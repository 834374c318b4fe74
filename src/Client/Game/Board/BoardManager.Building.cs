/*
 * Picks the tile of a colour group on which the next house or hotel is built or sold, and has the
 * owner's Player settle the money. BuildOrder makes each choice from the group's configs, and the
 * panel's flags and the Try methods ask for it in the same way. A Try method looks for a target,
 * then, when building, at the money, and only with applyLocal lets the Player carry it out; the
 * first failure returns false.
 */
namespace Brelta.Client;

// Building on complete groups, one house or hotel at a time. The board chooses the tile, the seat pays for it.
public partial class BoardManager
{
    /// <summary>
    /// An incomplete group gives an empty list, so BuildOrder is never offered part of a colour.
    /// </summary>
    List<TileConfig> BuildableGroup(TileColor color, Player? owner) =>
        IsColorFullyOwned(color, owner) ? [.. GetTilesByColor(color).Select(tile => tile.currentConfig)] : [];

    Tile? TileOf(TileConfig? config) => config is null ? null : GetTileById(config.id);

    public Tile? GetNextHouseTarget(TileColor color, Player? owner) => TileOf(BuildOrder.NextHouse(BuildableGroup(color, owner)));

    public Tile? GetHotelTarget(TileColor color, Player? owner) => TileOf(BuildOrder.NextHotel(BuildableGroup(color, owner)));

    public Tile? GetSellTarget(TileColor color, Player? owner) => TileOf(BuildOrder.NextSale(BuildableGroup(color, owner)));

    /// <summary>
    /// Says only whether a target exists, not whether it can be paid: CanBuildHouse may be true
    /// while TryBuildHouseOnSet refuses for lack of money.
    /// </summary>
    public (bool CanBuildHouse, bool CanBuildHotel, bool CanSell) BuildActionState(TileColor color, Player? owner) =>
        (GetNextHouseTarget(color, owner) is not null, GetHotelTarget(color, owner) is not null, GetSellTarget(color, owner) is not null);

    public void ShowColorSetPanel(TileColor color, Player owner)
    {
        var (house, hotel, sell) = BuildActionState(color, owner);
        // The callbacks carry the colour and no tile, so opening the panel doesn't fix the target
        // of a later press.
        tileColorSetPanel?.Show(color, GetTilesByColor(color), owner,
            () => owner.BuildHouseOnSet(color), () => owner.BuildHotelOnSet(color), () => owner.SellDevelopmentOnSet(color), house, hotel, sell);
    }

    /// <summary>Shows the group as it stands now, if that is the one on the panel.</summary>
    public void RefreshColorSetPanel(TileColor color, Player owner)
    {
        // Open finds only a panel on the screen; tileColorSetPanel would make one just to refresh
        // it.
        if (Open<TileColorSetPanel>() is not { } panel || panel.Color != color)
            return;
        var (house, hotel, sell) = BuildActionState(color, owner);
        panel.Refresh(GetTilesByColor(color), owner, house, hotel, sell);
    }

    /// <param name="applyLocal">False when the server decides: then only the tile is chosen and the money looked at.</param>
    public bool TryBuildHouseOnSet(TileColor color, Player owner, out Tile? builtTile, bool applyLocal)
    {
        builtTile = null;
        if (GetNextHouseTarget(color, owner) is not { } target)
            return Refuse("game.no_new_houses_can_be");
        if (!owner.CanSpendMoney(target.GetHousePrice()))
            return Refuse("game.don_t_have_enough_money");
        // The Player can still say no here. builtTile is set after this, so a false result leaves
        // it null.
        if (applyLocal && !owner.PresentBuildHouseEconomy(target))
            return false;
        builtTile = target;
        return true;
    }

    public bool TryBuildHotelOnSet(TileColor color, Player owner, out Tile? builtTile, bool applyLocal)
    {
        builtTile = null;
        if (GetHotelTarget(color, owner) is not { } target)
            return Refuse("game.all_houses_must_be_built");
        if (!owner.CanSpendMoney(target.GetHotelPrice()))
            return Refuse("game.don_t_have_enough_money_2");
        if (applyLocal && !owner.PresentBuildHotelEconomy(target))
            return false;
        builtTile = target;
        return true;
    }

    /// <summary>
    /// A sale brings money in, so no funds are checked. With applyLocal false, true means only that
    /// there is something to sell.
    /// </summary>
    public bool TrySellDevelopmentOnSet(TileColor color, Player owner, bool applyLocal)
    {
        if (GetSellTarget(color, owner) is not { } target)
            return Refuse("game.there_s_nothing_demolish");
        return !applyLocal || owner.PresentSellDevelopmentEconomy(target);
    }

    /// <summary>
    /// Takes a localization key and returns false, so that a caller can report and give up in one
    /// statement.
    /// </summary>
    static bool Refuse(string reason)
    {
        ErrorHandler.Instance?.TypeError(LocalizationManager.Get(reason));
        return false;
    }
}
