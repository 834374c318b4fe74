namespace Brelta.Client;

/// <summary>What a player earned in a match. The field names are the server's keys.</summary>
public sealed class GameRewards
{
    /// <summary>The value of <see cref="building_remaining_drava"/> when the server said nothing about it.</summary>
    public const int NotReported = -1;

    public int coins;
    public int cups;
    public int xp;

    /// <summary>What the new levels bring. Only a result that stands alone may carry it.</summary>
    public List<RewardAndCosts> levelUpRewards = [];

    /// <summary>The levels that were reached.</summary>
    public List<int> levelUps = [];

    public int puzzle_granted_count;
    public List<string>? puzzle_granted_piece_ids;

    /// <summary>What is left of the money for the tower of the building event.</summary>
    public int building_remaining_drava;

    /// <summary>The readers of a match's results pass these over: a travel ticket has had its banner, and gets no popup at home.</summary>
    public int irantourism_granted_stamp_count;
    public string? irantourism_granted_city_tile_id;
    public string? irantourism_granted_city_title, irantourism_granted_city_title_fa, irantourism_granted_city_title_en;

    /// <summary>Nothing that the standings could show as earned.</summary>
    public static bool PrimaryDisplayRewardsEmpty(GameRewards? rewards) => rewards is null or { coins: 0, cups: 0, xp: 0 };

    /// <summary>Nothing at all: the server has not settled the match.</summary>
    public static bool ServerRewardsLookEmpty(GameRewards? rewards) =>
        PrimaryDisplayRewardsEmpty(rewards) && rewards is null or { levelUps.Count: 0, puzzle_granted_count: < 1, puzzle_granted_piece_ids: null or { Count: 0 } };

    /// <summary>Fills what this one leaves at 0.</summary>
    public void MergePrimaryDisplayRewards(GameRewards source)
    {
        if (coins == 0)
            coins = source.coins;
        if (cups == 0)
            cups = source.cups;
        if (xp == 0)
            xp = source.xp;
        if (levelUps.Count == 0)
            levelUps = source.levelUps;
    }
}
