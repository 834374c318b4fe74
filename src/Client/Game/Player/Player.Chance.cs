/*
 * Settles taxes and money cards and then ends the turn, whereas a movement card starts a walk.
 * Both kinds of payment go through PayBankOrBreak, which books the amount or makes the seat broke.
 */
namespace Brelta.Client;

// Taxes and the three kinds of chance cards.
public partial class Player
{
    public void PayTax(int tileId)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        PayBankOrBreak(tile.GetPrice(), logType.Tax, new() { Tile = tile });
        EndMyTurn();
    }

    public void PayForChance(int value)
    {
        // False for a seat that is or goes broke, so the tutorial warns only after a payment that
        // was made.
        if (PayBankOrBreak(value, logType.LooseMoneyByChance))
            WarnTutorialOfPoverty();
        EndMyTurn();
    }

    bool PayBankOrBreak(int amount, logType log, EconomyOptions options = default)
    {
        uncompletedAction = null;
        if (isBroke)
            return false;
        if (CanSpendMoney(amount))
        {
            EconomySpend(amount, log, options);
            return true;
        }

        Refuse("common.don_t_have_enough_money");
        Broke();
        return false;
    }

    public void RecieveForChance(int value)
    {
        uncompletedAction = null;
        EconomyReceive(value, logType.GetMoneyByChance);
        EndMyTurn();
    }

    /// <summary>Walks on; the landing there continues the turn.</summary>
    public void MoveForChance(int amount)
    {
        AddLog(logType.MoveByChance, amount);
        ResetTurnTimer();
        // Cleared before the move, because a walk sets an uncompleted action of its own.
        uncompletedAction = null;
        Offline_Move(amount);
    }
}
