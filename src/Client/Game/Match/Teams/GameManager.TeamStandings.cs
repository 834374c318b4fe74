namespace Brelta.Client;

// Which of two teams has won.
public partial class GameManager
{
    static int Resolve2Vs2OutcomeRank(GameOverResultRowDto row, Player seat, int? winnerSide)
    {
        if (winnerSide is not { } winner)
            return row.rank is { } rank ? Math.Clamp(rank, 1, 2) : 2;
        var side = row.teamSide is { } told ? TwoVsTwoTeamSides.Normalize(told) : SideOf(seat);
        return side == TwoVsTwoTeamSides.NormalizeWinnerSideIndex(winner) ? 1 : 2;
    }

    /// <summary>Null while both teams can still pay, or neither can.</summary>
    public static int? TryResolve2Vs2WinningTeamFromBrokeSeats(IEnumerable<Player> seats)
    {
        var teams = seats.ToLookup(SideOf, seat => seat.isBroke);
        if (!teams.Contains(TwoVsTwoTeamSides.Blue) || !teams.Contains(TwoVsTwoTeamSides.Red))
            return null;
        var blueIsOut = teams[TwoVsTwoTeamSides.Blue].All(isBroke => isBroke);
        var redIsOut = teams[TwoVsTwoTeamSides.Red].All(isBroke => isBroke);
        return blueIsOut == redIsOut ? null
            : redIsOut ? TwoVsTwoTeamSides.Blue
            : TwoVsTwoTeamSides.Red;
    }

    /// <summary>Asked of the bankruptcies first, then of the server's places and its result, then of whoever can still pay.</summary>
    public int? Resolve2Vs2WinningTeamSide(IReadOnlyDictionary<Player, int> serverRanks, GameOverResult? result = null)
    {
        if (TryResolve2Vs2WinningTeamFromBrokeSeats(ActivePlayers) is { } solvent)
            return solvent;
        if (serverRanks.FirstOrDefault(entry => entry.Value == 1).Key is { } winner)
            return SideOf(winner);
        if (result?.winner_side_index is { } told)
            return TwoVsTwoTeamSides.NormalizeWinnerSideIndex(told);
        return ActivePlayers.FirstOrDefault(seat => !seat.isBroke) is { } alive ? SideOf(alive) : null;
    }

    /// <summary>The standings with both winners in front, although one of them may have dropped out early.</summary>
    public static List<Player> OrderPlayersFor2Vs2GameOverPanel(IEnumerable<Player> ranked, int? winningSide) => [.. ranked.OrderBy(seat => SideOf(seat) != winningSide)];

    /// <param name="fallbackRank">The place to go by when nothing else tells.</param>
    public bool DidLocalTeamWinGameOver(GameOverResult? result, int fallbackRank)
    {
        if (!is2Versus2Mode || thisPlayer is null)
            return fallbackRank == 1;
        if (TryInferLocalTeamWonFromBrokeState() is { } hasWon)
            return hasWon;
        if (result?.winner_side_index is { } winner)
            return SideOf(thisPlayer) == TwoVsTwoTeamSides.NormalizeWinnerSideIndex(winner);
        return result is { rank: 1 } || (result?.rank != 2 && fallbackRank == 1);
    }

    /// <summary>Null while the bankruptcies don't tell.</summary>
    public bool? TryInferLocalTeamWonFromBrokeState() =>
        is2Versus2Mode && thisPlayer is not null && TryResolve2Vs2WinningTeamFromBrokeSeats(ActivePlayers) is { } winner ? SideOf(thisPlayer) == winner : null;
}
