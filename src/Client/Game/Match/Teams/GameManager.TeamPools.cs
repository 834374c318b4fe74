namespace Brelta.Client;

// Makes one purse of what the seats of a side hold.
public partial class GameManager
{
    List<GamePlayerInfo> SeatConfigs => [.. playerList.Select(seat => seat.config)];

    /// <summary>Makes one purse of amounts that belong to single seats.</summary>
    public void MergeTwoVsTwoTeamMoneyPools() => PoolTeamMoney(sumTeammateBalances: true);

    /// <summary>Makes one purse of amounts of which each is the whole already.</summary>
    public void SyncTwoVsTwoTeamMoneyPools() => PoolTeamMoney(sumTeammateBalances: false);

    /// <param name="usedAuthoritativeInit">Each amount is a whole purse. Else they are added up, and no team starts with nothing.</param>
    public void FinalizeTwoVsTwoTeamWalletsAfterInit(bool usedAuthoritativeInit)
    {
        if (!is2Versus2Mode)
            return;
        if (usedAuthoritativeInit)
            SyncTwoVsTwoTeamMoneyPools();
        else
            MergeTwoVsTwoTeamMoneyPools();
        EnsureNonZeroTwoVsTwoTeamWallets(usedAuthoritativeInit);
    }

    public void EnsureNonZeroTwoVsTwoTeamWallets(bool usedAuthoritativeInit)
    {
        var startPurse = 2 * BoardData.For(gameState.difficulty).StartMoney;
        EnsureTeamWalletAtLeast(TwoVsTwoTeamSides.Blue, startPurse, usedAuthoritativeInit);
        EnsureTeamWalletAtLeast(TwoVsTwoTeamSides.Red, startPurse, usedAuthoritativeInit);
    }

    void EnsureTeamWalletAtLeast(int side, int minimumPool, bool usedAuthoritativeInit)
    {
        if (usedAuthoritativeInit || playerList.Count < 4 || GetTeamWalletAmount(side) > 0)
            return;
        foreach (var seat in PlayersOnSide(side))
            seat.config.money = minimumPool;
    }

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
        ApplyLegacyTwoVsTwoPair(configs, 0, 2, TwoVsTwoTeamSides.Blue, sumTeammateBalances);
        ApplyLegacyTwoVsTwoPair(configs, 1, 3, TwoVsTwoTeamSides.Red, sumTeammateBalances);
    }

    public static void ApplyLegacyTwoVsTwoPair(IReadOnlyList<GamePlayerInfo> configs, int seatA, int seatB, int teamSide, bool sumTeammateBalances)
    {
        if (configs.ElementAtOrDefault(seatA) is not { } first || configs.ElementAtOrDefault(seatB) is not { } second)
            return;
        first.side = second.side = teamSide;
        Pool([first, second], sumTeammateBalances);
    }

    static void Pool(GamePlayerInfo[] team, bool sumTeammateBalances)
    {
        var purse = sumTeammateBalances ? team.Sum(config => config.money) : team.Max(config => config.money);
        foreach (var config in team)
            config.money = purse;
    }
}
