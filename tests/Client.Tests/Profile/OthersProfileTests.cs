/*
 * Opens the profiles of other players from home, from a clan and from a match, and follows what
 * their buttons do on the server. Visit fetches the player and opens the popup, after which tests
 * press buttons with Tap and Answer and compare both the screen and the server's records. Many
 * cases change the server behind the game's back, delay the line or lose an answer, so the order
 * of those steps against opening the popup decides what is tested. An open popup can therefore
 * hold an outdated state on purpose.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Profile;

public sealed class OthersProfileTests : ProfileFixture
{
    /// <summary>
    /// The player is fetched first and has to exist; the popup is returned once nothing is loading
    /// any more.
    /// </summary>
    static OthersProfilePopup Visit(Device game, string userId)
    {
        game.Wait(async () => await OthersProfilePopup.Show((await game.Get<AllData>().GetPlayerInfo(userId))!));
        return Arrived<OthersProfilePopup>(game);
    }

    /// <summary>
    /// For 11, 101 and 501 the counts 10, 11, 100, 101, 500 and 501 give tiers 0, 1, 1, 2, 2 and 3.
    /// An unknown key does not fail but has thresholds of its own: 2, 3 and 10.
    /// </summary>
    [Theory]
    [InlineData("match_win_total", 11, 101, 501)]
    [InlineData("cosmetic_owned_total", 20, 30, 40)]
    [InlineData("max_daily_reward_day", 11, 31, 101)]
    [InlineData("unheard_of", 2, 3, 10)]
    public void ABadgeRisesATierAtEachThreshold(string key, int special, int rare, int legendary) =>
        Assert.Equal([0, 1, 1, 2, 2, 3], new[] { special - 1, special, rare - 1, rare, legendary - 1, legendary }.Select(count => (int)ProfileBadgeTierResolver.Resolve(key, count)));

    [Fact]
    public void TheBodyWaitsForTheServerAndAFailedBundleLeavesTheRest()
    {
        var game = World.AtHome();
        var tom = World.NewAccount(account => (account.Player.gamesPlayed, account.Player.gamesWon, account.Player.badges) = (9, 7, new() { ["match_win_total"] = 7 }));
        FoundClan(tom);
        var profile = Visit(game, tom);
        // Seven wins in nine games are 77.8 percent, so the share is cut off and not rounded.
        Assert.Equal("77%", profile.statistics.winPercentage.GetText());
        Assert.True(profile.honours.profileBadgeSlots[(int)ProfileBadgeServerKey.MatchWinTotal].Active && profile.events.puzzleObject.ActiveInTree);
        Tap(game, profile.idHolder.copyInviteCodeButton);
        Assert.Equal(World.AccountOf(tom).Player.invite_code, game.Clipboard);

        World.Script("get_profile_popup_data", _ => "rubbish");
        // With the slower line the popup is there before its bundle, which makes the hidden body
        // observable.
        game.Line.Delay = 0.5;
        profile = Visit(game, tom);
        Assert.False(profile.profileBodyScroll.Active);
        game.PlayUntil(() => profile.profileBodyScroll.Active, atMost: 10);
        game.Line.Delay = MemoryLine.UsualDelay;
        // The game count doesn't depend on the bundle, so it survives the unreadable reply, as
        // does the way to the clan. Events and honours do depend on it and are hidden.
        Assert.Equal("9", profile.statistics.gameCount.GetText());
        Assert.False(profile.events.Active);
        Assert.False(profile.honours.Active);
        Tap(game, profile.groupData.clanDetailsButton);
        Arrived<GroupProfilePopup_NonMemberView>(game);
    }

    /// <summary>
    /// Both texts name the same day, once in the Persian calendar and once in the Gregorian. The
    /// date is read from the label called escapeCardCount.
    /// </summary>
    [Theory]
    [InlineData("fa", "05/10/1405")]
    [InlineData("en", "26 Dec 2026")]
    public void TheDateOfJoiningGoesByTheCalendarOfWhoeverReadsIt(string region, string date)
    {
        var profile = Visit(World.AtHome(region: region), World.NewAccount());
        Assert.Equal(date, profile.statistics.escapeCardCount.GetText());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheFriendButtonsPlaceIsKeptOnlyWhileItIsAskedFor(bool isAnswered)
    {
        var game = World.AtHome();
        var tom = World.NewAccount();
        World.Do(server => server.Get<Friendships>().Join(game.UserId, tom));
        // The friendship was made directly on the server; resetting the list makes the game ask
        // for its friends anew instead of using what it already holds.
        game.Get<AllData>().Friends.Reset();
        if (!isAnswered)
            World.Script("GET /v2/friend", _ => throw ApiError.Internal());
        var friend = game.Wait(() => game.Get<AllData>().GetPlayerInfo(tom))!;
        game.Line.Delay = 0.3;
        // Visit would wait until loading is over and half a second more, which could miss the time
        // in which the friend list is still being asked for.
        game.Wait(() => OthersProfilePopup.Show(friend));
        var report = game.Find<OthersProfilePopup>()!.ReportButton;
        game.PlayUntil(() => report.ActiveInTree, atMost: 5);
        // Measured while the answer is outstanding. If it comes, the remove button fills the place
        // kept for it and the report button keeps its width; if the call fails, the place is given
        // up and the width changes.
        var beside = Width();
        game.Play(5);
        Assert.Equal(isAnswered, game.Find<OthersProfilePopup>()!.removeFriend.ActiveInTree);
        Assert.Equal(isAnswered, Width() == beside);

        float Width()
        {
            // Bounds are read only after a fresh layout, otherwise they could date from before the
            // last change.
            game.Arrange();
            return report.Bounds.Width;
        }
    }

    [Fact]
    public void TheFriendButtonLeadsThroughAllFiveStates()
    {
        var game = World.AtHome();
        var tom = World.NewClient();
        // Tom asks for friendship and the game accepts from his profile. With isWithdrawn the
        // request is gone from the server while the open popup still offers to accept it. In both
        // cases no invitation may be left afterwards.
        OthersProfilePopup Accept(bool isWithdrawn)
        {
            tom.Call("send_friend_request", new { targetUserId = game.UserId });
            game.Play(8);
            var asker = Visit(game, tom.UserId);
            if (isWithdrawn)
            {
                // Nobody is told that a request has gone in this way.
                tom.Call("block_player", new { targetUserId = game.UserId });
                tom.Call("unblock_player", new { targetUserId = game.UserId });
            }

            Tap(game, asker.friendRequestedMe);
            game.Play(1);
            Assert.Empty(game.Wait(() => game.Get<AllData>().GetNotifications(showLoading: false)).friendInvites);
            return asker;
        }

        // Accepting a request that has gone makes no friend, so the popup falls back to offering a
        // request. The second time the request is still there and the button turns into removal.
        Assert.True(Accept(isWithdrawn: true).friendRequest.ActiveInTree);
        var profile = Accept(isWithdrawn: false);
        Tap(game, profile.removeFriend);
        // The toggle is pressed before confirming, and the removal then blocks Tom as well, which
        // the next visit shows as an unblock button.
        Tap(game, Arrived<Toggle_Confirm>(game));
        Answer(game, "profile.remove_friend");
        game.Play(1);
        Assert.True(profile.IsDestroyed && World.Do(server => server.Get<Friendships>().HasBlocked(game.UserId, tom.UserId)));

        profile = Visit(game, tom.UserId);
        Tap(game, profile.unblockPlayer);
        Answer(game, "common.yes");
        game.Play(1);
        Tap(game, profile.friendRequest);
        // Sending the request closes the popup, so the waiting state has to be looked up on a new
        // visit.
        Assert.True(profile.IsDestroyed && Visit(game, tom.UserId).waitingForFriendApproval.ActiveInTree);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheLeaderPromotesDemotesAndRemovesAndLearnsOfARefusal()
    {
        var game = Veteran();
        var tom = World.NewAccount();
        FoundClan(game.UserId, tom);
        game.AtHome();
        // The view is opened anew for each decision, because one that succeeds closes it. It is
        // returned so that the caller can tell a success, where it is destroyed, from a refusal,
        // where it stays open.
        OthersProfilePopup_GroupAdminView Decide(Func<OthersProfilePopup_GroupAdminView, Button> button, string answer)
        {
            game.Wait(async () => await OthersProfilePopup_GroupAdminView.Show((await game.Get<AllData>().GetPlayerInfo(tom))!, MemberStatus.SuperAdmin));
            var view = Arrived<OthersProfilePopup_GroupAdminView>(game);
            Tap(game, button(view));
            Answer(game, answer);
            return view;
        }
        // Read from the server's account, so a view that merely looks changed would not pass.
        MemberStatus Role() => (MemberStatus)World.AccountOf(tom).Player.memberStatus;

        Assert.True(Decide(view => view.promoteToAdminButton, "common.yes").IsDestroyed);
        Assert.Equal(MemberStatus.Admin, Role());
        Assert.True(Decide(view => view.demoteFromAdminButton, "clan.demote").IsDestroyed);
        Assert.Equal(MemberStatus.Member, Role());
        // The server refuses the removal: the view has to stay open and say so, and the same step
        // works once the script is lifted.
        World.Script("POST /v2/group/{id}/kick", _ => throw ApiError.NotFound("Group not found or permission denied."));
        Assert.False(Decide(view => view.RemoveMember, "clan.remove").IsDestroyed);
        AssertToast(game, "clan.member_not_removed");
        World.Unscript("POST /v2/group/{id}/kick");
        Assert.True(Decide(view => view.RemoveMember, "clan.remove").IsDestroyed);
        Assert.Equal(MemberStatus.None, Role());
    }

    [Fact]
    public void AReportForAnotherReasonNeedsWordsAndTakesTheMessageAlong()
    {
        var game = World.AtHome();
        var tom = World.NewAccount();
        game.Wait(() => ReportPopup.ShowForChat(tom, "you donkey"));
        var form = Arrived<ReportPopup>(game).form;
        // The last reason is the one stored as "other". It needs words, so the first press on the
        // report button only brings a toast.
        Tap(game, form.reasonBindings[^1]);
        Tap(game, form.ReportButton);
        AssertToast(game, "home.report_text_can_t_be");
        Tap(game, form.chatInputField);
        game.Type("rude");
        Tap(game, form.ReportButton);

        var report = Assert.Single(World.Do(server => server.Get<Reports>().About(tom)));
        Assert.Equal("other", report.Type);
        Assert.Equal("rude", report.Reason);
        // The chat message travels in the context, apart from the reason that the player typed.
        Assert.Equal("""{"chatMessage":"you donkey"}""", report.Context);
        Assert.True(form.IsDestroyed);
    }

    [Fact]
    public void FourReportsCloseTheDoorsAtTheNextConnectionUntilTheBanIsOver()
    {
        var game = Veteran();
        // Each report comes from a client of its own, so four different players accuse the same
        // one.
        for (var reporter = 0; reporter < 4; reporter++)
            World.NewClient().Call("report_player", new { reportedUserId = game.UserId, reportType = "cheating_in_game" });
        Arrived<BanPopup>(game.AtHome()).ClosePopup();
        Tap(game, game.Find<HomePanel>()!.friendButton);
        // The ban lasts a day. A little of it has passed by now, so 23 whole hours are left to
        // show.
        Assert.True(Shows(game, "server.re_banned_another", LocalizationManager.GetFormatted("server.hours", 23)));
        var profile = OwnProfile(game);
        Tap(game, profile.changeAccountBtn);
        Tap(game, profile.changeWithEmailButton);
        AssertToast(game, "profile.account_switching_isn_t_available");

        World.Jump(TimeSpan.FromDays(1));
        // False means that there is no ban left to tell of, although the game has not been
        // restarted since the jump.
        Assert.False(game.Get<AllData>().TryNotifyBanBlockedIfNeeded());
    }

    [Fact]
    public void TheReasonOfABanReadsAsOnTheForm()
    {
        var reasons = new ServerContent().Read<Dictionary<string, InBothLanguages<string>>>("ban-reasons");
        // Keys, report types and the reasons in the content are matched by position, so these keys
        // have to follow the order of the enum's values. A type added without a key here is cut
        // off by Zip and no longer matches a longer list of reasons.
        string[] keys = ["report.insult", "report.cheating", "report.name", "server.rule_violation"];
        var types = Enum.GetValues<PlayerReportType>().Select(PlayerReportTypeKeys.ToServerKey);
        Assert.Equal(
            types.Zip(keys, (type, key) => (type, LocalizationManager.GetForLanguage(key, Language.Persian), LocalizationManager.GetForLanguage(key, Language.English))),
            reasons.Select(reason => (reason.Key, reason.Value.fa, reason.Value.en)));
    }

    [Fact]
    public void InAMatchABotKeepsItsDateAndIsOnlySeeminglyReportedAndTheOwnSeatOffersNothing()
    {
        var game = Player();
        EnterMatch(game, GameMode.OfflineBot);
        game.Play(4);
        var bot = new PlayerInfo { UserId = "BOT-7", playerName = "Ramin", level = 3, levelUpThreshold = 82 };
        // Closes the profile that is open, if any, so that Arrived cannot return the previous one.
        GameOthersProfilePopup Seat(PlayerInfo seated)
        {
            game.Find<GameOthersProfilePopup>()?.ClosePopup();
            game.Wait(() => GameAvatarHolder.ShowProfile(seated));
            return Arrived<GameOthersProfilePopup>(game);
        }

        var joined = Seat(bot).statistics.escapeCardCount.GetText();
        Assert.EndsWith("/1404", joined);
        var profile = Seat(bot);
        // The same bot is opened twice: its date must not change from one look to the next.
        Assert.Equal(joined, profile.statistics.escapeCardCount.GetText());
        Tap(game, profile.ReportButton);
        Tap(game, Arrived<GameReportPopup>(game).form.ReportButton);
        AssertToast(game, "home.report_submitted_successfully");
        // The player is told that the report went out, but no request is made for a bot.
        Assert.Empty(game.Line.Sent("report_player"));
        Assert.False(Seat(game.Get<AllData>().thisPlayer!).ReportButton.ActiveInTree);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void OfTwoFacesThatArePressedAtOnceTheSecondIsShownAndReported()
    {
        var game = Player();
        var tom = World.NewAccount();
        var eve = World.NewAccount(account => account.Player.playerName = "Eve");
        EnterMatch(game, GameMode.OfflineBot);
        game.Play(4);
        game.Line.Delay = 0.3;
        // His record is given up long after hers has come.
        game.Line.LoseAnswerTo("/v2/user");
        // Tom's profile is asked for first, so the lost answer is his. Eve's then comes first, and
        // the late end of his must not replace her.
        game.Wait(() => Task.WhenAll(GameAvatarHolder.ShowProfile(new() { UserId = tom }), GameAvatarHolder.ShowProfile(new() { UserId = eve })));
        var profile = game.Find<GameOthersProfilePopup>()!;
        game.PlayUntil(() => profile.profileBodyScroll.Active, atMost: 10);
        game.Line.Delay = MemoryLine.UsualDelay;
        Assert.True(Reads(profile, "Eve"));
        Tap(game, profile.ReportButton);
        Tap(game, Arrived<GameReportPopup>(game).form.ReportButton);
        // The report has to be about the player who is shown, not the one who was pressed first.
        Assert.Single(World.Do(server => server.Get<Reports>().About(eve)));
    }

    [Fact]
    public void AFaceThatIsPressedTwiceOpensItsProfileOnce()
    {
        var game = Player();
        var tom = World.NewAccount();
        EnterMatch(game, GameMode.OfflineBot);
        game.Play(4);
        game.Line.Delay = 0.3;
        var seated = new PlayerInfo { UserId = tom };
        var first = GameAvatarHolder.ShowProfile(seated);
        // A tenth of a second is less than the line's delay of 0.3, so the second press falls into
        // the first one's load.
        game.Play(0.1);
        var second = GameAvatarHolder.ShowProfile(seated);
        game.PlayUntil(() => game.Find<GameOthersProfilePopup>() is not null, atMost: 10);
        var profile = game.Find<GameOthersProfilePopup>()!;
        // The finger may still be down as the profile comes.
        var third = GameAvatarHolder.ShowProfile(seated);
        // The three calls have to end, whether or not they opened anything, before the profile is
        // checked. A later call that opened its own would have closed this one.
        game.Wait(() => Task.WhenAll(first, second, third));
        game.Play(1);
        Assert.False(profile.IsDestroyed);
    }

    /// <summary>
    /// With hadEndedIt Tom ends the friendship after the profile was opened, so the remove button
    /// is already out of date when it is pressed.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFriendWhoWasRemovedButNotBlockedCanBeAskedAgain(bool hadEndedIt)
    {
        var game = World.AtHome();
        var tom = World.NewClient();
        World.Do(server => server.Get<Friendships>().Join(game.UserId, tom.UserId));
        game.Wait(game.Get<AllData>().FetchFriends);
        var profile = Visit(game, tom.UserId);
        // The refusal is an ordinary reply with success set to false, not a failed call. Only the
        // block falls through: the friendship still ends and a new request is offered.
        World.Script("block_player", _ => new { success = false });
        if (hadEndedIt)
            tom.Http($"DELETE /v2/friend?ids={game.UserId}");
        Tap(game, profile.removeFriend);
        Tap(game, Arrived<Toggle_Confirm>(game));
        Answer(game, "profile.remove_friend");
        AssertToast(game, "profile.not_blocked");
        game.Play(1);
        Assert.False(profile.removeFriend.ActiveInTree);
        Assert.True(profile.friendRequest.ActiveInTree);
    }

    [Fact]
    public void ABanThatBeginsWhileTheGameRunsIsNamedByWhateverItRefuses()
    {
        var game = Player();
        var tom = World.NewAccount();
        var data = game.Get<AllData>();
        var clanId = World.Do(server => server.Get<Clans>().Found(server.Accounts[tom], new Clan { name = "Owls", open = true }).id);
        // A reason without a ban stays on the record, so the popup below has to show "Rude" and
        // not a reason it had loaded earlier.
        World.Change(game.UserId, me => me.Player.banReason = "An earlier one");
        // Five and a half hours leave room for the test to run while the whole hours still read 5.
        void Ban() => World.Change(
            game.UserId, me => (me.Player.banned, me.Player.bannedUntil, me.Player.banReason) = (true, World.Now.AddHours(5.5).ToUnixTimeSeconds(), "Rude"));
        // Brings the game back to believing that it is not banned: the ban is lifted on the
        // server, the game's data are refreshed and the notice is given time to go. Then the ban
        // is set again, so the next action starts from outdated knowledge and has to learn of it
        // from the refusal.
        void Forget()
        {
            game.TakeThread();
            World.Change(game.UserId, me => me.Player.banned = false);
            game.Wait(() => data.GetThisPlayerData(forceFetch: true));
            game.Wait(data.RefreshBanStatusAsync);
            game.Play(5);
            Assert.False(IsNamed());
            Ban();
        }
        bool IsNamed() => Shows(game, "server.re_banned_another", LocalizationManager.GetFormatted("server.hours", 5));

        // The friend panel is opened before the ban, since a banned player is turned away at this
        // button.
        Tap(game, game.Find<HomePanel>()!.friendButton);
        Forget();
        Assert.Contains(LocalizationManager.GetFormatted("server.hours", 5), game.Wait(() => data.RequestFriendShip(World.AccountOf(tom).Player.invite_code)).Message);
        Assert.Equal("Rude", Arrived<BanPopup>(game).banBodyText.GetText());
        game.Find<BanPopup>()!.ClosePopup();
        Tap(game, game.Find<FriendPanel>()!.closeButton!);
        Forget();
        Assert.Contains(LocalizationManager.GetFormatted("server.hours", 5), game.Wait(() => data.RequestFriend(new() { UserId = tom }, tom)).Message);
        Forget();
        // The clan is loaded and its popup opened before joining is tried, so the refusal that
        // counts is that of the join button.
        var clan = game.Wait(() => data.GetGroupById(clanId))!;
        game.Wait(() => GroupProfilePopup.Show<GroupProfilePopup_NonMemberView>(clan));
        Tap(game, Arrived<GroupProfilePopup_NonMemberView>(game).requestButton);
        Assert.True(IsNamed());
        game.Find<GroupProfilePopup_NonMemberView>()!.ClosePopup();
        Forget();
        Search(game);
        // The search runs on after the press, so its refusal is waited for instead of being
        // checked at once.
        game.PlayUntil(IsNamed, atMost: 5);
    }
}
