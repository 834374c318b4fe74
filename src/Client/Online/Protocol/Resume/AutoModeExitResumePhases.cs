namespace Brelta.Client;

/// <summary>The steps at which a turn can be taken up again.</summary>
public static class AutoModeExitResumePhases
{
    /// <summary>Before the roll.</summary>
    public const string Dice = "dice";

    /// <summary>The pawn waits for its tap.</summary>
    public const string PawnMove = "pawnMove";

    public const string PawnAnimating = "pawnAnimating";

    /// <summary>A purchase, a rent, a tax or a card is open.</summary>
    public const string Landing = "landing";

    public const string UtilityRent = "utilityRent";
    public const string JailBreak = "jailBreak";

    public static bool Equals(string? a, string? b) => !string.IsNullOrEmpty(a) && string.Equals(a, b, StringComparison.OrdinalIgnoreCase);

    public static bool IsMidTurnPhase(string? phase) => new[] { PawnMove, PawnAnimating, Landing, UtilityRent, JailBreak }.Any(mid => Equals(phase, mid));
}
