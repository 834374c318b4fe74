/*
 * Passes trades, offers, buildings, loans and discounts on to the seat, the game manager or the
 * network driver. Develop and ChangeLoan hold the shared steps of their handlers, which supply
 * only the call to make. The two differ on bad input: Develop ignores a message without a tile id
 * and ChangeLoan throws, while both ignore an unknown seat. Trades and new offers throw in either
 * case.
 */
namespace Brelta.Client;

// What happens to tiles outside a landing: offers, buildings, loans, discounts.
public sealed partial class MatchStateHandler
{
    public void HandleTradeTile(IReadOnlyDictionary<string, string> state) =>
        SeatOf(state).TradeTile(Required(state, "id"), Required(state, "price"), serverMessage: true);

    public void HandleOfferSellTile(IReadOnlyDictionary<string, string> state) =>
        SeatOf(state).OfferToSellTile(Required(state, "id"), Required(state, "price"), serverMessage: true);

    public void HandleOfferBuyTile(IReadOnlyDictionary<string, string> state) =>
        SeatOf(state).OfferToBuyTile(Required(state, "id"), Required(state, "price"), serverMessage: true);

    /// <summary>
    /// Needs no seat: the tile alone tells which offer goes, with tileId read before id and -1
    /// passed on when neither holds a number.
    /// </summary>
    public void HandleCancleOffer(IReadOnlyDictionary<string, string> state) => Driver.ApplyMarketplaceOfferRemoved(state.Int("tileId", "id") ?? -1);

    public void HandleBuildHouse(IReadOnlyDictionary<string, string> state) =>
        Develop(state, (seat, tileId) => seat.ApplyBuildHouseOnTile(tileId, serverMessage: true));

    public void HandleBuildHotel(IReadOnlyDictionary<string, string> state) =>
        Develop(state, (seat, tileId) => seat.ApplyBuildHotelOnTile(tileId, serverMessage: true));

    public void HandleSellDevelopment(IReadOnlyDictionary<string, string> state) =>
        Develop(state, (seat, tileId) => seat.ApplySellDevelopmentOnTile(tileId, serverMessage: true));

    static void Develop(IReadOnlyDictionary<string, string> state, Action<Player, int> change)
    {
        if (state.Int("id") is { } tileId && ResolvePlayer(state) is { } seat)
            change(seat, tileId);
    }

    public void HandlePutTileInLoan(IReadOnlyDictionary<string, string> state) =>
        ChangeLoan(state, (seat, tileId) => seat.PutCityInLoan(tileId, serverMessage: true));

    public void HandlePayLoan(IReadOnlyDictionary<string, string> state) => ChangeLoan(state, (seat, tileId) => seat.PayLoan(tileId, serverMessage: true));

    static void ChangeLoan(IReadOnlyDictionary<string, string> state, Action<Player, int> change)
    {
        var tileId = Required(state, "id");
        if (ResolvePlayer(state) is not { } seat)
            return;
        // The change comes first, so the panel closes only after the seat has been told of the
        // loan.
        change(seat, tileId);
        // Only a panel that waits for this very tile is closed; news about another tile or another
        // player's loan leaves it open.
        if (seat.isThisPlayer && GameUICache.TryGet<TileLoanPanel>(out var panel) && panel.IsLoanRequestPendingFor(tileId))
            panel.CompleteLoanRequestAndClose();
    }

    public void HandleTileDiscount(IReadOnlyDictionary<string, string> state)
    {
        var tileId = Required(state, "id");
        var percent = Required(state, "discountPercentage");
        Log.Info("Discount", $"HandleTileDiscount: received tileId={tileId}, discount={percent}% (serverMessage=true)");
        Manager?.ApplyTileDiscount(tileId, percent, serverMessage: true);
    }

    public void HandleIranTourismTileEntered(IReadOnlyDictionary<string, string> state)
    {
        // A tile that already carries the mark fails the pattern, so a repeated message neither
        // sets it nor refreshes the hints again.
        if (Board?.GetTileById(state.Int("id") ?? -1) is not { iranTourismTileEnteredThisGame: false } tile)
            return;
        tile.SetIranTourismTileEnteredThisGame(true);
        Board.RefreshIranTourismTileHintsIfShowing(tile.GetId());
    }
}
