namespace Brelta.Client;

// Two against two, a side has one purse. Both its seats hold the whole of it, so it is read from one of them and never added up.
public partial class GameManager
{
    internal static int SideOf(Player player) => TwoVsTwoTeamSides.Normalize(player.config.side, player.config.playerColorType);

    IEnumerable<Player> PlayersOnSide(int side) => ActivePlayers.Where(seat => SideOf(seat) == side);

    public bool IsTeamSideFullyBroke(int side) => PlayersOnSide(side).Any() && PlayersOnSide(side).All(seat => seat.isBroke);

    /// <summary>The purse of a side, 0 when nobody there can play on.</summary>
    public int GetTeamWalletAmount(int side) => PlayersOnSide(side).Where(seat => !seat.isBroke).Select(seat => seat.config.money).DefaultIfEmpty().Max();

    /// <summary>What a seat can spend: its own money, or that of its team.</summary>
    public static int GetTeamWalletAmountForPlayer(Player player) =>
        Instance is { is2Versus2Mode: true } manager ? manager.GetTeamWalletAmount(SideOf(player)) : player.config.money;

    public Player? GetAnyAlivePlayerOnSide(int side) => PlayersOnSide(side).FirstOrDefault(seat => !seat.isBroke);

    public int GetTeamStartingMoneyReference(int side) => GetAnyAlivePlayerOnSide(side)?.firstMoney ?? 0;

    /// <summary>The partner's place, or the own one where everybody plays alone.</summary>
    public int GetTeammateLocalPlayerIndex(int localPlayerIndex)
    {
        var seat = playerList[localPlayerIndex];
        var partner = playerList.FindIndex(other => other != seat && other.IsSameTeamAs(seat));
        return partner < 0 ? localPlayerIndex : partner;
    }

    /// <summary>A team starts with twice the money of a single seat.</summary>
    void GiveTeamsTheirMoney()
    {
        if (!is2Versus2Mode)
            return;
        foreach (var seat in playerList)
            seat.ApplyTwoVsTwoTeamStartingFirstMoney();
        SyncTwoVsTwoTeamMoneyPools();
    }
}
