/*
 * Shows the puzzle and tournament side games while they can be joined, are played, and are over.
 * AtHome sets the day and the account, and InPuzzle and InTournament add progress on top of it.
 * Pages then open the game by its state, so the clock and the progress decide which popup appears.
 * Pages about an ended event write their progress first and jump in time afterwards, because it
 * belongs to the running round.
 */
using Brelta.Server;

namespace Brelta.Gallery;

static class SideGamePages
{
    /// <summary>
    /// Days from the start of the world to the end of each event. The waiting pages go one day
    /// further, to 6 and 4.
    /// </summary>
    const int DaysToPuzzleEnd = 5, DaysToTournamentEnd = 3;

    [Page]
    static void PuzzleJoin(Device game) => AtHome(game).Wait(SideGame.Puzzle.OpenByState);

    [Page]
    static void PuzzleWaiting(Device game) => AtHome(game, days: DaysToPuzzleEnd + 1).Wait(SideGame.Puzzle.OpenByState);

    [Page]
    static void PuzzleFinished(Device game)
    {
        InPuzzle(game, revealed: 9, waiting: 0);
        // Jumps only after the pieces have been granted, so they count for the round that now
        // ends.
        game.World.Jump(TimeSpan.FromDays(DaysToPuzzleEnd));
        game.Wait(SideGame.Puzzle.OpenByState);
    }

    [Page]
    static void PuzzleGame(Device game)
    {
        InPuzzle(game, revealed: 20, waiting: 3, claimed: ["p20", "p40", "p60"]);
        game.Wait(SideGame.Puzzle.OpenByState);
    }

    [Page]
    static void PuzzleBegun(Device game)
    {
        InPuzzle(game, revealed: 3, waiting: 0);
        game.Wait(SideGame.Puzzle.OpenByState);
    }

    [Page]
    static void PuzzleComplete(Device game)
    {
        InPuzzle(game, revealed: 25, waiting: 0, claimed: ["p20", "p40", "p60", "p80", "p100"]);
        game.Wait(SideGame.Puzzle.OpenByState);
    }

    [Page]
    static void SideGameGrant(Device game) => AtHome(game).Open<MinigameGrantPopup>().SetPuzzlePieces(3);

    [Page]
    static void TournamentJoin(Device game) => AtHome(game).Wait(TournamentEntry.OpenByState);

    [Page]
    static void TournamentWaiting(Device game) => AtHome(game, days: DaysToTournamentEnd + 1).Wait(TournamentEntry.OpenByState);

    [Page(3)]
    static void TournamentRanking(Device game)
    {
        InTournament(game, wins: 0);
        game.Wait(TournamentEntry.OpenByState);
    }

    [Page(0.5)]
    static void TournamentPrize(Device game)
    {
        // Runs the ranking page as its first step, then presses the third prize button; changes to
        // that page show here too.
        TournamentRanking(game);
        game.Play(1);
        game.Press(game.Find<TournamentLeaderboardPopup>()!.prizeButtons[2].button);
    }

    [Page]
    static void TournamentResults(Device game)
    {
        InTournament(game, wins: 8);
        // The eight wins are booked before this jump, while the tournament still runs. Opening by
        // state afterwards brings up the finished popup.
        game.World.Jump(TimeSpan.FromDays(DaysToTournamentEnd));
        game.Wait(TournamentEntry.OpenByState);
        game.Play(1);
        game.Press(game.Find<TournamentFinishedPopup>()!.showResultsButton);
        // Gives the leaderboard time to open; looked up too early, it would still be null.
        game.Play(2);
        game.Press(game.Find<TournamentLeaderboardPopup>()!.prizeButtons[2].button);
    }

    [Page]
    static void TournamentNews(Device game) => AtHome(game).Open<TournamentNewsPopup>().SetNews(new()
    {
        message = LocalizationManager.Pick(
            "تبریک! تو «جام قهرمانان» نفر اول شدی. 5,000 سکه و 150 الماس به حسابت اضافه شد.",
            "First in the Champions' Cup, congratulations! 5,000 coins and 150 gems are in your purse.", null),
    });

    static Device AtHome(Device game, int days = 0)
    {
        game.World.Jump(TimeSpan.FromDays(days));

        // Neither runs abroad, but their English is to be looked at too.
        game.World.Server.Content.Edit("side-games", events => (events["puzzle"]!["homeOnly"], events["tournament"]!["homeOnly"]) = (false, false));
        // The clock and the side-game settings are changed before this, so the client meets both
        // from the start.
        return game.AfterFirstMatch().AtHome(me =>
        {
            me.Player.level = 12;
            me.Book("gallery", reward: new Goods { coinCount = 2400, gemCount = 60 });
        });
    }

    /// <summary>
    /// Asks for 20 revealed and 3 waiting, for example: 23 pieces are granted and the first 20
    /// taken off the waiting list, which leaves 3 to uncover.
    /// </summary>
    static void InPuzzle(Device game, int revealed, int waiting, string[]? claimed = null)
    {
        AtHome(game).World.Do(server =>
        {
            var puzzle = server.Get<Puzzle>();
            var me = server.Accounts[game.UserId];
            var progress = me.Own<PuzzleProgress>();
            progress.round = puzzle.Round.Id;
            progress.claimed = (claimed ?? []).ToDictionary(key => key, _ => true);
            puzzle.Grant(me, revealed + waiting);
            // Runs after the grant, which has to have filled the list with at least this many
            // pieces, or RemoveRange throws.
            progress.waiting.RemoveRange(0, revealed);
        });
    }

    static void InTournament(Device game, int wins)
    {
        // Set before the account joins, so that there are others to be ranked against.
        game.World.Settings.HasMadeUpPlayers = true;
        var world = AtHome(game).World;
        var data = game.Get<AllData>();
        // Joining comes before the wins are booked, so that they can count towards the tournament.
        game.Wait(async () => await data.JoinTournament((await data.GetTournamentForClient()).tournament_id!));
        var userId = game.UserId;
        // Each win is a first place under its own match name, match-0 to match-7 for eight wins.
        // With zero wins the player has joined but booked nothing.
        for (var match = 0; match < wins; match++)
            world.Do(server => server.Get<MatchRewards>().Book(server.Accounts[userId], $"match-{match}", GameMode.Online4Player, rank: 1, moneyLeft: 0));
    }
}
