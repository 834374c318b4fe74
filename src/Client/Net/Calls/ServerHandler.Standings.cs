/*
 * Fetches profiles, leaderboards and the tournament, and sends leaderboard claims and tournament
 * joins. The snapshot, profile and tournament calls use Judge, so a refused record reaches the
 * caller, and they complete the record they have read before returning it. The plain leaderboards
 * share FetchLeaderboardByRpc and return text that is still to be read. ClaimLeaderboardReward
 * returns a bare record and states its failures as error codes.
 */
namespace Brelta.Client;

// How far players have come: on their profile, on the leaderboards and in the tournament.
public partial class ServerHandler
{
    public Task<ServerResult<ActivePlayerMinigameSnapshotResponse>> GetActivePlayerMinigameSnapshot(string? userId) =>
        Judge("[MinigameSnapshot] GetActivePlayerMinigameSnapshot failed: ", async () =>
        {
            // The raw text is kept because the title step below needs it beside the record read
            // from it.
            var reply = Answered(await Send("get_active_player_minigame_snapshot", new { user_id = userId }));
            var snapshot = Wire.Read<ActivePlayerMinigameSnapshotResponse>(reply);
            SnapshotTitles.ApplyStandaloneSnapshotTitlesFromRaw(snapshot, reply);
            return snapshot;
        });

    public Task<ServerResult<GetProfilePopupDataResponse>> GetProfilePopupData(string? userId) =>
        Judge("[ProfilePopup] GetProfilePopupData failed: ", async () =>
        {
            // Without a user id no call is made, and null runs through the reading and the title
            // step instead. The snapshot call above differs: it sends even a null id.
            var reply = string.IsNullOrEmpty(userId) ? null : await Send("get_profile_popup_data", new { userId });
            var profile = Wire.Read<GetProfilePopupDataResponse>(reply);
            SnapshotTitles.ApplyMinigameSnapshotTitlesFromRaw(profile, reply);
            return profile;
        });

    public Task<ServerResult<string>> FetchLeaderboard(int limit = 20) => FetchLeaderboardByRpc("custom_leaderboard_get_top", limit, "global");

    public Task<ServerResult<string>> FetchWeeklyLeaderboard(int limit = 20) => FetchLeaderboardByRpc("get_weekly_leaderboard", limit, "weekly");

    public Task<ServerResult<string>> FetchMonthlyLeaderboard(int limit = 20) => FetchLeaderboardByRpc("get_monthly_leaderboard", limit, "monthly");

    public Task<ServerResult<string>> FetchClansLeaderboard(int limit = 20) => FetchLeaderboardByRpc("get_clans_leaderboard", limit, "clans");

    public Task<ServerResult<string>> FetchClansOverallLeaderboard(int limit = 10) =>
        FetchLeaderboardByRpc("get_clans_overall_leaderboard", limit, "clans overall");

    /// <summary>
    /// The label goes into the warning alone; the server gets the name of the call and the limit.
    /// </summary>
    Task<ServerResult<string>> FetchLeaderboardByRpc(string rpcId, int limit, string leaderboardLabel) =>
        Raw(rpcId, new { limit }, $"{FailedTo}fetch {leaderboardLabel} leaderboard :");

    /// <param name="type">"weekly", "monthly", "clans_monthly" or "clans_overall".</param>
    public Task<ServerResult<LeaderboardInfoResponse>> GetLeaderboardInfo(string type) => Attempt(FailedTo + "get leaderboard info :", async () =>
        await AskOrNull<LeaderboardInfoResponse>("get_leaderboard_info", new { type }) is { success: true } info ? info : null);

    public Task<ClaimLeaderboardRewardResponse> ClaimLeaderboardReward(string? historyKey, string? historyCollection) =>
        Guard<ClaimLeaderboardRewardResponse>("claim_leaderboard_reward failed: ", async () =>
        {
            // A blank key is refused here, before anything is sent.
            if (string.IsNullOrWhiteSpace(historyKey))
                return new() { error = "invalid_history_key" };
            // The key is trimmed, so " k1 " goes out as "k1". The collection is added as given and
            // is left out when null or empty.
            var payload = new Dictionary<string, string> { ["history_key"] = historyKey.Trim() };
            if (!string.IsNullOrEmpty(historyCollection))
                payload["history_collection"] = historyCollection;
            // An empty reply counts as none and ends in "null_response". A reply that reads as
            // null gives "parse_failed", but so does an exception, so that code does not prove
            // that a reply arrived.
            if (await Send("claim_leaderboard_reward", payload) is { Length: > 0 } reply)
                return Wire.Read<ClaimLeaderboardRewardResponse>(reply) ?? new() { error = "parse_failed" };
            Warn("claim_leaderboard_reward RPC returned null or empty");
            return new() { error = "null_response" };
        }, new ClaimLeaderboardRewardResponse { error = "parse_failed" });

    public Task<ServerResult<TournamentClientResponse>> GetTournamentForClient() =>
        Judge("[Tournament] GetTournamentForClient failed: ", withTrace: true, ask: async () =>
        {
            var tournament = await AskOrNull<TournamentClientResponse>("get_tournament_for_client");
            // Has to run before Judge gets the record, and it also runs on a refused one. The rows
            // are changed in place, and a missing response, leaderboard or list ends it quietly.
            NormalizeTournamentLeaderboardMetadata(tournament);
            return tournament;
        });

    static void NormalizeTournamentLeaderboardMetadata(TournamentClientResponse? response) =>
        response?.leaderboard?.top_players?.ForEach(row => row.CopyNamesIntoRecord());

    /// <summary>
    /// "join_failed" marks an exception; a refusal by the server keeps the record and the error
    /// that it sent.
    /// </summary>
    public Task<ServerResult<JoinTournamentResponse>> JoinTournament(string tournamentId) => Judge(
        "[Tournament] JoinTournament failed: ",
        () => AskOrNull<JoinTournamentResponse>("add_player_to_tournament", new { tournamentId }),
        new JoinTournamentResponse { error = "join_failed" },
        withTrace: true);
}
