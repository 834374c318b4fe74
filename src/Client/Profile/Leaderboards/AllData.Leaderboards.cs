/*
 * Fetches the pages of the player and clan leaderboards. Each public method wraps its request in a
 * function and passes it on to WithLoading, mostly through FetchPlayerPage or FetchClanPage, which
 * also have the reply read by Loader. Player pages always ask for the loading display; for clans
 * and the info the caller chooses.
 */
namespace Brelta.Client;

// The leaderboards. Nothing of them is kept here. A page is null when no reply has come, and empty when the reply can't be read.
public sealed partial class AllData
{
    public Task<Leaderboard?> GetLeaderboardPlayers() => FetchPlayerPage(() => handler.FetchLeaderboard());

    public Task<Leaderboard?> GetWeeklyLeaderboardPlayers(int limit = 20) => FetchPlayerPage(() => handler.FetchWeeklyLeaderboard(limit));

    public Task<Leaderboard?> GetMonthlyLeaderboardPlayers(int limit = 20) => FetchPlayerPage(() => handler.FetchMonthlyLeaderboard(limit));

    public Task<ClansLeaderboardResponse?> GetClansLeaderboard(int limit = 20, bool showLoading = true) => FetchClanPage(showLoading, () => handler.FetchClansLeaderboard(limit));

    public Task<ClansLeaderboardResponse?> GetClansOverallLeaderboard(int limit = 10, bool showLoading = true) =>
        FetchClanPage(showLoading, () => handler.FetchClansOverallLeaderboard(limit));

    /// <summary>
    /// Hands on Data without looking at Success, so a caller has to be ready for null.
    /// </summary>
    public async Task<LeaderboardInfoResponse?> GetLeaderboardInfo(string type, bool showLoading = true) =>
        (await WithLoading(LoadingSource.Daily, showLoading, () => handler.GetLeaderboardInfo(type))).Data;

    /// <summary>
    /// Only a successful result with data goes to the Loader; both a failure and missing data give
    /// null.
    /// </summary>
    async Task<Leaderboard?> FetchPlayerPage(Func<Task<ServerResult<string>>> call) =>
        await WithLoading(LoadingSource.Daily, showLoading: true, call) is { Success: true, Data: { } reply } ? Loader.FetchLeaderboardData(reply) : null;

    async Task<ClansLeaderboardResponse?> FetchClanPage(bool showLoading, Func<Task<ServerResult<string>>> call) =>
        await WithLoading(LoadingSource.Daily, showLoading, call) is { Success: true, Data: { } reply } ? Loader.FetchClansLeaderboardData(reply) : null;
}
