namespace Brelta.Client;

/// <summary>What makes a pawn walk.</summary>
public enum AuthoritativeMoveKind
{
    None = 0,
    Dice = 1,
    Chance = 2,
    JailPath = 3,

    /// <summary>The server finishes a turn whose time ran out.</summary>
    TurnCompleteAuto = 4,
}
