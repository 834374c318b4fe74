namespace Brelta.Client;

/// <summary>The players of one match.</summary>
public sealed class MatchmakingUserData
{
    public List<MatchmakingEntry> players = [];
}
