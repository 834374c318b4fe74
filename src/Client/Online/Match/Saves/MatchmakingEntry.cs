namespace Brelta.Client;

/// <summary>One seat in the data of a match, with the record of whoever sits there.</summary>
public sealed class MatchmakingEntry : MatchmakingData
{
    public PlayerInfo? metadata;
}
