namespace Brelta.Client;

// Two against two, a side has one purse. Both its seats hold the whole of it, so it is read from one of them and never added up.
public partial class GameManager
{
    internal static int SideOf(Player player) => TwoVsTwoTeamSides.Normalize(player.config.side, player.config.playerColorType);

    IEnumerable<Player> PlayersOnSide(int side) => ActivePlayers.Where(seat => SideOf(seat) == TwoVsTwoTeamSides.Normalize(side));

    public Player? FindAnyPlayerOnTeamSide(int side) => PlayersOnSide(side).FirstOrDefault();

    public bool IsTeamFullyBroke(int side) => is2Versus2Mode && IsTeamSideFullyBroke(side);

    bool IsATeamOut => IsTeamFullyBroke(TwoVsTwoTeamSides.Blue) || IsTeamFullyBroke(TwoVsTwoTeamSides.Red);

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
        if (!is2Versus2Mode)
            return localPlayerIndex;
        var seat = GetPlayerAtIndex(localPlayerIndex);
        var partner = playerList.FindIndex(other => other != seat && other.IsSameTeamAs(seat));
        return partner >= 0 ? partner : GetTeammateLocalPlayerIndexLegacy(localPlayerIndex);
    }

    /// <summary>The place opposite.</summary>
    public static int GetTeammateLocalPlayerIndexLegacy(int localPlayerIndex) => localPlayerIndex is >= 0 and < 4 ? (localPlayerIndex + 2) % 4 : localPlayerIndex;

    /// <summary>A team starts with twice the money of a single seat.</summary>
    void GiveTeamsTheirMoney()
    {
        if (!is2Versus2Mode)
            return;
        foreach (var seat in playerList)
            seat.ApplyTwoVsTwoTeamStartingFirstMoney();
        // Each seat now holds the whole purse, as in the figures of the server.
        FinalizeTwoVsTwoTeamWalletsAfterInit(usedAuthoritativeInit: true);
    }
}
