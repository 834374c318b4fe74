namespace Brelta.Client;

/// <summary>
/// Where a turn stands when its player takes it back, from the server's auto mode or after a lost line. Numbers and tiles are -1
/// while unknown.
/// </summary>
public sealed partial class AutoModeExitResume
{
    /// <summary>One of <see cref="AutoModeExitResumePhases"/>.</summary>
    public string? TurnPhase;

    public int Amount = -1;
    public int RollSeq = -1;
    public float RerollWindowSecondsRemaining = -1;
    public bool AwaitPawnMove = true;
    public bool IsTurnCompleteAction;
    public int LandingTileId = -1;
    public string? LandingTileType;
    public bool AwaitingUtilityDice;
    public int PublicServiceRentTileId = -1;
    public AuthoritativeLandingPlan? LandingPlan;
    public bool PawnAnimating;
    public bool PawnWalkInProgress;

    /// <summary>To the server, the pawn stands on its landing tile already.</summary>
    public bool PawnMoveCommitted;

    public int PawnFromTileId = -1;
    public int PawnTileId = -1;

    /// <summary>"tossDice" or "payRent".</summary>
    public string? UtilityRentAction;

    /// <summary>"buy", "rent" or "tax".</summary>
    public string? PendingLandingAction;

    public int UtilityDiceKnown = -1;
    public bool ChanceAwaitingAccept;
    public int ChanceCardId = -1;
    public long ChanceAcceptOpCode = -1;
    public string? JailBreakAction;
    public int JailTurn = -1;
    public bool JailBreakAttempt;
    public bool InJail;

    /// <summary>The server's own name for its state.</summary>
    public string? ServerTurnPhase;

    public bool HasExplicitPhase => !string.IsNullOrEmpty(TurnPhase);

    public bool IsInPhase(string phase) => AutoModeExitResumePhases.Equals(TurnPhase, phase);

    public static bool IsUtilityLandingType(string? landingTileType) => landingTileType.Mentions("public");

    public static bool IsTaxLandingType(string? landingTileType) => landingTileType.Mentions("tax");

    [Spare]
    public static bool HasActionableLandingResume(AutoModeExitResume? resume) => resume is not null && resume.RequiresLandingUiAfterWalk();

    public bool ShouldTossUtilityDice() => AwaitingUtilityDice || UtilityRentAction.IsNamed("tossDice");

    public bool ShouldPayUtilityRentOnLanding() => PendingLandingAction.IsNamed("rent") || UtilityRentAction.IsNamed("payRent");

    /// <summary>The walk ends in something to decide or to pay.</summary>
    public bool RequiresLandingUiAfterWalk() =>
        ChanceAwaitingAccept || !string.IsNullOrEmpty(PendingLandingAction) || ShouldTossUtilityDice() || ShouldPayUtilityRentOnLanding()
        || AuthoritativeLandingPlan.IsChanceLandingType(LandingTileType) || IsTaxLandingType(LandingTileType)
        || LandingPlan is { ChancePreview: not null } or { TaxAmount: >= 1 } or { RentAmount: >= 1 };

    public bool IsWalkInProgress() => PawnWalkInProgress && !PawnMoveCommitted;

    public int ResolveWalkOriginTileId() => PawnFromTileId;

    public int ResolveWalkDestinationTileId() => FirstKnown(LandingTileId, PawnTileId, PublicServiceRentTileId);

    [Spare]
    public int ResolveLandedPawnTileId() => FirstKnown(PawnTileId, LandingTileId, PublicServiceRentTileId);

    static int FirstKnown(params int[] tileIds) => tileIds.FirstOrDefault(id => id >= 0, -1);
}
