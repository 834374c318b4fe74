/*
 * Drives the leaderboard popup on simulated devices against a test server: ranks, switching
 * between boards, rewards at the week's end, failed loads and the clan boards. A test first fills
 * the world with rivals or clans, then opens the popup through Boards and moves between boards
 * with Choose, both of which play enough time for a load to finish. World.Script replaces a server
 * call until World.Unscript, so a test that expects a retry to succeed has to lift the script
 * before it answers the retry prompt.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Profile;

public sealed class LeaderboardPopupTests : ProfileFixture
{
    /// <summary>
    /// The index counts the labels inside the segments. The default of two seconds leaves time for
    /// the board to load; a shorter time suits checks on something that shows right after the
    /// press.
    /// </summary>
    static void Choose(Device game, Segments choice, int index, double seconds = 2)
    {
        game.Press(choice.FindAll<TextPrefab>().ElementAt(index));
        game.Play(seconds);
    }

    static LeaderboardPopup Boards(Device game)
    {
        var popup = game.Open<LeaderboardPopup>();
        game.Play(1);
        return popup;
    }

    /// <summary>
    /// Cups fall by ten per rank: 25 rivals hold 990, 980 and so on down to 750.
    /// </summary>
    void Rivals(int count)
    {
        for (var rank = 1; rank <= count; rank++)
            World.NewAccount(rival => rival.Player.cup = 1000 - 10 * rank);
    }

    /// <summary>
    /// 845 cups lie between the 15th rival's 850 and the 16th's 840, hence rank 16 on the board.
    /// Five cups come after all 25 rivals, hence 26 and a pinned row. Zero cups give no rank, yet
    /// the row is still pinned.
    /// </summary>
    [Theory]
    [InlineData(845, "16", false)]
    [InlineData(5, "26", true)]
    [InlineData(0, "-", true)]
    public void TheOwnRowIsScrolledToOrPinnedAndOthersOpenAMaskedProfile(int cups, string rank, bool isPinned)
    {
        Rivals(25);
        var game = World.AtHome(me => me.Player.cup = cups);
        var ranking = Boards(game).ranking;
        // Single also proves that the own row isn't shown twice, once in the list and once pinned.
        var own = Assert.Single(ranking.FindAll<LeaderboardUser>(), row => row.IsOwn);
        // The rank may be written in the digits of the game's language, so it is converted before
        // the comparison.
        Assert.Equal(rank, LocalizationManager.ToWesternDigits(own.rankText.GetText()));
        Assert.Equal(isPinned, own.Parent == ranking.myLeaderboardPlace);
        Assert.Equal(17, ranking.contentHolder.Children.Count);
        Tap(game, own);
        Assert.Null(game.Find<ProfilePopup>());

        Tap(game, ranking.topPlaces.Children[1]);
        var profile = Arrived<OthersProfilePopup>(game);
        Assert.True(Reads(profile, "******") && !profile.idHolder.copyInviteCodeButton.Active && !profile.friendRequest.Active && profile.globalRankBadge.Parent!.ActiveInTree);
    }

    [Fact]
    public void WildSwitchingFetchesEachBoardOnceAndDoublesNoRow()
    {
        World.Settings.HasMadeUpPlayers = true;
        var game = Player();
        var popup = Boards(game);
        game.Line.Delay = 0.1;
        // A turn plays only 0.15 seconds against a line delay of 0.1, so presses follow closely on
        // the loads they start.
        for (var turn = 0; turn < 60; turn++)
        {
            // About one turn in three presses a main tab, the others whichever scopes are active.
            // Player scopes have three choices, the other two groups have two.
            var choice = World.Random.Next(3) == 0 ? popup.mainTabs : popup.playerScopes.Active ? popup.playerScopes : popup.clanScopes;
            game.Press(choice.FindAll<TextPrefab>().ElementAt(World.Random.Next(choice == popup.playerScopes ? 3 : 2)).ScreenRect.Center);
            game.Play(0.15);
        }
        game.Play(2);
        // The random walk can end on any board, so these presses lead to the weekly one by a fixed
        // route, coming from another scope.
        Choose(game, popup.mainTabs, 0);
        Choose(game, popup.playerScopes, 2);
        Choose(game, popup.playerScopes, 1);
        Assert.Equal(17, popup.ranking.contentHolder.Children.Count);
        Assert.Matches(@"^6:\d\d:\d\d:\d\d$", popup.season.timerText.GetText());
        Assert.Equal(RewardItem.Coin, popup.season.prizes[0].panel.Kind);
        // The weekly board was chosen at least once just now, and probably often before; a single
        // request shows that later visits reuse the first answer.
        Assert.Single(game.Line.Sent("get_weekly_leaderboard"));

        Choose(game, popup.mainTabs, 1);
        Choose(game, popup.clanScopes, 0);
        Assert.Equal(7, popup.ranking.contentHolder.Children.Count);
        Assert.False(popup.season.Active);
        Assert.False(popup.Find<TrophyHolder>()!.ActiveInTree);
        Assert.True(popup.joinClanButton.ActiveInTree);
        Tap(game, popup.ranking.topPlaces.Children[0]);
        Arrived<GroupProfilePopup_NonMemberView>(game);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AMatchPutsItsWinnerOnAllFiveBoardsAndTheWeeksEndBringsAPrizeAndAMedal()
    {
        var games = OnlineMatch.People(World, 4);
        var match = new OnlineMatch(GameMode.Online4Player, games);
        // Without clans of their own the players could not appear on the two clan boards.
        foreach (var player in games)
            FoundClan(player.UserId);
        match.PlayToTheEnd();
        match.GoHome();
        var game = games.Single(player => player.Account.Player.globalRank == 1).StartAgain().PlayUntilHome();
        var popup = Boards(game);
        // Three player scopes, then the clan tab as it opens, then its second scope: five boards
        // in all.
        foreach (var (choice, index) in new[] { (popup.playerScopes, 0), (popup.playerScopes, 1), (popup.playerScopes, 2), (popup.mainTabs, 1), (popup.clanScopes, 1) })
        {
            Choose(game, choice, index);
            Assert.True(((Card)popup.ranking.topPlaces.Children[1]).Selected);
        }

        Array.ForEach([.. World.Devices], device => device.Close());
        // The clock jumps while the server is down, so the end of the week is dealt with only once
        // it runs again. The devices are closed first and the game is started anew afterwards.
        World.StopServer();
        World.Jump(TimeSpan.FromDays(7));
        World.StartServer();
        game = game.StartAgain().PlayUntilHome();
        Assert.Single(game.Wait(() => game.Get<AllData>().GetNotifications()).leaderboardRewards);
        // The winner's week earns one medal in the first slot and none in the other five.
        Assert.Equal([1, 0, 0, 0, 0, 0], game.Open<ThisPlayerProfilePopup>().honours.profileMedalSlots.Select(slot => slot.countText.Value));
    }

    [Fact]
    public void ACallWithoutAReplyOffersARetryAndAnUnreadableReplyIsAnEmptyBoard()
    {
        Rivals(5);
        var game = World.AtHome();
        // This call fails outright, which leads to a retry prompt. The unreadable weekly reply
        // further down counts as an answer without rows and shows the empty text instead.
        World.Script("custom_leaderboard_get_top", _ => throw ApiError.Internal());
        var popup = Boards(game);
        World.Unscript("custom_leaderboard_get_top");
        Answer(game, "home.retry");
        game.Play(2);
        Assert.Equal(2, popup.ranking.contentHolder.Children.Count);

        World.Script("get_weekly_leaderboard", _ => "rubbish");
        Choose(game, popup.playerScopes, 1);
        Assert.True(Shows(game, "leaderboard.empty") && !ShowsHomeError);
        // This player is below the level for clans, so the press brings a hint and the first tab
        // stays selected.
        Choose(game, popup.mainTabs, 1, seconds: 0.3);
        Assert.True(Shows(game, "level.reach_to_enter", ClanRules.FromLevel) && popup.mainTabs.Selected == 0);
    }

    /// <summary>
    /// Both replies are readable as a whole but break on a row: one is null, the other names the
    /// same metadata key twice. Unlike plain rubbish they end in a retry prompt.
    /// </summary>
    [Theory]
    [InlineData("[null]")]
    [InlineData("""[{ "group_id": "owls", "metadata": { "clan_trophies_gold": 1, "clan_trophies_gold": 2 } }]""")]
    public void ABoardThatTripsOverOddDataOffersARetry(string clans)
    {
        var game = Player();
        FoundClan(game.UserId);
        // The clan was founded on the server, so the game has to fetch its player again to learn
        // of it.
        game.Wait(() => game.Get<AllData>().GetThisPlayerData(forceFetch: true));
        var popup = Boards(game);
        World.Script("get_clans_overall_leaderboard", _ => $$"""{ "top_clans": {{clans}} }""");
        Choose(game, popup.mainTabs, 1);
        World.Unscript("get_clans_overall_leaderboard");
        Answer(game, "home.retry");
        game.Play(2);
        Assert.False(ShowsHomeError);
        // One request failed and one came from the retry.
        Assert.Equal(2, game.Line.Sent("get_clans_overall_leaderboard").Count);
    }

    [Fact]
    public void TheOwnClanShowsItsMedalsAlsoInTheRowBelowTheBoard()
    {
        var game = Veteran();
        World.Do(server =>
        {
            var clans = server.Get<Clans>();
            clans.Found(server.Accounts[game.UserId], new Clan { name = "Owls", gold = 2 });
            // Twenty clans with 100 cups each push the own clan, with a single cup, to place 21,
            // so its row is pinned below the board.
            for (var rank = 1; rank <= 20; rank++)
            {
                var leader = server.Accounts.Create();
                clans.Found(leader, new Clan { name = $"Bears {rank}" });
                server.Get<ClanCups>().Add(leader.Id, 100);
            }
            server.Get<ClanCups>().Add(game.UserId, 1);
        });
        var popup = Boards(game.AtHome());
        Choose(game, popup.mainTabs, 1);
        Choose(game, popup.clanScopes, 1);
        var own = popup.ranking.myLeaderboardPlace.Find<ClanLeaderboardRow>()!;
        Assert.Equal([2, 0, 0], own.FindAll<TrophyHolder>().Select(medal => medal.Find<Counter>()!.Value));
    }

    [Fact]
    public void WhoGetsIntoAClanMeanwhileIsNoLongerOfferedOne()
    {
        var game = Player();
        var popup = Boards(game);
        Choose(game, popup.mainTabs, 1);
        Assert.True(popup.joinClanButton.ActiveInTree);
        FoundClan(game.UserId);
        // The popup stays open meanwhile; fetching the group again has to be enough to take the
        // join button away.
        game.Wait(() => game.Get<AllData>().GetUserGroup(forceFetch: true));
        Assert.False(popup.joinClanButton.ActiveInTree);
    }
}
