/*
 * Leads from the home screen to the popup that fits the tournament's state. OpenByState fetches
 * the record, stops with a message if there is nothing to open, and otherwise lets StateAt choose
 * between waiting, joining, finished and ranking.
 */
namespace Brelta.Client;

/// <summary>The way to the tournament's screens.</summary>
public static class TournamentEntry
{
    public const string Title = "tournament.title", Logo = "trophy";
    const string Problem = "home.problem_getting_tournament_info";

    public static Color Color => Look.DarkRed;

    /// <summary>What the tournament's button on the home screen does.</summary>
    public static Task OpenByState() => EventEntry.Guard("tournament", Problem, async () =>
    {
        var tournament = await ServiceLocator.Get<AllData>().GetTournamentForClient();
        if (tournament is not { success: true, has_any_tournament: true })
        {
            // A successful reply without a tournament is no failure, so it gets its own message.
            Toast.Error(tournament.success ? "home.no_tournament_active_right_now" : Problem);
            return;
        }

        await (tournament.StateAt(PuzzlePopupUtils.UnixNow) switch
        {
            EventState.Waiting => EventEntry.Open(typeof(TournamentNotStartedPopup), tournament),
            EventState.Open => EventEntry.Open(typeof(TournamentJoinPopup), tournament),
            EventState.Over => EventEntry.Open(typeof(TournamentFinishedPopup), tournament),
            _ => OpenRanking(tournament, isHistory: false),
        });
    });

    /// <summary>
    /// The popup is opened first and filled afterwards; with no home screen, or no popup from it,
    /// nothing is shown.
    /// </summary>
    public static async Task OpenRanking(TournamentClientResponse tournament, bool isHistory)
    {
        if (EventEntry.Home is { } home)
            (await home.OpenPopup<TournamentLeaderboardPopup>())?.SetFromJoinPopup(tournament, isHistory);
    }
}
