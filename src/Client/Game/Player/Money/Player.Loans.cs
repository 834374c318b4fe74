/*
 * Borrowing and repaying share one course: find the tile, turn down what the rules forbid, then
 * ask the server or carry it out. Online, the seat's own call only sends the request; the tile
 * changes when the method is called again with serverMessage, and the money is merely shown.
 * Offline, one call does it all, wallet included.
 */
namespace Brelta.Client;

// A team may have one tile in loan: it earns no rent until the loan is paid back.
public partial class Player
{
    /// <summary>False when nothing comes of it.</summary>
    public bool PutCityInLoan(int tileId, bool serverMessage = false)
    {
        // A message about a tile already in loan is dropped without a word, so a repeat doesn't
        // show the money twice.
        if (board.GetTileById(tileId) is not { } tile || (serverMessage && tile.IsInLoan))
            return false;
        var refusal = tile.IsInLoan ? "game.this_property_currently_mortgaged"
            : tile.HasAnyDevelopment ? "game.need_sell_this_property_s"
            : HasAnyCityInLoan ? "game.can_only_have_one_mortgaged"
            : null;
        if (refusal is not null)
        {
            Refuse(refusal);
            return false;
        }

        if (OfferOf(tile) is { Seller: { } seller } && IsSameTeamAs(seller))
            CancleOffer(tileId, serverMessage);
        if (isOnline && !serverMessage)
            return TrySetState(OpCodes.PutTileInLoan, MatchDataJson.PutTileInLoanRequest(tileId, GetThisPlayerUserId));
        board.UpdateTileLoan(tileId, isInLoan: true, animate: !serverMessage);
        EconomyReceive(tile.GetLoanPrincipal(), logType.PutTileInLoan, new() { Tile = tile, MutateWallet = !isOnline });
        RestorePawnMoveReadyAfterSideAction();
        return true;
    }

    /// <summary>False when nothing comes of it.</summary>
    public bool PayLoan(int tileId, bool serverMessage = false)
    {
        if (board.GetTileById(tileId) is not { } tile || (serverMessage && !tile.IsInLoan))
            return false;
        // Only the seat's own call checks the money. Offline this matters because EconomySpend
        // takes at most what is there: with 100 in hand, a debt of 110 would be cleared for 100.
        if (!tile.IsInLoan || (!serverMessage && !CanSpendMoney(tile.GetLoanRepayAmount())))
        {
            Refuse(tile.IsInLoan ? "game.don_t_have_enough_money_3" : "game.this_property_isn_t_mortgaged");
            return false;
        }

        if (isOnline && !serverMessage)
            return TrySetState(OpCodes.PayLoan, MatchDataJson.PayLoanRequest(tileId, GetThisPlayerUserId));
        board.UpdateTileLoan(tileId, isInLoan: false, animate: !serverMessage);
        EconomySpend(tile.GetLoanRepayAmount(), logType.PayTileLoan, new() { Tile = tile, MutateWallet = !isOnline });
        RestorePawnMoveReadyAfterSideAction();
        return true;
    }

    /// <summary>
    /// A partner's loan counts too, and it also keeps RaiseMoney from borrowing.
    /// </summary>
    public bool HasAnyCityInLoan => board.GetPropertyTiles().Any(tile => tile.IsInLoan && IsSameTeamAs(tile.owner));
}
