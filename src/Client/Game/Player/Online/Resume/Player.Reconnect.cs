namespace Brelta.Client;

// A seat is brought to what a saved match or the server says of it. The server says so with every payment and every turn, so
// this must neither move a pawn that is on its way nor lose a walk that the person is about to start.
public partial class Player
{
    /// <summary>Back on the line, but the server hasn't given the seat back yet.</summary>
    public bool IsReconnectObserveOnly => isOnline && Driver.ReconnectPendingActivation;

    bool ShouldPreservePawnMoveReadyOnReconnect => HasWalkToStart || awaitingServerRerollDice || dice.IsRolling;

    public SeatSnapshot Describe() => new(config.money, GetPawnIndex, isInJail, config.isDisconnectedFromGame, config.side, isBroke);

    /// <param name="globalSeatIndex">-1 keeps the one it has.</param>
    /// <param name="applyPawnPosition">Else the entry's tile is of no account.</param>
    /// <param name="forceIdlePawnReconcile">A pawn that stands on another tile is put right, whatever it waits for.</param>
    public void Reconnect(SeatSnapshot seat, int globalSeatIndex = -1, bool applyPawnPosition = true, bool forceIdlePawnReconcile = false)
    {
        if (globalSeatIndex >= 0)
            config.globalSeatIndex = globalSeatIndex;
        NoteMoneyBeforeFigure(seat.Money);
        config.money = seat.IsBroke ? 0 : seat.Money;
        if (isOnline)
            TakeServerEntry(seat, applyPawnPosition, forceIdlePawnReconcile);
        else
            TakeSavedEntry(seat);
        // A pawn that is locked up before it has left the tile that arrests it would never walk to jail.
        var isArrestAhead = HasWalkAhead || pawn.finalTile?.GetTileType() == TileType.GoToJail;
        TakeJailState((isInJail && IsArrestBehind(seat.PawnTileId) && !applyPawnPosition) || (seat.IsInJail && (isInJail || !isArrestAhead)));
        RefreshMoneyDisplays();
        UpdatBrokeWarning();
    }

    void TakeSavedEntry(SeatSnapshot seat)
    {
        if (seat.IsBroke)
        {
            RestoreBroke();
            return;
        }
        ClearBroke();
        // Somebody may have been on the way to jail.
        board.SetPawn(pawn, seat.IsInJail ? board.jailTileIndex : seat.PawnTileId);
    }

    void TakeServerEntry(SeatSnapshot seat, bool applyPawnPosition, bool forceIdlePawnReconcile)
    {
        var isHydrating = Driver.IsReconnectHydrating;
        Disconnect(seat.IsDisconnected);
        TakeSide(seat.Side);
        SyncTeamMoneyToTeammateConfig();
        NoteServerFigureForWallet(seat.PawnTileId, keepsWalk: !applyPawnPosition);
        playerDisplay.Live()?.ActiveAlarm(false);
        RenewTalkingMark();
        if (seat.IsBroke)
        {
            TakeServerBankruptcy(snapPawn: isHydrating || (isBroke && applyPawnPosition), playSound: !isHydrating);
            return;
        }

        ClearBroke();
        if (!applyPawnPosition)
            return;
        if (!isHydrating && !forceIdlePawnReconcile && ShouldPreservePawnMoveReadyOnReconnect)
        {
            RestorePawnMoveReadyAfterSideAction();
            return;
        }

        ForgetPredictedDie();
        BeginNewRoll();
        UnsetRerollWindow();
        ClearAuthoritativeLandingPlan();
        if (isHydrating)
            StopServerWalks();
        else if (ShouldSkipPawnPositionSync(forceIdlePawnReconcile))
            return;
        if (isHydrating || !IsPawnOnTile(seat.PawnTileId))
            PutPawnOnServerTile(seat.PawnTileId);
        NoteServerPawnPositionApplied(seat.PawnTileId);
    }

    bool ShouldSkipPawnPositionSync(bool forceIdlePawnReconcile) => HasWalkAhead || isGoinToJail || (IsAwaitingChanceMoveWalk && !forceIdlePawnReconcile);

    /// <summary>The card fades while its player is cut off.</summary>
    public void Disconnect(bool isDisconnected)
    {
        config.isDisconnectedFromGame = isDisconnected;
        if (isDisconnected)
            playerDisplay.Live()?.SetTalking(false);
        playerDisplay.Live()?.SetDisconnected(isDisconnected);
    }

    void TakeSide(int side)
    {
        config.side = PlaysInTeams ? TwoVsTwoTeamSides.ResolveAuthoritativeTeamSide(side, config.globalSeatIndex, 0) : side;
        if (config.playerColorType != (PlaysInTeams ? TwoVsTwoTeamSides.ToTeamColor(config.side, PlayerColorType.None) : ResolveFourPlayerColor(config)))
            RefreshIdentityVisualsAfterReconnect();
    }

    public void RefreshIdentityVisualsAfterReconnect()
    {
        if (PlaysInTeams)
            ApplyTwoVsTwoTeamVisuals();
        else
            ApplyPlayerColorVisuals(ResolveFourPlayerColor(config));
    }

    /// <summary>The server's snapshot counts: what the seat had begun or shown ahead may never have arrived there.</summary>
    public void ResetOrchestratedTurnFlowAfterReconnectHydration()
    {
        ResetOrchestratedTurnFlow();
        ResetJailEscape();
        moveSession.ResetForStartTurn();
        ClearUtilityRentWaits();
        ForgetChanceWalk();
        ClearPredictedBuyPending();
        ClearAuthoritativeEconomyFxDedupe();
    }

    public void ApplyReconnectMovementStateFromServer(AuthoritativeLandingPlan? plan, bool pawnMoveCommitted)
    {
        SetAuthoritativeLandingPlan(plan);
        // The answer to a roll may come when its walk has been made.
        SetPawnMoveMade(pawnMoveCommitted || (pawnMoveCommittedThisRoll && WasRollWalked(lastAppliedRollSeq)));
        if (!pawnMoveCommitted)
            return;
        ClearPawnMoveReadyAfterLanding();
        if (plan is not null)
            moveSession.MarkWalkCompleted(plan.LandingTileId);
    }

    void ShowReconnectPendingFeedback()
    {
        if (Driver is { isDisconnected: true, isReconnecting: false })
            ServiceLocator.Get<ConnectionService>().NotifyInGameInteractionWhileDisconnected();
        else
            Refuse("game.please_wait_until_re_reconnected");
    }
}
