using static Brelta.Client.AuthoritativeMovePhase;

namespace Brelta.Client;

/// <summary>
/// Numbers the moves of a seat's turn. It knows whether a walk that the server announces was shown already, and whether a
/// landing's money may be shown ahead of the server's word. Numbers and tiles are -1 while unknown.
/// </summary>
public sealed class AuthoritativeMoveSession
{
    public int MoveSeq = -1;
    public int RollSeq = -1;
    public AuthoritativeMoveKind Kind;
    public AuthoritativeMovePhase Phase;
    public int FromTileId = -1;
    public int LandingTileId = -1;
    public int Steps = -1;

    /// <summary>The tile of which the server was told that the pawn is there.</summary>
    public int LandAckTileId = -1;

    public int LastAnimatedMoveSeq = -1;
    public int LastLocalStartedMoveSeq = -1;
    public int LastLocalCompletedMoveSeq = -1;
    public int ServerAssignedMoveSeq = -1;

    int localTurnMoveCounter;
    int pendingLocalChanceMoveSeq = -1;

    [Spare]
    public bool IsActive => Phase != Idle && MoveSeq >= 0;

    /// <summary>Requests name a move only by a number that the server gave it.</summary>
    public int MoveSeqForRequest => Math.Max(-1, ServerAssignedMoveSeq);

    public void ResetForStartTurn()
    {
        MoveSeq = RollSeq = FromTileId = LandingTileId = Steps = LandAckTileId = -1;
        LastAnimatedMoveSeq = LastLocalStartedMoveSeq = LastLocalCompletedMoveSeq = ServerAssignedMoveSeq = pendingLocalChanceMoveSeq = -1;
        Kind = AuthoritativeMoveKind.None;
        Phase = Idle;
        localTurnMoveCounter = 0;
    }

    public int AllocateLocalMoveSeq() => ++localTurnMoveCounter;

    public int AllocateLocalChanceMoveSeq() => pendingLocalChanceMoveSeq = AllocateLocalMoveSeq();

    public void ArmFromLandingPlan(AuthoritativeLandingPlan? plan, AuthoritativeMoveKind kind, int rollSeq, int serverMoveSeq)
    {
        if (plan is null)
            return;
        RollSeq = rollSeq;
        Kind = kind == AuthoritativeMoveKind.None ? AuthoritativeMoveKind.Dice : kind;
        FromTileId = plan.PawnFromTileId;
        LandingTileId = plan.LandingTileId;
        Identify(serverMoveSeq >= 0 ? serverMoveSeq : plan.MoveSeq, AllocateLocalMoveSeq());
        if (Phase is Idle or EconomyCommitted)
            Phase = Armed;
    }

    /// <returns>The identity of the walk.</returns>
    public int BeginWalk(AuthoritativeMoveKind kind, int steps, int landingTileId, int fromTileId, int rollSeq, int serverMoveSeq, bool isLocalHumanStart)
    {
        if (kind != AuthoritativeMoveKind.None)
            Kind = kind;
        else if (Kind == AuthoritativeMoveKind.None)
            Kind = AuthoritativeMoveKind.Dice;
        Steps = steps;
        TakeIfKnown(ref RollSeq, rollSeq);
        TakeIfKnown(ref FromTileId, fromTileId);
        TakeIfKnown(ref LandingTileId, landingTileId);
        Identify(serverMoveSeq, Kind == AuthoritativeMoveKind.Chance ? AllocateLocalChanceMoveSeq() : AllocateLocalMoveSeq());
        Phase = Walking;
        LastAnimatedMoveSeq = MoveSeq;
        if (isLocalHumanStart)
            LastLocalStartedMoveSeq = MoveSeq;
        return MoveSeq;
    }

    void Identify(int serverMoveSeq, int localMoveSeq)
    {
        TakeIfKnown(ref ServerAssignedMoveSeq, serverMoveSeq);
        MoveSeq = AuthoritativeMoveContract.ResolveWalkIdentity(serverMoveSeq, RollSeq, Kind, localMoveSeq);
    }

    static void TakeIfKnown(ref int field, int value)
    {
        if (value >= 0)
            field = value;
    }

    public void MarkLandAckSent(int tileId)
    {
        if (tileId < 0)
            return;
        LandAckTileId = tileId;
        if (Phase is Armed or Walking)
            Phase = Landed;
    }

    public void MarkWalkCompleted(int landingTileId)
    {
        TakeIfKnown(ref LandingTileId, landingTileId);
        LastLocalCompletedMoveSeq = MoveSeq;
        if (Phase == Walking)
            Phase = Landed;
    }

    public void MarkEconomyCommitted() => Phase = EconomyCommitted;

    public bool ShouldSuppressIncomingWalk(int incomingMoveSeq, int incomingRollSeq, AuthoritativeMoveKind incomingKind, bool allowDuplicate)
    {
        var byCard = incomingKind == AuthoritativeMoveKind.Chance;
        var identity = incomingMoveSeq >= 0 ? incomingMoveSeq
            : byCard ? pendingLocalChanceMoveSeq
            : incomingRollSeq;
        if (allowDuplicate || identity < 0 || Phase < Walking)
            return false;
        return identity == LastAnimatedMoveSeq || identity == LastLocalCompletedMoveSeq || identity == LastLocalStartedMoveSeq
            || (incomingRollSeq >= 0 && !byCard && Kind != AuthoritativeMoveKind.Chance && incomingRollSeq == RollSeq && incomingRollSeq == MoveSeq);
    }

    public bool CanPredictEconomyForTile(int tileId) => tileId >= 0 && Phase >= Landed && tileId == (LandAckTileId >= 0 ? LandAckTileId : LandingTileId);

    /// <summary>
    /// The pawn was put on another tile than the one it had landed on here, and what was shown of that landing's money no longer
    /// counts. What has been committed by then stays.
    /// </summary>
    public bool ShouldInvalidateEconomyAfterPawnHeal(int healedTileId) => Phase == Landed && MoveSeq >= 0 && healedTileId >= 0
        && ((LandingTileId >= 0 && LandingTileId != healedTileId) || (LandAckTileId >= 0 && LandAckTileId != healedTileId));

    [Spare]
    public void ApplyReconnect(AuthoritativeLandingPlan? plan, bool pawnMoveCommitted, int rollSeq, int serverMoveSeq, AuthoritativeMoveKind kind)
    {
        ArmFromLandingPlan(plan, kind, rollSeq, serverMoveSeq);
        if (pawnMoveCommitted)
        {
            Phase = Landed;
            LastLocalCompletedMoveSeq = MoveSeq;
            LastAnimatedMoveSeq = MoveSeq;
        }
    }

    /// <summary>The key under which a payment of this move counts once. The same payment in a later move has another one.</summary>
    [Spare]
    public string EconomyScopeKey(string baseKey) => MoveSeq < 0 ? baseKey : $"{baseKey}:m{MoveSeq}";
}
