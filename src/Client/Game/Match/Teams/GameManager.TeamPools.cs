namespace Brelta.Client;

// Makes one purse of what the seats of a side hold.
public partial class GameManager
{
    List<GamePlayerInfo> SeatConfigs => [.. playerList.Select(seat => seat.config)];

    /// <summary>For amounts that belong to single seats.</summary>
    public void MergeTwoVsTwoTeamMoneyPools() => PoolTeamMoney(sumTeammateBalances: true);

    /// <summary>For amounts of which each is the whole purse already.</summary>
    public void SyncTwoVsTwoTeamMoneyPools() => PoolTeamMoney(sumTeammateBalances: false);

    void PoolTeamMoney(bool sumTeammateBalances)
    {
        var configs = SeatConfigs;
        if (configs.Count >= 4 && !TryApplyTeamMoneyPools(configs, sumTeammateBalances))
            ApplyLegacyTwoVsTwoTeamMoneyPools(configs, sumTeammateBalances);
    }

    /// <summary>Pools by the sides that the seats name. False when these don't make two teams.</summary>
    public static bool TryApplyTeamMoneyPools(IReadOnlyList<GamePlayerInfo> configs, bool sumTeammateBalances)
    {
        TwoVsTwoTeamSides.ApplyTeamColorsToGamePlayers(configs);
        var teams = configs.GroupBy(config => config.side).ToList();
        if (teams.Count < 2 || teams.Exists(team => team.Count() > 2))
            return false;
        foreach (var team in teams)
            Pool([.. team], sumTeammateBalances);
        return true;
    }

    /// <summary>Pools those who sit face to face, whatever sides they name.</summary>
    public static void ApplyLegacyTwoVsTwoTeamMoneyPools(IReadOnlyList<GamePlayerInfo> configs, bool sumTeammateBalances)
    {
        foreach (var (side, first) in new[] { (TwoVsTwoTeamSides.Blue, 0), (TwoVsTwoTeamSides.Red, 1) })
        {
            if (first + 2 >= configs.Count)
                continue;
            GamePlayerInfo[] pair = [configs[first], configs[first + 2]];
            foreach (var config in pair)
                config.side = side;
            Pool(pair, sumTeammateBalances);
        }
    }

    static void Pool(GamePlayerInfo[] team, bool sumTeammateBalances)
    {
        var purse = sumTeammateBalances ? team.Sum(config => config.money) : team.Max(config => config.money);
        foreach (var config in team)
            config.money = purse;
    }
}
