namespace Brelta.Client;

// Buildings in the ledger. The same house can be built, sold and built again before the seat's next turn, also by its partner,
// so each step makes the whole team forget the opposite ones.
public partial class Player
{
    IEnumerable<Player> OwnTeam => Manager?.playerList.Where(IsSameTeamAs) ?? [this];

    [Spare]
    public void EconomyRevokeDevBuildDedupe(int tileId, int houseCountAfter, bool hotel) => EconomyRevoke(EconomyDedupeKeyDevBuild(tileId, hotel, houseCountAfter));

    public void EconomyRevokeAllDevBuildDedupeForTile(int tileId)
    {
        foreach (var seat in OwnTeam)
            seat.EconomyRevoke(key => key.StartsWith($"dev:house:{tileId}:", StringComparison.Ordinal) || key == EconomyDedupeKeyDevBuild(tileId, hotel: true, 0));
    }

    public void EconomyRevokeAllDevSellDedupeForTile(int tileId)
    {
        foreach (var seat in OwnTeam)
            seat.EconomyRevoke(key => key.StartsWith($"dev:sell:{tileId}:", StringComparison.Ordinal));
    }

    /// <summary>The step that has led to what stands on the own tile now was shown already.</summary>
    [Spare]
    public bool ShouldSkipServerDevelopmentApply(Tile tile, long opCode)
    {
        var tileId = tile.GetId();
        var houses = tile.GetHouseCount();
        return isOnline && isThisPlayer && opCode switch
        {
            OpCodes.BuildHouse => EconomyAlreadyConsumed(EconomyDedupeKeyDevBuild(tileId, hotel: false, houses)),
            OpCodes.BuildHotel => tile.HasHotel && EconomyAlreadyConsumed(EconomyDedupeKeyDevBuild(tileId, hotel: true, 0)),
            OpCodes.SellDevelopment => !tile.HasHotel && (EconomyAlreadyConsumed(EconomyDedupeKeyDevSell(tileId, houses + 1, hotelBefore: false))
                || (houses == tile.GetMaxHouseCount() && EconomyAlreadyConsumed(EconomyDedupeKeyDevSell(tileId, 0, hotelBefore: true)))),
            _ => false,
        };
    }

    /// <summary>A building that was shown as paid for, and that doesn't stand on the tile.</summary>
    [Spare]
    public bool TryGetOptimisticDevBuildFromDedupe(int tileId, out int houseCount, out bool hotel)
    {
        hotel = EconomyAlreadyConsumed(EconomyDedupeKeyDevBuild(tileId, hotel: true, 0));
        houseCount = hotel ? 0 : Enumerable.Range(1, TileFigures.MaxHouseCountBeforeHotel)
            .LastOrDefault(count => EconomyAlreadyConsumed(EconomyDedupeKeyDevBuild(tileId, hotel: false, count)));
        return hotel || houseCount > board.GetTileById(tileId)?.GetHouseCount();
    }

    /// <summary>Shows the money of a step whose building has been put there, or is about to go.</summary>
    [Spare]
    public void LogDevelopmentActionFromServerBroadcast(long opCode, int tileId)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        if (opCode == OpCodes.SellDevelopment)
            PresentSellDevelopmentEconomyFromBroadcast(tile, tile.GetHouseCount(), tile.HasHotel);
        else if (opCode == OpCodes.BuildHotel)
            PresentBuildHotelEconomy(tile, developmentAlreadyApplied: true);
        else
            PresentBuildHouseEconomy(tile, developmentAlreadyApplied: true);
    }

    /// <summary>The bills of a building without a line in the log. In a match of the server the builder has seen them already.</summary>
    [Spare]
    public void ApplyDevelopmentMoneyFx(int amount, bool spend)
    {
        if (amount < 1 || (isOnline && isThisPlayer))
            return;
        if (isOnline && spend)
            PlaySpendMoneyFxOnly(amount);
        else if (isOnline)
            PlayReceiveMoneyFxOnly(amount, fromBank: true);
        else if (spend)
            SpendMoney(amount, playFx: true);
        else
            RecieveMoney(amount, isFromBank: true, playFx: true);
    }
}
