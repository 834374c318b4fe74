/*
 * Applies the server's word on what a landing costs or brings, and on leaving jail. The simple
 * handlers are a single call on the resolved seat with serverMessage set. A missing tile id or
 * card amount throws a FormatException, as does a missing seat wherever SeatOf is used, while
 * purchases, the GO reward and chance moves skip an unknown seat. Optional sums are passed on as
 * -1 when the message has none above 0.
 */
namespace Brelta.Client;

// What comes of a landing: a purchase, a payment, a card; and the ways out of jail.
public sealed partial class MatchStateHandler
{
    public void HandleBuyTile(IReadOnlyDictionary<string, string> state)
    {
        var tileId = Required(state, "id");
        if (ResolvePlayer(state) is not { } seat || Board?.GetTileById(tileId) is not { } tile)
            return;
        // A repeat, or a purchase already applied through the marketplace, only refreshes the
        // tile, so BuyTile does not run again.
        if (tile.owner == seat || Driver.WasMarketplacePurchaseApplied(tileId))
        {
            tile.RefreshOwnerVisual();
            tile.SetAuctionCandidate(false);
            return;
        }

        seat.BuyTile(tileId, serverMessage: true, Positive(state, "price"));
        Board.ClearAuctionStickersOnOwnedTiles();
    }

    public void HandleRentTile(IReadOnlyDictionary<string, string> state)
    {
        var tileId = Required(state, "id");
        var seat = SeatOf(state);
        var rent = Positive(state, "amount", "rent");
        // For a utility with a die of 4, the rent is offered to the seat to queue; if the seat
        // declines, or no die above 0 is named, it is paid at once.
        var waitsForDie = Board?.GetTileById(tileId)?.GetTileType() == TileType.PublicService
            && Positive(state, "utilityDice", "utility_dice") is > 0 and var die
            && seat.QueueAuthoritativePublicServiceRentAfterUtilityDice(tileId, rent, die);
        if (!waitsForDie)
            seat.PayRent(tileId, serverMessage: true, rent);
    }

    public void HandlePayTax(IReadOnlyDictionary<string, string> state) =>
        SeatOf(state).PayTax(Required(state, "id"), serverMessage: true, Positive(state, "amount"));

    /// <summary>
    /// An amount of 0 is taken as it stands; only a message without a number falls back to the
    /// shipped reward.
    /// </summary>
    public void HandlePassGo(IReadOnlyDictionary<string, string> state) =>
        ResolvePlayer(state)?.ApplyPassGoFromServer(state.Int("amount") ?? MatchSettings.Shipped.GoReward);

    public void HandlePayForChance(IReadOnlyDictionary<string, string> state) =>
        SeatOf(state).PayForChance(Required(state, "amount"), serverMessage: true);

    public void HandleRecieveForChance(IReadOnlyDictionary<string, string> state) =>
        SeatOf(state).RecieveForChance(Required(state, "amount"), serverMessage: true);

    public void HandleMoveForChance(IReadOnlyDictionary<string, string> state)
    {
        var steps = Required(state, "amount");
        if (AuthoritativeMatchFlow.IsOnlineAuthoritative(Driver.GameState))
            ResolvePlayer(state)?.ApplyChanceMoveCardBroadcast(steps);
        else
            ResolvePlayer(state)?.MoveForChance(steps, serverMessage: true);
    }

    public void HandleBreakWithCard(IReadOnlyDictionary<string, string> state) => SeatOf(state).BreakWithJailCard(serverMessage: true);

    public void HandleBreakWithChance(IReadOnlyDictionary<string, string> state) =>
        SeatOf(state).BreakWithChance(Required(state, "amount"), serverMessage: true);

    public void HandleBreakWithMoney(IReadOnlyDictionary<string, string> state) =>
        SeatOf(state).BreakWithMoney(serverMessage: true, Positive(state, "amount", "paid"));
}
