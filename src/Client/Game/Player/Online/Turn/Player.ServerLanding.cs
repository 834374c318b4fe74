namespace Brelta.Client;

// With its roll the server tells where the pawn will end, what is due there and which card lies ready. So the landing can be
// shown as soon as the pawn stands.
public partial class Player
{
    AuthoritativeLandingPlan? authoritativeLandingPlan;

    int PlannedLandingTileId => authoritativeLandingPlan?.LandingTileId ?? NoTile;

    bool IsAtAuthoritativeLandingTile => IsPawnOnTile(PlannedLandingTileId);

    AuthoritativeLandingPlan? PlanFor(Tile tile) => PlannedLandingTileId == tile.GetId() ? authoritativeLandingPlan : null;

    public void SetAuthoritativeLandingPlan(AuthoritativeLandingPlan? plan)
    {
        if (plan is null)
            return;
        authoritativeLandingPlan = plan;
        ForgetNamedRent();
        if (plan.RentAmount >= 1 && board.GetTileById(plan.LandingTileId) is { } tile)
            TakeNamedRent(tile, plan.RentAmount);
        ApplyServerPawnMoveExpectationFromPlan(plan);
        if (plan.PassGo)
            QueuePassGoReward(MatchSettings.Shipped.GoReward);
        ArmMoveSessionFromPlan(plan);
        TakeChanceCardOf(plan);
        if (isThisPlayer)
            board.RefreshRentPanel();
    }

    void ArmMoveSessionFromPlan(AuthoritativeLandingPlan plan)
    {
        var kind = plan.MoveKind != AuthoritativeMoveKind.None ? plan.MoveKind
            : plan.ChancePreview is not null || AuthoritativeLandingPlan.IsChanceLandingType(plan.LandingTileType) ? AuthoritativeMoveKind.Chance
            : AuthoritativeMoveKind.Dice;
        moveSession.ArmFromLandingPlan(plan, kind, lastAppliedRollSeq, plan.MoveSeq);
    }

    void ApplyServerPawnMoveExpectationFromPlan(AuthoritativeLandingPlan plan)
    {
        if (isThisPlayer && humanResumedFromAutoModeExit)
        {
            plan.IsTurnCompleteAction = false;
            plan.AwaitPawnMove = !IsPawnOnTile(plan.LandingTileId);
        }
        plan.AwaitPawnMove = !plan.IsTurnCompleteAction && (plan.AwaitPawnMove || HasWalkToStart);
        ExpectPawnMoveStart(plan.AwaitPawnMove);
        if (plan.IsTurnCompleteAction)
            ApplyServerTurnCompleteActionFlag(true, forceFromServerToss: true);
    }

    void ClearAuthoritativeLandingPlan()
    {
        authoritativeLandingPlan = null;
        ForgetNamedRent();
    }

    void LandInServerMatch(Tile tile)
    {
        tile = HealLanding(tile);
        if (walkInFlight is { IsByCard: true })
            OnChanceWalkArrived();
        // The way to jail is walked by every device itself, whoever plays the landing.
        if (IsReplayingWalk && tile.GetTileType() != TileType.GoToJail)
            return;
        // After a frozen window the turn can be over, and with it the way to jail.
        if (!IsMyTurn && tile.GetTileType() == TileType.GoToJail)
        {
            PutPawnOnServerTile(board.jailTileIndex);
            TakeJailState(true);
        }

        // A device that lags behind knows already that the pawn goes on.
        if (!IsMyTurn || queuedWalks.Count > 0 || (isPlayablePlayer && board.HasInteractiveLandingPanelsOpen))
            return;
        MarkTourismVisit(tile);
        ShowStationMission(tile);
        TrySendLandOnMoveTarget(tile, lastMoveStepCount);
        if (PlannedLandingTileId >= 0 && PlanFor(tile) is null && moveSession.Kind != AuthoritativeMoveKind.Chance && moveSession.LandingTileId != tile.GetId())
        {
            Trace($"OnLandOnTile mismatch tile={tile.GetId()} plan={PlannedLandingTileId} — skip landing panels");
            return;
        }

        ClearModeADicePromptRequest();
        if (humanResumedFromAutoModeExit)
            TakeTurnBackFromServer();
        ForgetAutoModeExit();
        tile.LandOnTile(this, skipInteractiveLandingFromTurnTimeout || serverTurnCompleteActionActive);
    }

    /// <summary>A pawn that set off from the wrong tile lands where the server says.</summary>
    Tile HealLanding(Tile reached)
    {
        if (board.GetTileById(walkInFlight?.LandingTileId ?? NoTile) is not { } named || named == reached)
            return reached;
        Trace($"postWalk_snapToLanding={named.GetId()}");
        PutPawnOnServerTile(named.GetId());
        return named;
    }

    void TrySendLandOnMoveTarget(Tile tile, int steps, bool viaJailPath = false, bool ackOnly = false)
    {
        if (!ShouldSendGameplayRequestToServer)
            return;
        TrySetState(OpCodes.LandOnMoveTarget, MatchDataJson.LandOnMoveTarget(tile.GetId(), steps, GetThisPlayerUserId, viaJailPath,
            ackOnly: ackOnly, moveSeq: moveSession.MoveSeqForRequest));
        moveSession.MarkLandAckSent(tile.GetId());
        if (!viaJailPath && ShouldMirrorTurnTimerAfterMovementLanding(tile))
            MirrorTurnTimerFromServer(broadcastToPeers: true);
    }

    /// <summary>The panel of a landing that was planned starts the clock itself.</summary>
    public bool ShouldMirrorTurnTimerAfterMovementLanding(Tile tile) =>
        tile.ShouldMirrorTurnTimerAfterLanding(this) && !(PlanFor(tile) is not null && pawnMoveCommittedThisRoll);

    /// <summary>Opens the decision about the tile that the own pawn has reached, when there is one to make.</summary>
    public void TryEnsurePropertyLandingPanelAfterMove(Tile tile)
    {
        if (!IsOwnTurnToPlay || !CanApplyLocalGameplayPrediction || !pawnMoveCommittedThisRoll || HasWalkAhead)
            return;
        var asks = !tile.IsPurchasable ? tile.GetTileType() == TileType.Tax
            : !tile.IsOwnedForLanding ? CanSpendMoney(tile.GetPrice())
            : tile.IsTileOwnedByOpponentOf(this) && (!tile.IsInLoan || tile.GetTileType() == TileType.PublicService);
        if (asks)
            TriggerInteractiveLandingAtTile(tile.GetId(), fromAutoModeExitResume: false);
    }

    /// <summary>Lands again on the tile, so that its decision opens.</summary>
    public void TriggerInteractiveLandingAtTile(int tileId, bool fromAutoModeExitResume)
    {
        if (IsReplayingWalk || (!fromAutoModeExitResume && awaitingPlayerPawnMoveStart && HasWalkToStart)
            || (serverTurnCompleteActionActive && !humanResumedFromAutoModeExit) || board.GetTileById(tileId) is not { } tile)
            return;
        ClearSkipLanding();
        ClearUtilityRentWaits();
        if (fromAutoModeExitResume)
        {
            OnLandOnTile(tile);
            return;
        }

        TakeTurnBackFromServer();
        ForgetAutoModeExit();
        tile.LandOnTile(this);
    }
}
