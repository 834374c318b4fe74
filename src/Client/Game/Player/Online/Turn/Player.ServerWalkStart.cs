namespace Brelta.Client;

// Between the server's roll and the walk. The own pawn sets off at the tap, without waiting for an answer, and goes where the
// landing plan says.
public partial class Player
{
    /// <summary>The walk of this roll has begun, by a tap or by the server.</summary>
    public bool pawnMoveCommittedThisRoll;

    bool pawnMoveStartReqSentThisRoll;

    /// <summary>The server waits for the seat to start the walk.</summary>
    bool awaitPawnMoveFromServer = true;

    /// <summary>The steps that are still to walk. They outlast whatever happens to the die meanwhile.</summary>
    int pendingMidTurnDiceSteps = -1;

    bool HasSetOff => pawnMoveCommittedThisRoll || pawnMoveStartReqSentThisRoll || isMoving;

    public bool HasMidTurnPawnWalkLatchActive => pendingMidTurnDiceSteps > 0 && IsOwnTurnToPlay && !pawnMoveCommittedThisRoll && !pawnMoveStartReqSentThisRoll;

    public int GetPendingMidTurnDiceSteps => dice.LastValue >= 1 ? dice.LastValue : pendingMidTurnDiceSteps;

    public bool HasPendingMidTurnPawnWalk => IsOwnTurnToPlay && GetPendingMidTurnDiceSteps >= 1 && !HasSetOff && !dice.IsRolling
        && !awaitingServerRerollDice && !IsAwaitingChanceMoveWalk && !IsAwaitingChanceCardChoice;

    bool HasWalkToStart => HasPendingMidTurnPawnWalk || HasMidTurnPawnWalkLatchActive;

    /// <summary>No message will start the walk of a seat that is played elsewhere.</summary>
    bool ShouldObserverWalkImmediatelyAfterDice => !awaitPawnMoveFromServer && !pawnMoveCommittedThisRoll;

    bool ShouldBlockMovementFromCurrentDiceRoll => awaitingPostJailMovementToss || jailBreakEscapeTossPending || IsJailChanceRollActive;

    /// <summary>The die is about something else than a walk.</summary>
    bool IsAwaitingActionDiceRoll => isInJail || IsAwaitingUtilityDie || ShouldBlockMovementFromCurrentDiceRoll;

    bool IsPawnReadyForTap => HasPendingMidTurnPawnWalk && !IsAwaitingActionDiceRoll && !authoritativePawnAnimatingPhase
        && !ShouldSuppressHumanControlsForServerAutoMode;

    void ClearMidTurnPawnWalkLatch() => pendingMidTurnDiceSteps = -1;

    void SyncArmedDiceStepsFromServerAmount(int serverAmount)
    {
        if (serverAmount < 1 || HasSetOff || isInJail || IsAwaitingChanceMoveWalk || (!awaitingPlayerPawnMoveStart && dice.LastValue < 1))
            return;
        dice.LastValue = pendingMidTurnDiceSteps = serverAmount;
        RefreshPawnReadyToMoveState();
    }

    void ExpectPawnMoveStart(bool isExpected) => awaitPawnMoveFromServer = isExpected;

    void SetPawnMoveMade(bool isMade) => pawnMoveCommittedThisRoll = pawnMoveStartReqSentThisRoll = isMade;

    /// <summary>Forgets the last face before a die that is for the jail or a utility, and not for a walk.</summary>
    void ClearMovementPreviewForActionDice()
    {
        dice.LastValue = -1;
        ClearMidTurnPawnWalkLatch();
        ClearPawnMoveReadyAfterLanding();
    }

    void EnterAwaitingPawnMoveAfterDice(int face)
    {
        if (!IsMyTurn || HasSetOff || IsAwaitingActionDiceRoll)
        {
            ClearMovementPreviewForActionDice();
            return;
        }

        dice.LastValue = pendingMidTurnDiceSteps = face;
        StopAwaitingRerollDice();
        if (!IsPawnReadyForTap || (authoritativeLandingPlan is { AwaitPawnMove: false } && IsAtAuthoritativeLandingTile))
        {
            ClearMidTurnPawnWalkLatch();
            ClearAuthoritativeRerollUiState();
            return;
        }

        ClearModeADicePromptRequest();
        AwaitPawnTap();
        MarkMovementRollMade();
        SetUnCompletedAction(BeginPredictivePawnMove);
        ShowRerollButtonAfterDice();
        RefreshPawnReadyToMoveState();
    }

    void RestoreServerWalkStart()
    {
        if (!IsPawnReadyForTap)
            return;
        dice.LastValue = GetPendingMidTurnDiceSteps;
        awaitPawnMoveFromServer = true;
        ClearSkipLanding();
        AwaitPawnTap();
    }

    void BeginServerWalk()
    {
        if (!IsPawnReadyForTap)
            return;
        ClearStaleSkipLandingForNormalHumanMove();
        var walk = ResolveAuthoritativeDiceWalk();
        SetUnCompletedAction(null);
        if (walk.Steps < 1)
        {
            AcknowledgeMoveAlreadyAtLanding(lastAppliedRollSeq);
            return;
        }

        BeginMoveSessionWalk(AuthoritativeMoveKind.Dice, walk, lastAppliedRollSeq, isLocalHumanStart: true);
        TrySendOrchestratedPawnMoveStart(walk.Steps);
        QueueServerWalk(walk, lastAppliedRollSeq);
    }

    /// <summary>Tells the server that the walk begins, once for each roll, whether or not the gate lets it pass.</summary>
    void TrySendOrchestratedPawnMoveStart(int steps)
    {
        TrySetState(OpCodes.Move, MatchDataJson.MoveRequest(steps, GetThisPlayerUserId, moveSeq: moveSession.MoveSeqForRequest,
            rollSeq: lastAppliedRollSeq, moveKind: AuthoritativeMoveKind.Dice));
        pawnMoveStartReqSentThisRoll = true;
    }

    /// <summary>The plan counts for more than the die, and than the tile on which the pawn stands here.</summary>
    ServerWalk ResolveAuthoritativeDiceWalk()
    {
        if (authoritativeLandingPlan is not { HasLandingTile: true } plan || board.GetTileById(plan.LandingTileId) is null)
            return new(GetPendingMidTurnDiceSteps, NoTile);
        if (plan.HasPawnFromTile && !IsPawnOnTile(plan.PawnFromTileId))
            PutPawnOnServerTile(plan.PawnFromTileId);
        return new(board.CountStepsToTile(pawn, plan.LandingTileId), plan.LandingTileId);
    }

    /// <summary>The walk begins: takes back the offer to tap or to roll again.</summary>
    void CommitPawnMove(int rollSeq)
    {
        pawnMoveCommittedThisRoll = true;
        ClearServerSyncedPawnWalkAbsorb();
        MarkBcast23AnimatedForRollSeq(rollSeq);
        dice.LastValue = -1;
        ClearModeADicePromptRequest();
        ClearMidTurnPawnWalkLatch();
        ClearAuthoritativeRerollUiState();
        // Open details of a tile would hide the walk.
        if (isPlayablePlayer)
            board.DismissTileDetailPanelsIfOpen();
    }
}
