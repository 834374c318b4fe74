namespace Brelta.Client;

/// <summary>A match against bots, or of several people on one device.</summary>
public sealed class OfflineSavedState : SavedMatch
{
    public override GameMode GameMode { get; set; }
    public int PlayerCount { get; set; }
    public override string? MatchId { get; set; }
}
