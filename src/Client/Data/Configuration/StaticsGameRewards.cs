namespace Brelta.Client;

/// <summary>What the places of online matches bring, for each player.</summary>
public sealed class StaticsGameRewards
{
    /// <summary>By the place as a text: "1" to "4".</summary>
    public Dictionary<string, StaticsPlaceReward> Online4Player = [];

    public StaticsOnline2Vs2Rewards Online2Vs2 = new();
}

public sealed class StaticsOnline2Vs2Rewards
{
    public StaticsPlaceReward? winningTeam;
    public StaticsPlaceReward? losingTeam;
}

public sealed class StaticsPlaceReward
{
    public int coin;
    public int cup;

    /// <summary>The place as which the payout counts.</summary>
    public int payoutRank;
}
