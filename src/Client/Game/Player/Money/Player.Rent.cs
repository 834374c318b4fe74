namespace Brelta.Client;

// Rent, to a seat or to the bank. A public service asks for a roll of the die first, which sets the price.
public partial class Player
{
    /// <summary>The public service for whose rent the seat must still roll, -1 for none.</summary>
    int publicServiceRentTileId = NoTile;

    /// <summary>The person has agreed to pay what the die will say.</summary>
    public bool OwesRollForRent => publicServiceRentTileId >= 0;

    /// <summary>The rent that the die or card has named, and what the table made of it then. No more than that is taken, and 0 is a free stay.</summary>
    (Tile Tile, int Rent, int OnTable)? namedRent;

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

        SetUnCompletedAction(null);
        // Else the card would ask for the same once more, of whoever has paid it.
        CloseOwnPanels();
        if (!isBroke && OwesRentOn(tile))
            PayRentOf(tile);
        tile.ClearPendingUtilityDiceRoll();
        EndMyTurnUnless(serverMessage);
    }

    public bool OwesRentOn(Tile tile) => !tile.IsInLoan && tile.IsTileOwnedByOpponentOf(this) && !HasFreeStayOn(tile);

    bool HasFreeStayOn(Tile tile) => namedRent is { Rent: 0 } named && named.Tile == tile;

    /// <summary>What the seat pays here: the named rent, or less when a house has been sold since then.</summary>
    public int RentDueOn(Tile tile)
    {
        if (!OwesRentOn(tile))
            return 0;
        var rent = RentNow(tile);
        if (namedRent is not { } named || named.Tile != tile)
            return rent;
        // The table knows of no rent for a utility until its die lies.
        return rent >= 1 && rent < named.OnTable ? Math.Min(named.Rent, rent) : named.Rent;
    }

    /// <summary>Rents double at once, and on the table when the bankruptcy has been seen.</summary>
    public static int RentNow(Tile tile) => Manager is { bankRentDoubled: false, ShouldUseBankRentDoubleRule: true } ? 2 * tile.GetRent() : tile.GetRent();

    void NameRent(Tile tile, int rent) => namedRent = (tile, rent, rent);

    /// <summary>The server has named it. The table may make something else of it.</summary>
    void TakeNamedRent(Tile tile, int rent) => namedRent = (tile, rent, RentNow(tile));

    void ForgetNamedRent() => namedRent = null;

    /// <summary>The seat knows where its way ends. If it owes nothing there, that stays so: a loan may be paid back before it arrives.</summary>
    void NameRentAhead(int steps)
    {
        ForgetNamedRent();
        if (board.ResolveDestinationTileForMove(pawn, steps) is not { } tile)
            return;
        var rent = RentDueOn(tile);
        // A utility's follows with its own die.
        if (rent >= 1 || !OwesRentOn(tile))
            NameRent(tile, rent);
    }

    /// <summary>The seat is about to read what it owes. What was built and sold again on the way doesn't count.</summary>
    void NameRentOnArrival(Tile tile)
    {
        if (RentDueOn(tile) is >= 1 and var rent)
            NameRent(tile, rent);
    }

    /// <summary>Null for the bank. After a snapshot a tile may know its owner only by their record.</summary>
    public static Player? ResolveRentPayeePlayer(Tile tile)
    {
        if (tile.owner is not null || tile.currentConfig.Owner is not { } record || GameManager.IsBankOwnerConfig(record) || Manager is not { } manager)
            return tile.owner;
        return manager.FindPlayerByUserId(record.playerInfo.UserId) ?? manager.GetPlayerAtIndex(record.playerIndex)
            ?? (PlaysInTeams ? manager.FindAnyPlayerOnTeamSide(TwoVsTwoTeamSides.Normalize(record.side, record.playerColorType)) : null);
    }

    /// <summary>The die that prices a public service: the server's, the one that lies, or a fresh one. -1 while the server has yet to name it.</summary>
    public int GetAuthoritativeUtilityDiceOrRoll(Tile tile) => PlanFor(tile) is { UtilityDice: >= 1 and <= 6 and var planned } ? planned
        : tile.pendingUtilityDiceRoll >= 1 ? tile.pendingUtilityDiceRoll
        : isOnline ? -1
        : Dice.GetRandTossIndex();

    void EnsureUtilityDie(Tile tile)
    {
        if (tile.GetTileType() == TileType.PublicService && tile.pendingUtilityDiceRoll < 1 && GetAuthoritativeUtilityDiceOrRoll(tile) is >= 1 and var face)
            tile.SetPendingUtilityDiceRoll(face);
    }

    void PayRentOf(Tile tile)
    {
        EnsureUtilityDie(tile);
        var rent = RentDueOn(tile);
        if (RaiseMoney(rent))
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
        // It may have been put in loan, or gone to the partner, while the panel was open.
        if (board.GetTileById(tileId) is { } tile && !OwesRentOn(tile))
            PayRent(tileId);
        else if (isOnline)
            ActivateDiceForPublicServiceRent(tileId, paysAtOnce: true);
        else
            Offline_ActivateDiceForPublicServiceRent(tileId);
    }

    void Offline_ActivateDiceForPublicServiceRent(int tileId)
    {
        void Roll() => TossDice(tileId);
        OweRollForPublicService(tileId);
        SetUnCompletedAction(Roll);
        SetDiceClickEnabled(false);
        dice.LastValue = -1;
        if (isPlayablePlayer)
            GameUICache.CloseGameplayPanels();
        Offline_AskForRoll(Roll);
    }

    void OweRollForPublicService(int tileId) => publicServiceRentTileId = tileId;

    void ClearPublicServiceRentTile() => publicServiceRentTileId = NoTile;

    void RollForPublicServiceRent(int face, int tileId)
    {
        ClearPublicServiceRentTile();
        if (board.GetTileById(tileId) is { } tile)
            NameRent(tile, tile.GetPublicServiceRentForDiceRoll(face));
        // The turn may end while the die rolls. Its result pays all the same, so there is nothing to add.
        SetUnCompletedAction(static () => { });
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
