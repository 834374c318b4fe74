namespace Brelta.Client;

// What the panel shows of the group. Which street comes next is chosen as the board will choose it.
public sealed partial class TileColorSetPanel
{
    /// <summary>What the next building costs, and what the next sale brings.</summary>
    (int Cost, int Income) offered;

    static Tile? Of(Group group, TileConfig? street) => street is null ? null : group.Tiles.First(tile => tile.GetId() == street.id);

    static TileConfig[] Streets(Group group) => [.. group.Tiles.Select(tile => tile.currentConfig)];

    static Tile? GetNextBuildTarget(Group group) => Of(group, BuildOrder.NextHouse(Streets(group)) ?? BuildOrder.NextHotel(Streets(group)));

    static Tile? GetSellTarget(Group group) => Of(group, BuildOrder.NextSale(Streets(group)));

    static bool NeedsHotel(Tile tile) => tile.GetHouseCount() >= tile.GetMaxHouseCount();

    void Render(Group group)
    {
        shown = group;
        // Its own request is under way. It may close when that succeeds, and would twitch if it showed the outcome first.
        if (IsAwaitingServerAction)
            return;
        sheet.HeaderColor = Look.Of(group.Color);
        sheet.Title.SetText(LocalizationManager.GetFormatted("game.set", GetColorDisplayName(group.Color)));
        citiesParent.DestroyChildren();
        foreach (var tile in group.Tiles.OrderBy(tile => tile.GetId()))
            citiesParent.Add(new CityRentItem(tile));
        ShowLadder(group);
        var (building, sale) = (GetNextBuildTarget(group), GetSellTarget(group));
        ShowNextBuilding(building);
        ShowNextSale(sale);
        // The partner has built or sold, and whoever is just pressing has read the old figures.
        var before = offered;
        offered = (CostOf(building), IncomeOf(sale));
        if (IsOpen && offered != before)
            PressGuard.Distrust(buttons);
        buildButton.Interactable = sellButton.Interactable = true;
        buildButton.Refused = BuildRefusal(group) is not null;
        sellButton.Refused = SellRefusal(group) is not null;
    }

    void ShowLadder(Group group)
    {
        var isReached = true;
        foreach (var rung in rentStates)
        {
            var isCompleted = group.Tiles.All(tile => rung.IsReachedBy(tile));
            rung.Show(isCompleted, isInProgress: isReached && !isCompleted);
            isReached &= isCompleted;
        }
    }

    void ShowNextBuilding(Tile? tile)
    {
        nextUpgradePriceHolder.Active = nextUpgradeRentHolder.Active = tile is not null;
        if (tile is null)
            return;
        var isHotel = NeedsHotel(tile);
        nextUpgradePriceHolder.Number = CostOf(tile);
        var rent = tile.GetRentForDevelopmentDisplay(isHotel ? 0 : tile.GetHouseCount() + 1, isHotel);
        nextUpgradeRentHolder.Value = "+" + LocalizationManager.FormatNumber(rent - tile.GetRent());
    }

    void ShowNextSale(Tile? tile)
    {
        // Its place stays free: the first house must not move the buttons from under the pointer. In the lessons a card needs the room.
        currentSellHolder.Active = tile is not null || TutorialManager.instance is null;
        currentSellHolder.Alpha = tile is null ? 0 : 1;
        currentSellHolder.Number = IncomeOf(tile);
    }

    static int CostOf(Tile? tile) => tile is null ? 0
        : NeedsHotel(tile) ? tile.GetHotelPrice()
        : tile.GetHousePrice();

    static int IncomeOf(Tile? tile) => tile switch
    {
        null => 0,
        { HasHotel: true } => tile.GetHotelSellPrice(),
        _ => tile.GetHouseSellPrice(),
    };

    static string? BuildRefusal(Group group)
    {
        if (group.Owner.HasToRaiseMoney)
            return group.Owner.WayToRaiseMoney;
        var own = group.Tiles.Where(tile => tile.IsOwnedByPlayerOrTeammate(group.Owner)).ToList();
        if (own.Any(tile => TilesForSaleManager.IsOfferedByTeamOf(group.Owner, tile)))
            return "game.cancel_sale";
        if (own.Any(tile => tile.IsInLoan))
            return "game.one_this_color_s_properties";
        if (!group.CanBuildHouse && !group.CanBuildHotel)
            return "game.don_t_have_any_buildings";
        return GetNextBuildTarget(group) is { } next ? TryGetBuildAffordabilityBlock(group.Owner, next) : null;
    }

    static string? TryGetBuildAffordabilityBlock(Player owner, Tile next)
    {
        if (NeedsHotel(next))
            return owner.CanSpendMoney(next.GetHotelPrice()) ? null : "game.don_t_have_enough_money_2";
        return owner.CanSpendMoney(next.GetHousePrice()) ? null : "game.don_t_have_enough_money";
    }

    static string? SellRefusal(Group group) => group.CanSell && GetSellTarget(group) is not null ? null : "game.don_t_have_any_buildings_2";
}
