namespace Brelta.Client;

// The one tournament that the server may be running.
public sealed partial class AllData
{
    TournamentClientResponse? cachedTournamentClientResponse;
    bool hasAnyTournoment;

    /// <summary>As the last fetch that succeeded has it.</summary>
    [Spare]
    public bool haveActiveTournoment() => hasAnyTournoment;

    /// <summary>The tournament as it stands now, or without an answer as it was last known; else a record that says why it can't be had.</summary>
    public async Task<TournamentClientResponse> GetTournamentForClient(bool showLoading = true)
    {
        var result = await WithLoading(LoadingSource.Daily, showLoading, handler.GetTournamentForClient);
        if (result is not { Success: true, Data: { } tournament })
        {
            if (result.Data is null && cachedTournamentClientResponse is { } known)
                return known;
            cachedTournamentClientResponse = null;
            return new() { error = result.Data?.error ?? "Failed to fetch tournament status" };
        }

        cachedTournamentClientResponse = tournament;
        hasAnyTournoment = tournament.has_any_tournament;
        foreach (var row in tournament.leaderboard?.top_players ?? [])
            row.metadata.levelUpThreshold = Loader.GetLevelupThreshold(row.metadata.level);
        return tournament;
    }

    /// <summary>False until the server has told whether there is one.</summary>
    public bool IsTournamentKnown => cachedTournamentClientResponse is not null;

    public async Task<JoinTournamentResponse> JoinTournament(string tournamentId, bool showLoading = true)
    {
        var result = await WithLoading(LoadingSource.Daily, showLoading, () => handler.JoinTournament(tournamentId));
        if (result.Success)
            cachedTournamentClientResponse?.in_tournament = true;
        return Accepted(result) ?? new() { error = result.Data?.error ?? "join_failed" };
    }

    public bool ShouldShowTournamentOnHome() => hasAnyTournoment && cachedTournamentClientResponse is { } tournament
        && !(tournament.in_tournament && IsAfterUnix(tournament.show_days_timestamp));

    void ForgetTournament() => (cachedTournamentClientResponse, hasAnyTournoment) = (null, false);
}
