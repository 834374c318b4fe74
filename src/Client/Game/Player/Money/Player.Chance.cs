/*
 * Offline, taxes and cards take effect at once: money goes through PayBankOrBreak or
 * EconomyReceive, and then the turn ends unless the call came as a server message. Online, the
 * methods hand over to helpers that send a request or apply what was broadcast, and return before
 * the offline rules are reached.
 */
namespace Brelta.Client;

// Taxes and the three kinds of chance cards.
public partial class Player
{
    /// <param name="authoritativeTaxPaid">What a message says was paid; -1 when it doesn't.</param>
    public void PayTax(int tileId, bool serverMessage = false, int authoritativeTaxPaid = -1)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        if (isOnline)
        {
            if (serverMessage)
                ApplyAuthoritativeTaxBroadcast(tile, authoritativeTaxPaid);
            else
                RequestTax(tile);
            return;
        }

        PayBankOrBreak(tile.GetPrice(), logType.Tax, new() { Tile = tile });
        EndMyTurnUnless(serverMessage);
    }

    public void PayForChance(int value, bool serverMessage = false)
    {
        if (isOnline)
        {
            if (serverMessage)
                ApplyChanceSpendBroadcast(value);
            else
                RequestPayForChance(value);
            return;
        }

        if (PayBankOrBreak(value, logType.LooseMoneyByChance))
            WarnTutorialOfPoverty();
        EndMyTurnUnless(serverMessage);
    }

    /// <summary>
    /// False when the seat was out already or has just gone broke, true once the payment is made.
    /// PayTax and PayForChance go on to end the turn in either case.
    /// </summary>
    bool PayBankOrBreak(int amount, logType log, EconomyOptions options = default)
    {
        SetUnCompletedAction(null);
        CloseOwnPanels();
        if (isBroke)
            return false;
        // Raising comes first because EconomySpend takes no more than the wallet holds. With 100
        // in hand and 150 due, RaiseMoney has to bring in 50, or only 100 would be paid.
        if (RaiseMoney(amount))
        {
            EconomySpend(amount, log, options);
            return true;
        }

        Refuse("common.don_t_have_enough_money");
        Broke();
        return false;
    }

    public void RecieveForChance(int value, bool serverMessage = false)
    {
        if (isOnline)
        {
            RecieveServerChance(value, serverMessage);
            return;
        }

        SetUnCompletedAction(null);
        EconomyReceive(value, logType.GetMoneyByChance);
        EndMyTurnUnless(serverMessage);
    }

    /// <summary>Walks on; the landing there continues the turn.</summary>
    public void MoveForChance(int amount, bool serverMessage = false)
    {
        if (isOnline)
        {
            if (serverMessage)
                ApplyChanceMoveCardBroadcast(amount);
            else
                RequestMoveForChance(amount);
            return;
        }

        AddLog(logType.MoveByChance, amount);
        ResetTurnTimer();
        SetUnCompletedAction(null);
        NameRentAhead(amount);
        Offline_Move(amount);
    }
}
