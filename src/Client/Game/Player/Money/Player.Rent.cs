namespace Brelta.Client;

// Rent, to a seat or to the bank. A public service asks for a roll of the die first, which sets the price.
public partial class Player
{
    /// <summary>The public service for whose rent the seat must still roll, -1 for none.</summary>
    int publicServiceRentTileId = NoTile;

    /// <param name="authoritativeRentPaid">What a message says was paid; -1 when it doesn't.</param>
    public void PayRent(int tileId, bool serverMessage = false, int authoritativeRentPaid = -1)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        if (isOnline)
        {
            if (serverMessage)
                ApplyAuthoritativeRentBroadcast(tile, authoritativeRentPaid);
            else
                RequestRent(tile);
            return;
        }

        uncompletedAction = null;
        if (!isBroke && !tile.IsInLoan && tile.IsTileOwnedByOpponentOf(this))
            PayRentOf(tile);
        tile.ClearPendingUtilityDiceRoll();
        EndMyTurnUnless(serverMessage);
    }

    void PayRentOf(Tile tile)
    {
        if (tile.GetTileType() == TileType.PublicService && tile.pendingUtilityDiceRoll < 1)
            tile.SetPendingUtilityDiceRoll(Dice.GetRandTossIndex());
        var rent = tile.GetRent();
        if (CanSpendMoney(rent))
        {
            EconomySpend(rent, logType.Rent, new() { Peer = tile.owner, Tile = tile });
            TellTutorial(StepType.PayRent);
            WarnTutorialOfPoverty();
            return;
        }

        Refuse("common.don_t_have_enough_money");
        var rest = Wallet;
        SpendMoney(rest, playFx: false);
        tile.owner?.RecieveMoney(rest, isFromBank: false, playFx: false);
        Broke(rest, creditor: tile.owner);
    }

    void WarnTutorialOfPoverty()
    {
        if (config.money <= firstMoney / 2)
            TellTutorial(StepType.DangerOfBroke);
    }

    /// <summary>The person agreed to pay a public service: now the die says how much.</summary>
    public void BeginPublicServiceRentAfterPanelPay(int tileId)
    {
        if (isOnline)
        {
            ActivateDiceForPublicServiceRent(tileId, paysAtOnce: true);
            return;
        }

        void Roll() => TossDice(tileId);
        publicServiceRentTileId = tileId;
        uncompletedAction = Roll;
        dice.ActiveDiceClick(false);
        dice.LastValue = -1;
        if (isPlayablePlayer)
            GameUICache.CloseGameplayPanels();
        if (isAutoPlayActive)
            AutoRoll(Roll);
        else if (IsMyTurn)
            Offline_EnableTurnDice();
        else
            Roll();
    }

    void RollForPublicServiceRent(int face, int tileId)
    {
        publicServiceRentTileId = NoTile;
        // The turn may end while the die rolls. Its result pays all the same, so there is nothing to add.
        uncompletedAction = static () => { };
        dice.TossDice(face, () => OnPublicServiceRentDiceAnimationComplete(face, tileId));
    }

    void OnPublicServiceRentDiceAnimationComplete(int roll, int tileId)
    {
        board.GetTileById(tileId)?.SetPendingUtilityDiceRoll(roll);
        dice.LastValue = -1;
        if (isPlayablePlayer)
            AutoPlay(() => PayRent(tileId));
        else
            BotPlay(() => PayRent(tileId));
    }
}
