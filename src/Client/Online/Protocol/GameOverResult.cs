namespace Brelta.Client;

/// <summary>One player's place and rewards at the end of a match.</summary>
public sealed partial class GameOverResult
{
    /// <summary>The server has not ranked the match.</summary>
    public bool skipped;

    public string? reason;
}
