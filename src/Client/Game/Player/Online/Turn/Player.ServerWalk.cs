namespace Brelta.Client;

// Every device hears of every walk, also the one whose pawn has made it already. Each is walked once, and in its order: after
// the die has stopped and the walk before it has ended.
public partial class Player
{
    readonly AuthoritativeMoveSession moveSession = new();
    readonly Queue<ServerWalk> queuedWalks = [];

    /// <summary>The walk under way.</summary>
    ServerWalk? walkInFlight;

    /// <summary>The last roll whose walk was made, or is in the queue.</summary>
    int lastBcast23AnimatedRollSeq = NoRoll;

    /// <summary>The server has put the pawn where its next walk would end.</summary>
    bool serverSyncedPawnAbsorbsNextWalk;

    int lastMoveStepCount;

    bool HasWalkAhead => isMoving || queuedWalks.Count > 0;

    public int GetPawnIndex => pawn.GetFianlTileId();

    public bool IsPawnOnTile(int tileId) => pawn.finalTile?.GetId() == tileId;

    public bool ShouldSuppressDuplicateBcast23(int rollSeq, bool allowDuplicate) => isOnline && !allowDuplicate && !IsAwaitingChanceMoveWalk && WasRollWalked(rollSeq);

    bool WasRollWalked(int rollSeq) => rollSeq >= 0
        ? rollSeq == lastBcast23AnimatedRollSeq || IsOlderRoll(rollSeq)
        : pawnMoveCommittedThisRoll && (HasWalkAhead || (lastAppliedRollSeq >= 0 && lastBcast23AnimatedRollSeq == lastAppliedRollSeq));

    int ResolveActiveDiceWalkRollSeq(int rollSeq) => rollSeq >= 0 ? rollSeq : lastAppliedRollSeq;

    void MarkBcast23AnimatedForRollSeq(int rollSeq) => lastBcast23AnimatedRollSeq = ResolveActiveDiceWalkRollSeq(rollSeq);

    void ClearLocalDiceWalkRollSeqTracking() => lastBcast23AnimatedRollSeq = NoRoll;

    public void Move(int value, int bcastRollSeq = NoRoll, bool allowDuplicateBcast23 = false, int landingTileId = NoTile,
        int bcastMoveSeq = -1, AuthoritativeMoveKind bcastMoveKind = AuthoritativeMoveKind.None)
    {
        if (!isOnline)
        {
            Offline_Move(value);
            return;
        }

        // The news of the die's walk can come so late that the card at its end was taken already.
        var byCard = bcastMoveKind == AuthoritativeMoveKind.Chance
            || (bcastMoveKind == AuthoritativeMoveKind.None && IsAwaitingChanceMoveWalk && (bcastRollSeq < 0 || !WasRollWalked(bcastRollSeq)));
        var walk = new ServerWalk(value, landingTileId, byCard);
        var kind = bcastMoveKind != AuthoritativeMoveKind.None ? bcastMoveKind
            : byCard ? AuthoritativeMoveKind.Chance
            : AuthoritativeMoveKind.Dice;
        if (value < 1 || isBroke || IsAlreadyWalkingToward(walk))
            return;
        if (byCard ? hasWalkedChanceCard : (!allowDuplicateBcast23 && WasRollWalked(bcastRollSeq)) || IsBeforeOwnRoll)
            return;
        if (ShouldSkipServerWalkAlreadyLanded(landingTileId))
        {
            AcknowledgeMoveAlreadyAtLanding(bcastRollSeq);
            return;
        }

        if (isThisPlayer && !byCard && (HasSetOff || moveSession.ShouldSuppressIncomingWalk(bcastMoveSeq, bcastRollSeq, kind, allowDuplicateBcast23)))
            return;
        if (byCard)
        {
            WalkChanceCard(value, landingTileId);
            return;
        }

        TryApplyServerForcedPawnWalkTimeoutLanding();
        BeginMoveSessionWalk(kind, walk, bcastRollSeq, serverMoveSeq: bcastMoveSeq);
        QueueServerWalk(walk, bcastRollSeq);
    }

    /// <summary>A walk that was started for the person lands without asking them.</summary>
    void TryApplyServerForcedPawnWalkTimeoutLanding() => ApplyTurnTimeoutLandingFromServer(IsOwnOnlineSeat && (isServerAutoModeActive || isAutoPlayActive));

    /// <summary>The own seat hasn't rolled in this turn: a walk can then only be the echo of an earlier one.</summary>
    bool IsBeforeOwnRoll => isThisPlayer && lastAppliedRollSeq < 0 && dice.LastValue < 1 && !predictiveDiceAppliedFrom2200 && !pawnMoveCommittedThisRoll;

    bool IsAlreadyWalkingToward(ServerWalk walk) => (walkInFlight is { } running && IsSame(running, walk)) || queuedWalks.Any(queued => IsSame(queued, walk));

    static bool IsSame(ServerWalk known, ServerWalk told) => known.LandingTileId >= 0 && told.LandingTileId >= 0
        ? known.LandingTileId == told.LandingTileId
        : known.Steps == told.Steps && known.IsByCard == told.IsByCard;

    bool ShouldSkipServerWalkAlreadyLanded(int landingTileId) =>
        !HasWalkAhead && (landingTileId >= 0 ? IsPawnOnTile(landingTileId) : IsAtAuthoritativeLandingTile || (serverSyncedPawnAbsorbsNextWalk && isThisPlayer));

    /// <summary>Nothing to walk. The landing is still due, unless it was made or the server put the pawn there.</summary>
    void AcknowledgeMoveAlreadyAtLanding(int rollSeq)
    {
        var wasPutThere = serverSyncedPawnAbsorbsNextWalk;
        CommitPawnMove(rollSeq);
        if (isThisPlayer && !wasPutThere && pawn.finalTile is { } tile && moveSession.LandAckTileId != tile.GetId())
            OnLandOnTile(tile);
    }

    void BeginMoveSessionWalk(AuthoritativeMoveKind kind, ServerWalk walk, int rollSeq, int serverMoveSeq = -1, bool isLocalHumanStart = false) =>
        moveSession.BeginWalk(kind, walk.Steps, walk.LandingTileId >= 0 ? walk.LandingTileId : PlannedLandingTileId, pawn.finalTile?.GetId() ?? NoTile,
            ResolveActiveDiceWalkRollSeq(rollSeq), serverMoveSeq, isLocalHumanStart);

    void QueueServerWalk(ServerWalk walk, int rollSeq)
    {
        CommitPawnMove(rollSeq);
        queuedWalks.Enqueue(walk);
        StartNextServerWalk();
    }

    void StartNextServerWalk()
    {
        if (isMoving || dice.IsRolling || isBroke || !queuedWalks.TryDequeue(out var walk))
            return;
        NoteTileBeforeWalks();
        walkInFlight = walk;
        lastMoveStepCount = walk.Steps;
        board.MovePawn(pawn, walk.Steps);
    }

    void OnServerWalkEnded()
    {
        if (walkInFlight is not null)
            moveSession.MarkWalkCompleted(pawn.finalTile?.GetId() ?? NoTile);
        walkInFlight = null;
        StartNextServerWalk();
    }

    /// <summary>The pawn's place is about to be set anew: no walk may carry it on from there.</summary>
    void StopServerWalks()
    {
        queuedWalks.Clear();
        walkInFlight = null;
        CancelWalk();
    }

    /// <summary>Puts the pawn where the server has it, without a walk.</summary>
    void PutPawnOnServerTile(int tileId)
    {
        board.SetPawn(pawn, tileId);
        InvalidatePredictedEconomyAfterPawnHeal(tileId);
    }

    void NoteServerPawnPositionApplied(int tileId) => serverSyncedPawnAbsorbsNextWalk = IsPawnOnTile(tileId);

    void ClearServerSyncedPawnWalkAbsorb() => serverSyncedPawnAbsorbsNextWalk = false;

    /// <summary>What was shown of a landing elsewhere no longer counts as shown.</summary>
    void InvalidatePredictedEconomyAfterPawnHeal(int tileId)
    {
        if (!moveSession.ShouldInvalidateEconomyAfterPawnHeal(tileId))
            return;
        var landedOn = moveSession.LandingTileId >= 0 ? moveSession.LandingTileId : moveSession.LandAckTileId;
        EconomyRevoke(key => key == EconomyDedupeKeyBuy(landedOn) || key == EconomyDedupeKeyRent(landedOn) || key == EconomyDedupeKeyTax(landedOn));
        moveSession.Phase = AuthoritativeMovePhase.Walking;
        moveSession.LandAckTileId = NoTile;
    }
}
