using System.Text.Json;

namespace Brelta.Client;

// The order in which the players finished. The server's places decide where it gave any, else the order of the bankruptcies;
// money never does.
public partial class GameManager
{
    /// <summary>The winner first, then the others from the last to drop out to the first.</summary>
    public List<Player> GetPlayersRankedByBrokeOrder() => [.. ActivePlayers.Except(brokeOrder), .. brokeOrder.AsEnumerable().Reverse()];

    /// <param name="rawJson">The server's standings, if it sent any.</param>
    public List<Player> GetPlayersRankedForGameOverPanel(string? rawJson = null)
    {
        if (TryBuildPlayersFromServerStandings(rawJson) is { } told)
            return told;
        var ranked = GetPlayersRankedByBrokeOrder();
        return is2Versus2Mode
            ? OrderPlayersFor2Vs2GameOverPanel(ranked, Resolve2Vs2WinningTeamSide(lastServerGameOverRanks))
            : GameOverPanel.SortFourPlayerStandings(ranked, lastServerGameOverRanks);
    }

    static GameOverBroadcastDto? TryReadStandings(string? rawJson)
    {
        try
        {
            return string.IsNullOrEmpty(rawJson) ? null : GameOverBroadcastDto.Read(rawJson);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The seats that the server names, in its order, and behind them those that it leaves out. Null when it names nobody.</summary>
    public List<Player>? TryBuildPlayersFromServerStandings(string? rawJson)
    {
        List<Player> told =
        [
            .. (TryReadStandings(rawJson)?.Rows ?? [])
                .OrderBy(row => GameOverPanel.NormalizeFourPlayerRank(row.rank ?? int.MaxValue))
                .ThenBy(row => row.UserId, StringComparer.Ordinal)
                .Select(row => FindPlayerByUserId(row.UserId))
                .OfType<Player>(),
        ];
        if (told.Count == 0)
            return null;
        told.AddRange(GetPlayersRankedByBrokeOrder().Except(told));
        return is2Versus2Mode ? told : GameOverPanel.SortFourPlayerStandings(told, BuildServerRankMapFromGameOverJson(rawJson));
    }

    /// <summary>The places that the server gave. Two against two, 1 for the winning team and 2 for the other.</summary>
    public Dictionary<Player, int> BuildServerRankMapFromGameOverJson(string? rawJson)
    {
        var ranks = new Dictionary<Player, int>();
        if (TryReadStandings(rawJson) is not { } standings)
            return ranks;
        foreach (var row in standings.Rows)
        {
            if (FindPlayerByUserId(row.UserId) is not { } seat)
                continue;
            if (is2Versus2Mode)
                ranks[seat] = Resolve2Vs2OutcomeRank(row, seat, standings.WinnerSide);
            else if (row.rank is { } rank)
                ranks[seat] = GameOverPanel.NormalizeFourPlayerRank(rank);
        }

        return ranks;
    }
}
