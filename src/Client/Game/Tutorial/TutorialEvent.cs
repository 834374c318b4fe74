namespace Brelta.Client;

/// <summary>What a step does to the match when it begins.</summary>
public enum TutorialEvent
{
    None,

    /// <summary>The player gets the rest of the colour on which their pawn stands, so that they can build.</summary>
    GiveRestOfColor,
}
