/*
 * Plays the tournament screens against a test server, from the join popup to the results after the
 * deadline. AddRivals enters other players through server calls, while Join goes through the
 * popups as the player does. world.Play lets seconds pass for animations and answers, and
 * world.Jump skips the days to the end. Two tests need no running tournament: one hands a ready
 * response to the leaderboard, the other asks for the wording of a refusal.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.SideGames;

public sealed class TournamentScreenTests : EventFixture
{
    TournamentLeaderboardPopup Join()
    {
        game.Press(Enter<TournamentJoinPopup>(home => home.tournomentButton).joinButton);
        return Shown<TournamentLeaderboardPopup>();
    }

    /// <summary>
    /// Each rival joins and then wins once, which puts them above a player who joins without a win:
    /// 17 rivals make the player's rank 18.
    /// </summary>
    void AddRivals(int count)
    {
        for (var rival = 0; rival < count; rival++)
        {
            var client = world.NewClient(me => (me.Player.level, me.Player.gem) = (30, 10));
            client.Call("add_player_to_tournament", new { tournamentId = (string)client.Call("get_tournament_for_client")["tournament_id"]! });
            Win(client.UserId);
        }
    }

    /// <summary>
    /// Rank 2 is in view at once, rank 18 needs the list scrolled to it, and rank 23 is shown in
    /// the pinned row myLeaderboardPlace with the list left at its start.
    /// </summary>
    [Theory]
    [InlineData(1, false, false)]
    [InlineData(17, true, false)]
    [InlineData(22, false, true)]
    public void ThePlayerFindsTheirOwnRow(int ahead, bool isScrolled, bool isPinned)
    {
        AddRivals(ahead);
        var ranking = Join();
        world.Play(2);
        // Single fails if the player's row is active both in the list and in the pinned place.
        var own = ranking.FindAll<LeaderboardUser>().Single(row => row is { IsOwn: true, ActiveInTree: true });
        Assert.Equal(LocalizationManager.FormatNumber(ahead + 1), own.rankText.GetText());
        Assert.Equal(isScrolled, ranking.scrollRect.Position > 0);
        Assert.Equal(isPinned, own == ranking.myLeaderboardPlace);
        Assert.Equal(20, Data.thisPlayer!.gem);
    }

    [Fact]
    public void TheLiveRankingClosesAtTheDeadlineAndTheResultsTellTheWinners()
    {
        AddRivals(4);
        var live = Join();
        Assert.All(live.topPlaces, place => Assert.Null(place.Caption));
        game.Press(live.prizeButtons[1].button);
        world.Play(0.5);
        Assert.Equal([false, true, false], live.prizeButtons.Select(prize => prize.panel.Active));
        // The prize panel closes by itself: it is up 0.5 seconds after the press and gone after
        // 1.5.
        world.Play(1);
        Assert.False(live.prizeButtons[1].panel.Active);

        world.Jump(TimeSpan.FromDays(3));
        world.Play(3);
        Assert.True(live.IsDestroyed);
        game.Press(Enter<TournamentFinishedPopup>(home => home.tournomentButton).showResultsButton);
        var results = Shown<TournamentLeaderboardPopup>();
        Assert.All(results.topPlaces, place => Assert.True(place.Caption is not null && place.RewardButton.Active));
        // Four rivals and the player make five entrants; three fill topPlaces, so two rows are
        // left in the list.
        Assert.Equal([true, true], results.contentHolder.FindAll<LeaderboardUser>().Select(row => row.LotteryRewardButton.Active));
    }

    [Fact]
    public void WhoSignsUpAfterTheEndIsLedToTheResults()
    {
        var popup = Enter<TournamentJoinPopup>(home => home.tournomentButton);
        world.Jump(TimeSpan.FromDays(3));
        world.Play(1);
        game.Press(popup.joinButton);
        world.Play(0.3);
        Assert.Contains(LocalizationManager.Get("tournament.tournament_deadline_has_passed"), Toasts);
        Shown<TournamentFinishedPopup>();
        Assert.True(popup.IsDestroyed);
    }

    [Fact]
    public void APrizesOwnPictureReachesTheRowsOfThoseWhoWinIt()
    {
        static TournamentLeaderboardReward Prize(string picture) => new() { description = "A prize", image_url = $"{World.Address}web/{picture}.png" };
        var ranking = game.Open<TournamentLeaderboardPopup>();
        ranking.SetFromJoinPopup(new TournamentClientResponse
        {
            first_player_has_reward = true,
            second_player_has_reward = true,
            third_player_has_reward = true,
            certain_rewards = "A bicycle",
            rewards = new() { first = Prize("puzzle-logo"), second = Prize("none"), third = new(), lottery = Prize("tourism-logo") },
            leaderboard = new() { top_players = [new() { rank = 1, is_lottory_selected = true }, new() { rank = 2 }, new() { rank = 3 }] },
        }, isHistory: true);
        world.Play(3);

        Picture? Shown(PrizeButton prize) => prize.panel.rewardImage.Picture;
        var first = ranking.topPlaces[0];
        var second = ranking.topPlaces[1];
        // The second prize's picture yields nothing and the third prize names none, so both fall
        // back to ItemSprite. The first and the lottery prize have their own, which makes three
        // different pictures.
        Assert.All([second, ranking.topPlaces[2]], place => Assert.Equal(TournomantReward.ItemSprite, Shown(place.RewardButton)));
        Assert.Equal(3, new[] { Shown(first.RewardButton), Shown(first.LotteryRewardButton), Shown(second.RewardButton) }.Distinct().Count());
    }

    /// <summary>
    /// The first text speaks of both joining and ending, and having joined counts first. A text
    /// that matches nothing gets the general message.
    /// </summary>
    [Theory]
    [InlineData("Already joined, and it has ended", "tournament.ve_already_signed_up_this")]
    [InlineData("Event has ended", "tournament.tournament_deadline_has_passed")]
    [InlineData("Event has not started", "tournament.tournament_hasn_t_started_yet")]
    [InlineData("Insufficient gems", "error.not_enough_gems")]
    [InlineData("", "tournament.couldn_t_join_tournament")]
    public void ARefusalIsToldInTheGamesWords(string error, string key) => Assert.Equal(LocalizationManager.Get(key), TournamentJoinPopup.GetTournamentJoinErrorMessage(error));
}
