namespace Brelta.Client;

// The server's jail is stricter than the device's: die or card in the first turn, card or fine from the second on. The door
// opens only with the server's word.
public partial class Player
{
    /// <summary>From this turn in jail on, the die is no way out any more, and the fine is one.</summary>
    public const int FirstJailTurnWithFine = 2;

    /// <summary>For how many turns the seat has sat in jail, as the server counts them.</summary>
    public int authoritativeJailTurn;

    /// <summary>The server was asked for the roll that may open the jail.</summary>
    public bool jailBreakEscapeTossPending;

    /// <summary>The seat is out of jail, and still has to roll for its way on.</summary>
    public bool awaitingPostJailMovementToss;

    /// <summary>The jail's die is rolling with a face that the server sent ahead.</summary>
    public bool predictiveJailBreakDiceApplied;

    /// <summary>The roll that may open the jail was shown in this turn. There is one a turn, however often the server tells of it.</summary>
    bool hasShownJailRoll;

    int pendingJailPathSteps;

    public bool IsJailChanceRollActive => isInJail && usedChanse;

    public void SetAuthoritativeJailTurn(int jailTurn) => authoritativeJailTurn = Math.Max(0, jailTurn);

    void ResetJailEscape()
    {
        jailBreakEscapeTossPending = awaitingPostJailMovementToss = predictiveJailBreakDiceApplied = hasShownJailRoll = false;
        EndJailChanceRoll();
    }

    void GoToServerJail()
    {
        ClearModeADicePromptRequest();
        PauseTurnTimer();
    }

    public void RegisterJailPathStepCount(int steps) => pendingJailPathSteps = Math.Max(0, steps);

    /// <summary>Tells the server that the pawn passes a tile on its way to jail.</summary>
    public void OnJailPathHopAck(Tile tile) => TrySendLandOnMoveTarget(tile, pendingJailPathSteps, viaJailPath: true, ackOnly: true);

    void ReachServerJail()
    {
        PutDieAway();
        StopTurnTimeoutWarning();
        if (board.GetTileById(board.jailTileIndex) is { } jail)
            TrySendLandOnMoveTarget(jail, pendingJailPathSteps, viaJailPath: true);
    }

    /// <summary>
    /// The server waits for the mover's word. So it can still have the pawn on the tile that arrests it when the pawn is on its
    /// way to jail, or there already.
    /// </summary>
    bool IsArrestBehind(int serverTileId) => (isInJail || isGoinToJail) && board.GetTileById(serverTileId)?.GetTileType() == TileType.GoToJail;

    void RequestBreakWithMoney()
    {
        if (isInJail && authoritativeJailTurn < FirstJailTurnWithFine)
        {
            Refuse("game.first_turn_only_escape_card");
            return;
        }

        ToastInsufficientMoneyIfCantAfford(moneyForBreak);
        TrySetState(OpCodes.BreakWithMoney, MatchDataJson.BreakWithMoneyRequest(GetThisPlayerUserId));
    }

    /// <summary>Takes the jail's fine from the seat, as every device does when the server tells of it.</summary>
    void ApplyJailFineFromServer(int serverPaid)
    {
        if (EconomyAlreadyConsumed(EconomyDedupeKeyJailBreakMoney(SeatKey)))
            return;
        if (PresentJailBreakFineEconomy(serverPaid))
        {
            BreakJail();
            return;
        }

        TryShowInsufficientMoneyToastForPaymentFailure();
        EnsureBrokeFromAuthoritativeServer();
    }

    /// <summary>Shows how the seat pays the jail's fine, or less if the server says so. False when it had too little and has given all.</summary>
    bool PresentJailBreakFineEconomy(int serverPaid)
    {
        var paid = serverPaid >= 1 ? serverPaid
            : IsTakenByFigure(moneyForBreak) ? moneyForBreak
            : Math.Min(moneyForBreak, Wallet);
        var isTaken = IsTakenByFigure(paid);
        var isEnough = paid >= moneyForBreak || Wallet > (isTaken ? 0 : paid);
        NoteWalletBeforeEconomyOp();
        PresentPayment(paid, isEnough ? paid : moneyForBreak, logType.JailBreak, new() { DedupeKey = EconomyDedupeKeyJailBreakMoney(SeatKey), MutateWallet = !isTaken });
        return isEnough;
    }

    async Task SpendJailCardOnServer()
    {
        if (!await SpendJailCardAsync(cardForBreak) && isThisPlayer && !Driver.isDisconnected)
            Refuse("game.escape_card_wasn_t_registered");
    }

    void RequestJailBreakDiceRoll()
    {
        if (isInJail && authoritativeJailTurn >= FirstJailTurnWithFine)
        {
            Refuse("game.this_turn_only_escape_card");
            return;
        }

        if (!isInJail || BlocksGameplayNetworkSends || jailBreakEscapeTossPending)
            return;
        jailBreakEscapeTossPending = true;
        BeginJailChanceRoll();
        ConsumeTurnStartDicePrompt();
        SetUnCompletedAction(null);
        ClearModeADicePromptRequest();
        SendTossRequest();
        predictiveJailBreakDiceApplied = TryConsumeStartTurnPreRoll(out var face);
        if (predictiveJailBreakDiceApplied)
            ApplyJailEscapeTossFromServer(face);
    }

    public void ApplyJailEscapeTossFromServer(int face)
    {
        jailBreakEscapeTossPending = false;
        if (!isInJail || hasShownJailRoll)
            return;
        hasShownJailRoll = true;
        BeginJailChanceRoll();
        ConsumeTurnStartDicePrompt();
        CloseJailChoice();
        ClearMovementPreviewForActionDice();
        MirrorTurnTimerFromServer(broadcastToPeers: true);
        RollServerDie(face, () => ResolveJailEscapeRoll(face));
    }

    void ResolveJailEscapeRoll(int face)
    {
        EndJailChanceRoll();
        ForgetPredictedJailDie();
        SetUnCompletedAction(null);
        ClearMovementPreviewForActionDice();
        if (face >= minScoreForBreak)
            BreakJail();
    }

    void ForgetPredictedJailDie()
    {
        predictiveJailBreakDiceApplied = false;
        ForgetPredictedDie();
    }

    /// <summary>Closes the choice of how to leave the jail. The server may have made it for a person who didn't.</summary>
    void CloseJailChoice()
    {
        ClearModeADicePromptRequest();
        if (isPlayablePlayer)
            GameUICache.CloseIfOpen<BreakJail>();
    }

    void BreakJail()
    {
        jailBreakEscapeTossPending = false;
        EndJailChanceRoll();
        LeaveJail();
        CloseJailChoice();
        // On a device that lags behind, the walk out of jail may be known by now.
        if (!HasWalkAhead && IsMyTurn)
            SchedulePostJailMovementDicePrompt();
    }

    void SchedulePostJailMovementDicePrompt()
    {
        OwePostJailMovementToss();
        ReopenOwnPartOfTurn();
        ClearSkipLanding();
        RenewTurnStartDicePrompt();
        ForgetPredictedDie();
        BeginNewRoll();
        UnsetRerollWindow();
        ClearMovementPreviewForActionDice();
        ClearAuthoritativeLandingPlan();
        void Roll() => TossDice();
        SetUnCompletedAction(Roll);
        ResetTurnTimer(serverMessage: true);
        dice.ActiveDicePlace(true);
        if (isAutoPlayActive)
            AutoRoll(Roll);
        else if (!ShouldSuppressHumanControlsForServerAutoMode)
            OfferDieIfDue();
    }

    void OwePostJailMovementToss() => awaitingPostJailMovementToss = true;

    void CompletePostJailMovementTossFromServer() => awaitingPostJailMovementToss = false;

    public bool ShouldOfferManualPostJailMovementDice(AuthoritativeTossFromServer? toss) => awaitingPostJailMovementToss && !ShouldServerDrivePostJailMovementToss(toss);

    public bool ShouldServerDrivePostJailMovementToss(AuthoritativeTossFromServer? toss) =>
        !humanResumedFromAutoModeExit && (serverTurnCompleteActionActive || isServerAutoModeActive || isAutoPlayActive || toss is { IsTurnCompleteAction: true });

    /// <summary>The roll after the jail, when the server makes it for the seat. True when that is what this roll is.</summary>
    public bool TryApplyServerPostJailMovementToss(int face, int rollSeq, AuthoritativeTossFromServer? toss, int utilityTileId) =>
        ShouldServerDrivePostJailMovementToss(toss) && TryApplyPostJailMovementToss(face, rollSeq, toss, utilityTileId, plan: null);

    /// <summary>The roll after the jail, when a person made it. True when that is what this roll is.</summary>
    public bool TryApplyManualPostJailMovementToss(int face, int rollSeq, AuthoritativeTossFromServer? toss, int utilityTileId, AuthoritativeLandingPlan? plan) =>
        ShouldOfferManualPostJailMovementDice(toss) && TryApplyPostJailMovementToss(face, rollSeq, toss, utilityTileId, plan);

    bool TryApplyPostJailMovementToss(int face, int rollSeq, AuthoritativeTossFromServer? toss, int utilityTileId, AuthoritativeLandingPlan? plan)
    {
        if (!awaitingPostJailMovementToss)
            return false;
        if (!TryAdvanceAuthoritativeRollSeq(rollSeq))
            return true;
        if (toss is null)
            SetAuthoritativeLandingPlan(plan);
        else
            MergeAuthoritativeTossSideEffectsFromServer(toss, includeLandingPlan: true);
        CompletePostJailMovementTossFromServer();
        ConsumeTurnStartDicePrompt();
        PlayTossDiceWithKnownResult(face, utilityTileId, isReroll: false);
        return true;
    }
}
