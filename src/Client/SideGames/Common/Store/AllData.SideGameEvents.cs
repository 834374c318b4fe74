/*
 * Fetches the lists of the four side games and passes them to each game's own Apply method. A full
 * refresh tries the bundle call first and falls back to one call for each game, while the
 * GetActive methods refresh a single game and return what is cached. Both ways meet in
 * ApplyThoseListed, where null means that no list came and leaves that game untouched. A flag
 * remembers that a full refresh succeeded, so callers that don't force a fetch can skip it.
 */
namespace Brelta.Client;

// The events of the four side games, as the server last listed them. A fetch that fails leaves them as they are.
public sealed partial class AllData
{
    const double SideGamesRetrySeconds = 0.4;

    bool minigamesHomeBundleHydrated;

    /// <summary>A time below 1 is none, and never comes.</summary>
    public static bool IsAfterUnix(long unixSeconds) => unixSeconds > 0 && Host.Current.Clock.Now.ToUnixTimeSeconds() >= unixSeconds;

    /// <summary>
    /// Makes the next refresh go to the server even when it is called with forceFetch false.
    /// </summary>
    public void InvalidateMinigamesHomeBundleHydration() => minigamesHomeBundleHydrated = false;

    /// <summary>Fetches all four games, and tries once more when none of them came.</summary>
    public async Task RefreshAllActiveMinigamesAsync(bool showLoading = false, bool forceFetch = true)
    {
        // Without forceFetch, a refresh that succeeded earlier is enough and nothing is sent. When
        // both tries fail, the flag keeps its value.
        if ((forceFetch || !minigamesHomeBundleHydrated) && await WithLoading(LoadingSource.Daily, showLoading, TryTwice))
            minigamesHomeBundleHydrated = true;

        async Task<bool> TryTwice()
        {
            if (await TryRefreshAllActiveMinigamesOnceAsync())
                return true;
            await RealTime.Delay(SideGamesRetrySeconds);
            return await TryRefreshAllActiveMinigamesOnceAsync();
        }
    }

    /// <summary>One call where the server knows it, else one for each game. True when any game was refreshed.</summary>
    public async Task<bool> TryRefreshAllActiveMinigamesOnceAsync()
    {
        // The bundle counts only when the puzzle, challenge and building lists are all there. An
        // empty list is enough, but a null one sends all four games to the single calls below.
        if (Accepted(await handler.GetPlayerActiveMinigamesBundle()) is { puzzle_minigames: not null, challenge_minigames: not null, building_minigames: not null } all)
        {
            ApplyThoseListed(all.puzzle_minigames, all.challenge_minigames, all.building_minigames, all.irantourism_minigames);
            // The tourism list may be missing from a bundle that is otherwise complete, so it is
            // asked for separately. The result is true however that call ends, since the other
            // three have been applied.
            if (all.irantourism_minigames is null)
                await GetActiveIranTourismMinigames(showLoading: false);
            return true;
        }

        // The four calls run one after the other, and a failed one yields null. A single list that
        // arrives is enough for true, which also spares the second try.
        return ApplyThoseListed(
            Accepted(await handler.GetActivePuzzleMinigames())?.puzzle_minigames,
            Accepted(await handler.GetActiveChallengesMinigames())?.challenge_minigames,
            Accepted(await handler.GetActiveBuildingMinigames())?.building_minigames,
            Accepted(await handler.GetActiveIranTourismMinigames())?.irantourism_minigames);
    }

    public async Task<List<PuzzleMinigameData>> GetActivePuzzleMinigames(bool showLoading = true)
    {
        // Only this game's list is named; the others stay null and are left as they are. After a
        // failed call the line below returns the list from before, or an empty one.
        ApplyThoseListed(puzzles: Accepted(await WithLoading(LoadingSource.Daily, showLoading, handler.GetActivePuzzleMinigames))?.puzzle_minigames);
        return cachedPuzzleMinigames ?? [];
    }

    public async Task<List<ChallengesMinigameData>> GetActiveChallengesMinigames(bool showLoading = true)
    {
        ApplyThoseListed(challenges: Accepted(await WithLoading(LoadingSource.Daily, showLoading, handler.GetActiveChallengesMinigames))?.challenge_minigames);
        return cachedChallengesMinigames ?? [];
    }

    public async Task<List<BuildingMinigameData>> GetActiveBuildingMinigames(bool showLoading = true)
    {
        ApplyThoseListed(buildings: Accepted(await WithLoading(LoadingSource.Daily, showLoading, handler.GetActiveBuildingMinigames))?.building_minigames);
        return cachedBuildingMinigames ?? [];
    }

    /// <summary>Null while they were never received.</summary>
    public async Task<List<IranTourismMinigameData>?> GetActiveIranTourismMinigames(bool showLoading = true)
    {
        ApplyThoseListed(tours: Accepted(await WithLoading(LoadingSource.Daily, showLoading, handler.GetActiveIranTourismMinigames))?.irantourism_minigames);
        return cachedIranTourismMinigames;
    }

    /// <summary>
    /// Turns a failed result into null even if it carries data, so a refused reply is never applied
    /// as a list.
    /// </summary>
    static T? Accepted<T>(ServerResult<T> result) where T : RpcResponseBase => result.Success ? result.Data : null;

    bool ApplyThoseListed(
        List<PuzzleMinigameData>? puzzles = null, List<ChallengesMinigameData>? challenges = null,
        List<BuildingMinigameData>? buildings = null, List<IranTourismMinigameData>? tours = null)
    {
        // An empty list is applied like any other, since it says that there are no events now.
        // Only null is passed over.
        if (puzzles is not null)
            ApplyPuzzleMinigamesPayload(puzzles);
        if (challenges is not null)
            ApplyChallengesMinigamesPayload(challenges);
        if (buildings is not null)
            ApplyBuildingMinigamesPayload(buildings);
        if (tours is not null)
            ApplyIranTourismMinigamesPayload(tours);
        return puzzles is not null || challenges is not null || buildings is not null || tours is not null;
    }

    /// <summary>An event is offered to whoever has not joined it; for the others it stays until its days are over.</summary>
    static bool ShouldShowOnHome(MinigameData? row) => row is not null && !(row.has_entered && row.IsGone);

    public static bool ShouldShowPuzzleOnHome(PuzzleMinigameData? row) => ShouldShowOnHome(row);

    public static bool ShouldShowChallengesOnHome(ChallengesMinigameData? row) => ShouldShowOnHome(row);

    public static bool ShouldShowBuildingOnHome(BuildingMinigameData? row) => ShouldShowOnHome(row);

    void ForgetSideGames()
    {
        // Clears the flag as well, or a refresh without forceFetch would take the emptied lists
        // for loaded ones.
        InvalidateMinigamesHomeBundleHydration();
        // Empty lists rather than nulls, because ApplyThoseListed skips a null and the old events
        // would stay.
        ApplyThoseListed([], [], [], []);
        ForgetTournament();
    }
}
