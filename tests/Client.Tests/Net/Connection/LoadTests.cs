/*
 * Follows the client from its start, or from a lost line, to the home screen, with a server whose
 * answers are scripted, delayed, lost or broken. The tests fix which steps may fail, how long a
 * load may last and what the player sees meanwhile: the loading screen, the error with its retry,
 * the rules or a notice of an update. Most steer the line and the clock of a simulated device and
 * then count the requests it sent. Scripts and lost answers have to be in place before the game
 * plays on, and traffic is cleared where just one reload is to be counted.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Net;

public sealed class LoadTests : ConnectionFixture
{
    /// <summary>
    /// Calls that must not have been sent when a newcomer first sees the rules, and that must be
    /// sent on the next start.
    /// </summary>
    static readonly string[] sparedToNewcomers =
        ["get_tournament_for_client", "minigames_get_player_active_state", "fetch_daily_rewards", "get_discount_packages", "get_adplay"];

    [Fact]
    public void ANewcomerComesHomeAndIsTheSamePlayerNextTime()
    {
        var game = World.NewDevice("en").Start();
        game.PlayUntil(() => game.Find<PrivacyPopup>() is not null);
        Assert.All(sparedToNewcomers, call => Assert.Empty(game.Line.Sent(call)));
        game.PlayUntilHome();
        game.Press(game.Find<PrivacyPopup>()!.closeButton!);
        var player = game.Get<AllData>().thisPlayer!;
        Assert.Equal(game.UserId, player.UserId);
        Assert.Equal(1000, player.coin);
        // The match lies between the two starts, so the second one is that of somebody who has
        // played.
        EnterMatch(game, GameMode.OfflineBot);
        game.Wait(() => game.Scenes.Load("Home"));
        game.PlayUntilHome();

        // StartAgain returns the device to go on with, so the variable is replaced. The player
        // object from the first run is kept to compare the ids.
        game = game.StartAgain().PlayUntilHome();
        Assert.Equal(player.UserId, game.Get<AllData>().thisPlayer!.UserId);
        Assert.True(LocalizationManager.IsForeign);
        Assert.Null(game.Find<PrivacyPopup>());
        Assert.All(sparedToNewcomers, call => Assert.NotEmpty(game.Line.Sent(call)));
        // Comparing the texts with an empty list, rather than counting them, makes a failure show
        // the warnings and errors themselves.
        Assert.Equal([], game.Lines.Where(line => line.Level != LogLevel.Info).Select(line => line.Text));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheRulesGreetANewcomerUntilTheyWereSeen(bool areSeen)
    {
        var game = World.NewDevice().Start();
        game.Line.Delay = 0.2;
        game.PlayUntil(() => game.Find<PrivacyPopup>() is not null, atMost: 60);
        // Closed at once, the rules count as unseen and greet the player again on the next start.
        // Left open for two seconds and closed with Back, they count as seen.
        if (!areSeen)
            game.Find<PrivacyPopup>()!.ClosePopup();
        game.Play(2);
        game.Press(Key.Back);
        Assert.Null(game.Find<PrivacyPopup>());
        game = game.StartAgain().PlayUntilHome();
        Assert.Equal(areSeen, game.Find<PrivacyPopup>() is null);
    }

    /// <param name="seconds">Until the line breaks. At first the rules haven't come.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(2, true)]
    [InlineData(2, false)]
    public void TheRulesOutlastALostLineAndNobodyElseAcceptsThem(double seconds, bool comesBack)
    {
        var game = World.NewDevice().Start();
        game.PlayUntil(() => game.Find<PrivacyPopup>() is not null, atMost: 60);
        game.Play(seconds);
        // The popup is held across the break: whoever comes back must be able to close this same
        // one, not a copy opened by the new load.
        var rules = game.Find<PrivacyPopup>()!;
        game.Line.Cut();
        game.Play(0.5);
        // Going on offline takes the rules away without the player's consent, so the next start
        // has to show them again.
        if (!comesBack)
            Press(game, "home.play_offline");
        game.Line.Mend();
        game.PlayUntil(() => !ShowsHomeError, atMost: 20);
        if (comesBack)
            game.PlayUntilHome().Press(rules.closeButton!);
        Assert.True(rules.IsDestroyed);
        game = game.StartAgain().PlayUntilHome();
        Assert.Equal(comesBack, game.Find<PrivacyPopup>() is null);
    }

    [Fact]
    public void WhoHasPlayedOnAnotherDeviceIsGreetedLikeEverybodyWhoComesBack()
    {
        // The account has five games behind it while the device itself is new. The news must open
        // for it, so the account decides and not the device.
        var game = World.NewDevice().Prepare(me => me.Player.gamesPlayed = 5).Start().PlayUntilHome();
        game.PlayUntil(() => game.Find<NewsPopup>() is not null, atMost: 3);
    }

    [Theory]
    [InlineData("get_game_config_blob", false)]
    [InlineData("GET /v2/account", false)]
    [InlineData("get_inventory_for_user", false)]
    [InlineData("GET /v2/notification", false)]
    [InlineData("GET /v2/friend", false)]
    [InlineData("get_secure_free_gift_rewards", true)]
    [InlineData("get_my_ban_status", true)]
    [InlineData("dismiss_party_invitations", true)]
    [InlineData("get_tournament_for_client", true)]
    [InlineData("fetch_daily_rewards", true)]
    [InlineData("get_discount_packages", true)]
    [InlineData("get_adplay", true)]
    public void OnlyAStepThatTheGameNeedsStopsTheStart(string failing, bool comesHome)
    {
        World.Script(failing, _ => throw ApiError.Internal());
        var game = World.NewDevice();
        // Some of the calls in the list are spared to newcomers. Without this mark, set before the
        // start, they would not be sent and their failure would prove nothing.
        Preferences.Current.Set(new StaticData().UserFirstEncounterKey, 1);
        game.Start().Play(3);
        Assert.Equal(comesHome, game.Get<ConnectionService>().fetchedOnce);
        Assert.Equal(!comesHome, ShowsHomeError);
        if (comesHome)
            return;

        // The same run must recover by a retry once the step works again, without a restart.
        World.Unscript(failing);
        PressRetry(game);
        Assert.True(game.PlayUntilHome().Get<ConnectionService>().fetchedOnce);
    }

    [Theory]
    [InlineData("update_user_ab_test", false)]
    [InlineData("get_secure_free_gift_rewards", false)]
    [InlineData("get_my_ban_status", false)]
    [InlineData("get_secure_free_gift_rewards get_my_ban_status dismiss_party_invitations get_tournament_for_client fetch_daily_rewards get_adplay", false)]
    [InlineData("update_user_ab_test", true)]
    [InlineData("get_inventory_for_user", true)]
    [InlineData("get_game_config_blob", true)]
    public void WhatMayFailMayAlsoGoUnheard(string calls, bool afterReconnect)
    {
        // The two ways into a load differ: a device at home has its line broken and mended, a
        // fresh one is started. Either way the answers are marked as lost before the game plays
        // on.
        var game = afterReconnect ? World.AtHome() : World.NewDevice().Prepare();
        Preferences.Current.Set(new StaticData().UserFirstEncounterKey, 1);
        if (afterReconnect)
        {
            game.Line.Cut();
            game.Line.Mend();
        }
        else
        {
            game.Start();
        }

        // Leaves a changed test group waiting, so that the load has a reason to send
        // update_user_ab_test.
        AnalyticsManager.Instance!.SavePendingAbIfChanged("B", null);
        Array.ForEach(calls.Split(' '), game.Line.LoseAnswerTo);
        World.Traffic.Clear();
        // Gives the game time to notice the break, as the home screen still stands from before.
        game.Play(0.3);
        // The further seconds leave room for a late time limit to strike. An unheard call must
        // neither bring the error nor cause a second login.
        game.PlayUntilHome().Play(12);
        Assert.All(calls.Split(' '), call => Assert.NotEmpty(game.Line.Sent(call)));
        Assert.Single(game.Line.Sent(LogIn));
        Assert.False(ShowsHomeError || ShowsLoading);
        Assert.True(game.Find<HomePanel>()!.onlineGameButton is { Active: true, Interactable: true });
    }

    /// <summary>Answers one part of the configuration in the server's place. It gets the number of the request, from 1 on.</summary>
    void ScriptConfiguration(string key, Func<int, object?> answer)
    {
        const string Call = "get_game_config_blob";
        var asker = World.NewClient();
        // The genuine answers are fetched before the script is set, since afterwards the same call
        // would end in the script. A request for a key outside these four would throw.
        var genuine = ((string[])["gameInfo", "Statics", "Rules", "Insults"]).ToDictionary(name => name, name => asker.Call(Call, new { key = name }).ToJsonString());
        var times = 0;
        // The count rises only for the chosen key, because && stops before answer on the others. A
        // null from answer means the genuine reply: with time == 1 ? null : "[]" the first request
        // is served truly and later ones get "[]".
        World.Script(Call, request => request.Text("key") is var asked && asked == key && answer(++times) is { } scripted ? scripted : genuine[asked]);
    }

    [Theory]
    [InlineData("[]")]
    [InlineData("{\"recentMatch\":")]
    [InlineData(null)]
    public void WhenTheConfigurationCantBeReadAfterTheLoadTheHomeScreenOpensAndASavedMatchGoesOn(string? reply)
    {
        // The load itself gets a good answer and later requests the broken one. A null reply
        // stands for a server error.
        ScriptConfiguration("gameInfo", time => time == 1 ? null : reply ?? throw ApiError.Internal());
        var game = World.AtHome();
        Assert.True(game.Find<HomePanel>()!.ActiveInTree);
        Assert.False(ShowsLoading);
        Assert.Empty(game.Errors);

        // The load has learnt that it may go on.
        LocalGameStatePersistence.SaveFakeOnlineState(new FakeOnlineSavedState { PlayersData = new MatchmakingUserData(), GameData = [] });
        // True means that the saved match is taken up, although the configuration can't be read at
        // this moment.
        Assert.True(game.Wait(() => game.Get<NetworkGameManager>().CheckUnCompletedMatchAsync()));
    }

    [Fact]
    public void FromTheLoadToTheHomeScreenNobodyLooksAtNothing()
    {
        var game = World.NewDevice();
        game.Line.Delay = 0.15;
        game.Start().Play(0.5);
        // The wait ends when the loading screen goes or the home screen comes. If loading went
        // first, the panel would be missing and the player would look at an empty screen.
        game.PlayUntil(() => !ShowsLoading || game.Find<HomePanel>() is not null, atMost: 20);
        Assert.NotNull(game.Find<HomePanel>());
    }

    [Fact]
    public void TheFirstLoadIsSeenForASecondAndNobodyWaitsForThatOnTop()
    {
        var game = World.NewDevice();
        // With answers this quick, nearly the whole time measured is the least time for which the
        // loading screen is shown.
        game.Line.Delay = 0.001;
        game.Start().PlayUntil(() => game.Find<HomePanel>() is not null);
        Assert.InRange(World.Seconds, 1, 1.5);
    }

    [Fact]
    public void WithFriendsAClanAndAFullInboxThePlayerComesHomeAlsoFromVeryFarAway()
    {
        var game = World.NewDevice().AfterFirstMatch().Prepare(me => me.Player.gamesPlayed = 40);
        World.Do(server =>
        {
            var clans = server.Get<Clans>();
            var clan = clans.Found(server.Accounts[game.UserId], new Clan { name = "Lions" });
            // Of the twenty clan members the ten with even numbers become friends, and the ten
            // with odd ones leave a request waiting.
            foreach (var number in Enumerable.Range(0, 20))
            {
                var other = server.Accounts.Create();
                clans.Seat(clan, other);
                if (number % 2 == 0)
                    server.Get<Friendships>().Join(game.UserId, other.Id);
                else
                    server.Get<Friendships>().Ask(other, server.Accounts[game.UserId]);
            }
        });
        game = game.AtHome().StartAgain();
        game.Line.Delay = 0.6;
        game.PlayUntilHome();
        game.Line.Cut();
        game.Line.Mend();
        World.Traffic.Clear();
        game.Play(0.3);
        game.PlayUntilHome().Play(5);
        // Even at 0.6 for the delay the reload must get through in one go. A second login would
        // show that it was given up and begun again.
        Assert.Single(game.Line.Sent(LogIn));
        Assert.False(ShowsHomeError);
    }

    [Theory]
    [InlineData("{}", true)]
    [InlineData("{\"bannedWords\":[\"plum\"]}", true)]
    [InlineData("[]", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void WithoutAnAnswerAboutTheBannedWordsTheStartStops(string? reply, bool comesHome)
    {
        ScriptConfiguration("Insults", _ => reply ?? throw ApiError.Internal());
        var game = World.NewDevice().Start();
        game.Play(3);
        Assert.Equal(comesHome, game.Get<ConnectionService>().fetchedOnce);
        Assert.Equal(!comesHome, ShowsHomeError);
        // A list from the server replaces the built-in words. With "{}", or with no usable answer,
        // the built-in ones stay in force.
        Assert.Equal(reply?.Contains("plum") == true ? ["plum"] : BannedWords.BuiltIn, TextFilter.bannedWords);
    }

    [Fact]
    public void ABrokenNoticeNeitherStopsTheStartNorIsLost()
    {
        var game = World.NewDevice().Prepare();
        // Sent before the device comes home, so that the load meets it. It must still lie on the
        // server afterwards.
        World.Do(server => server.Get<Notices>().Send(game.UserId, 200, "prize", new { rank = "first", rewards = 3 }));
        game.AtHome();
        Assert.Single(World.Do(server => server.Get<Notices>().Of(game.UserId)));
    }

    [Fact]
    public void AnUpdateThatMayWaitIsReadWithoutATimeLimit()
    {
        World.Server.Content.Edit("game-info", info => info["myket"]!["version"] = 99);
        var game = World.NewDevice().Start();
        // A minute is longer than the 25 seconds after which a slow load ends in the error, so the
        // time spent reading must not count.
        game.Play(60);
        Assert.False(ShowsHomeError || ShowsLoading);
        Press(game, "home.later");
        game.PlayUntilHome().Play(30);
        Assert.False(ShowsHomeError);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AForcedUpdateStaysWithNothingOverIt(bool afterReconnect)
    {
        var game = afterReconnect ? World.AtHome() : World.NewDevice();
        // The device that reconnects has already come home in the line above. Edited earlier, the
        // forced update would have kept it from getting there.
        World.Server.Content.Edit("game-info", info => info["myket"]!["last_stable_version"] = 99);
        if (afterReconnect)
        {
            game.Wait(() => game.Get<AllData>().FetchGameInfo(forceFetch: true, showLoading: false));
            game.Get<ConnectionService>().RequestHomeDisconnectErrorUi();
        }
        else
        {
            game.Start();
        }

        game.Play(40);
        // A lost server would otherwise bring up the error, which here must not cover the update.
        World.StopServer();
        game.Play(40);
        Assert.False(game.Find<ChangeVersionPopup>()!.closeButton!.Active);
        Assert.False(ShowsHomeError || ShowsLoading);
    }

    [Fact]
    public void ALoadThatTakesTooLongEndsInTheErrorAndLeavesItsSuccessorAlone()
    {
        var game = World.NewDevice().Start();
        game.Line.Delay = 1.5;
        Assert.InRange(SecondsUntil(game, () => ShowsHomeError), 24.5, 25.5);
        game.Line.Delay = 0.05;
        Press(game, "home.retry");
        // The forty seconds outlast the limit of the retried load and leave the abandoned one time
        // to interfere. The single reward request below shows that just one of the two got that
        // far.
        game.PlayUntilHome().Play(40);

        Assert.True(game.Get<ConnectionService>().IsSocketConnected);
        Assert.False(ShowsHomeError || ShowsLoading);
        Assert.Single(game.Line.Sent("get_all_reward_status"));
    }

    [Fact]
    public void AReloadIsLighterAndAsksForTheInventoryTwice()
    {
        var game = World.AtHome();
        game.Line.Cut();
        game.Line.Mend();
        World.Change(game.UserId, me => me.Player.coin = 4321);
        World.Traffic.Clear();
        // The first is asked for along with the player's record.
        var failures = 2;
        World.Script("get_inventory_for_user", request => failures-- > 0 ? throw ApiError.Internal() : request.Account.Inventory);
        game.Play(0.3);
        game.PlayUntilHome();

        Assert.Equal(4321, game.Get<AllData>().thisPlayer!.coin);
        Assert.DoesNotContain(World.Traffic, packet => packet.Text.Contains("Insults") || packet.Text.Contains("Statics"));
    }

    [Fact]
    public void WhatGoesByTheDateIsRightAfterTheMachineSlept()
    {
        var game = World.AtHome();
        var countdown = game.Root.Add(new CountdownTimer { showDays = false });
        countdown.StartTimer(TimeSpan.FromHours(20));
        World.Traffic.Clear();
        // Moves the clock without playing the hours between, as a sleeping machine does.
        game.Clock.StartedAt += TimeSpan.FromHours(13);
        game.Play(30.5);

        Assert.Single(game.Line.Sent("get_all_reward_status"));
        // Twenty hours less thirteen asleep and thirty seconds played leave 6:59:30. The extra
        // half second doesn't show.
        Assert.Equal("06 : 59 : 30", countdown.GetText());
    }

    /// <summary>
    /// Letters become small, and runs of other characters become one underscore, with none left at
    /// the ends. If nothing remains, the name is "unknown". The cut to 48 characters comes last:
    /// six times "a234567_" is 48, so there an underscore may end the name.
    /// </summary>
    [Theory]
    [InlineData(" Unable to fetch DATA! ", "unable_to_fetch_data")]
    [InlineData("?!", "unknown")]
    [InlineData(null, "unknown")]
    [InlineData("a234567 a234567 a234567 a234567 a234567 a234567 and more", "a234567_a234567_a234567_a234567_a234567_a234567_")]
    public void AFailureBecomesTheNameOfAnEvent(string? message, string name) => Assert.Equal(name, ConnectionService.SanitizeDropoffReason(message));
}
