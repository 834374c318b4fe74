namespace Brelta.Client;

public sealed class TournamentLeaderboardRewards
{
    public TournamentLeaderboardReward? first, second, third;

    /// <summary>The server spells it both ways; the first counts.</summary>
    public TournamentLeaderboardReward? lottery, lottory;
}
