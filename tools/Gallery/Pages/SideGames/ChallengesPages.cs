/*
 * Shows the challenges side game before, during and after a round, and its banner inside a match.
 * AtHome moves the clock and prepares the account, and OnPath adds a progress record on the
 * server. Most pages then let OpenByState choose the popup from that state. InMatch takes the same
 * account into an online match to reach the banner.
 */
using Brelta.Server;

namespace Brelta.Gallery;

static class ChallengesPages
{
    [Page]
    static void ChallengesJoin(Device game) => AtHome(game).Wait(SideGame.Challenges.OpenByState);

    /// <summary>
    /// No day passes here, unlike AtHome's default of one, so the page shows the wait before the
    /// round can be joined.
    /// </summary>
    [Page]
    static void ChallengesWaiting(Device game) => AtHome(game, days: 0).Wait(SideGame.Challenges.OpenByState);

    [Page]
    static void ChallengesBegun(Device game) => OnPath(game, tile: 1, dice: 0, "metro_land", count: 0).Wait(SideGame.Challenges.OpenByState);

    [Page]
    static void ChallengesGame(Device game) => OnPath(game, tile: 49, dice: 5, "buy_city", count: 3, "p20").Wait(SideGame.Challenges.OpenByState);

    [Page]
    static void ChallengesComplete(Device game) => OnPath(game, tile: 100, dice: 0, "buy_city", count: 0, "p20", "p40", "p60", "p80").Wait(SideGame.Challenges.OpenByState);

    [Page]
    static void ChallengesLeftovers(Device game)
    {
        // With the day that AtHome has already jumped, the world is now six days on. The game is
        // then opened from its fetched row instead of by state.
        OnPath(game, tile: 75, dice: 2, "buy_city", count: 0, "p20", "p40", "p60").World.Jump(TimeSpan.FromDays(5));
        game.Wait(async () => await SideGame.Challenges.OpenGame((await SideGame.Challenges.FetchRow())!));
    }

    [Page]
    static void ChallengesResults(Device game)
    {
        ChallengesLeftovers(game);
        game.Play(1);
        // The last day passes while the popup is open, so the results have to arrive on a screen
        // already showing.
        game.World.Jump(TimeSpan.FromDays(1));
    }

    [Page(1)]
    static void ChallengesBanner(Device game) => game.Press(InMatch(game).showCurrentQuestButton);

    [Page(1.5)]
    static void ChallengesBannerCompleted(Device game)
    {
        var banner = InMatch(game);
        var report = game.Get<AllData>().ChallengesMinigameRowsForUi[0].BuildMissionReport();
        // Only this report is altered, to show a completed mission without playing for it; the
        // progress on the server stays as OnPath wrote it.
        report.mission_completed = true;
        report.dice_granted_for_mission = 3;
        banner.PresentFromReport(report, report.mission_current);
    }

    static ChallengeQuestHudBinder InMatch(Device game)
    {
        var match = new OnlineMatch(GameMode.Online4Player, OnPath(game, tile: 12, dice: 0, "pass_go", count: 3));
        // Plays to the own turn, and three seconds more, before looking for the banner.
        match.PlayUntil(() => GameManager.Instance!.thisPlayer!.dice.IsClickable);
        game.Play(3);
        return game.Find<ChallengeQuestHudBinder>()!;
    }

    static Device AtHome(Device game, int days = 1)
    {
        // The clock moves before the home screen opens, so the client first sees the side game on
        // the intended day.
        game.World.Jump(TimeSpan.FromDays(days));
        return game.AfterFirstMatch().AtHome(me =>
        {
            me.Player.level = 12;
            me.Player.gamesPlayed = OnlineMatch.GamesBefore;
            me.Book("gallery", reward: new Goods { coinCount = 2400, gemCount = 60 });
        });
    }

    static Device OnPath(Device game, int tile, int dice, string mission, int count, params string[] claimed)
    {
        var userId = AtHome(game).UserId;
        game.World.Do(server =>
        {
            var progress = server.Accounts[userId].Own<ChallengesProgress>();
            // Ties the progress to the round that is running after AtHome's jump, so the order of
            // the two matters.
            progress.round = server.Get<Challenges>().Round.Id;
            // The listed keys become entries set to true; with none given, nothing has been
            // claimed.
            progress.claimed = claimed.ToDictionary(key => key, _ => true);
            progress.tile = tile;
            progress.dice = dice;
            progress.mission = mission;
            progress.count = count;
            // Marks the mission as drawn today, by the server's clock in Tehran days, so that it
            // stands as the current one.
            progress.drawnOn = Tehran.DayOf(server.Now);
        });
        return game;
    }
}
