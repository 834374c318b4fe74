namespace Brelta.Server;

/// <summary>What a match is waiting for.</summary>
public enum MatchPhase
{
    /// <summary>The people who were matched are still joining.</summary>
    Players,

    /// <summary>Everybody has joined; their devices are still opening the table.</summary>
    Ready,

    JailChoice,
    Roll,

    /// <summary>The die lies; it can still be rolled again.</summary>
    Walk,

    /// <summary>The pawn is on its way.</summary>
    Landing,

    Purchase,
    UtilityDie,
    Rent,
    Tax,
    Card,
    Auction,

    /// <summary>Nothing is left to decide; the devices are still showing what happened.</summary>
    NextTurn,

    /// <summary>The match was played out or given up.</summary>
    Over,
}
