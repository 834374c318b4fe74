/*
 * Puts a tile in loan and redeems it. Both ways check first, then change the tile through the
 * board, move the money through the economy methods, which also log it, and restore the pawn's
 * readiness to move.
 */
namespace Brelta.Client;

// A team may have one tile in loan: it earns no rent until the loan is paid back.
public partial class Player
{
    /// <summary>False when nothing comes of it.</summary>
    public bool PutCityInLoan(int tileId)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return false;
        // The first match wins. A team's tile in loan also makes HasAnyCityInLoan true, so the
        // more exact reason is tested first.
        var refusal = tile.IsInLoan ? "game.this_property_currently_mortgaged"
            : tile.HasAnyDevelopment ? "game.need_sell_this_property_s"
            : HasAnyCityInLoan ? "game.can_only_have_one_mortgaged"
            : null;
        if (refusal is not null)
        {
            Refuse(refusal);
            return false;
        }

        // OfferToSellTile refuses a tile in loan, so a listing by the own side ends here before
        // the loan starts.
        if (OfferOf(tile) is { Seller: { } seller } && IsSameTeamAs(seller))
            CancleOffer(tileId);
        board.UpdateTileLoan(tileId, isInLoan: true, animate: true);
        EconomyReceive(tile.GetLoanPrincipal(), logType.PutTileInLoan, new() { Tile = tile });
        RestorePawnMoveReadyAfterSideAction();
        return true;
    }

    /// <summary>False when nothing comes of it.</summary>
    public bool PayLoan(int tileId)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return false;
        // EconomySpend pays no more than the wallet holds, so the full amount is checked before
        // the loan is lifted.
        if (!tile.IsInLoan || !CanSpendMoney(tile.GetLoanRepayAmount()))
        {
            Refuse(tile.IsInLoan ? "game.don_t_have_enough_money_3" : "game.this_property_isn_t_mortgaged");
            return false;
        }

        board.UpdateTileLoan(tileId, isInLoan: false, animate: true);
        EconomySpend(tile.GetLoanRepayAmount(), logType.PayTileLoan, new() { Tile = tile });
        RestorePawnMoveReadyAfterSideAction();
        return true;
    }

    public bool HasAnyCityInLoan => board.GetPropertyTiles().Any(tile => tile.IsInLoan && IsSameTeamAs(tile.owner));
}
