namespace Brelta.Client;

// A team may have one tile in loan: it earns no rent until the loan is paid back.
public partial class Player
{
    public void PutCityInLoan(int tileId)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        if (tile.IsInLoan)
            Refuse("game.this_property_currently_mortgaged");
        else if (tile.HasAnyDevelopment)
            Refuse("game.need_sell_this_property_s");
        else if (HasAnyCityInLoan)
            Refuse("game.can_only_have_one_mortgaged");
        else
            TakeLoan(tile);
    }

    void TakeLoan(Tile tile)
    {
        if (OfferOf(tile) is { Seller: { } seller } && IsSameTeamAs(seller))
            CancleOffer(tile.GetId());
        board.UpdateTileLoan(tile.GetId(), isInLoan: true, animate: true);
        EconomyReceive(tile.GetLoanPrincipal(), logType.PutTileInLoan, new() { Tile = tile });
        RestorePawnMoveReadyAfterSideAction();
    }

    public void PayLoan(int tileId)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        if (!tile.IsInLoan)
        {
            Refuse("game.this_property_isn_t_mortgaged");
        }
        else if (!CanSpendMoney(tile.GetLoanRepayAmount()))
        {
            Refuse("game.don_t_have_enough_money_3");
        }
        else
        {
            board.UpdateTileLoan(tileId, isInLoan: false, animate: true);
            EconomySpend(tile.GetLoanRepayAmount(), logType.PayTileLoan, new() { Tile = tile });
            RestorePawnMoveReadyAfterSideAction();
        }
    }

    public bool HasAnyCityInLoan => board.GetPropertyTiles().Any(tile => tile.IsInLoan && IsSameTeamAs(tile.owner));
}
