/*
 * Plays moves from one account to another on simulated devices and checks that the next player
 * sees nothing of the one before. SwitchAccount only settles which account comes next; the change
 * takes effect at the next login, which a test brings about with Reconnect, with StartAgain or by
 * accepting the reload offer. World holds the server's accounts and the devices, so what a device
 * shows can be compared with the server's record. StartAgain returns the device to go on with, and
 * AllData has to be taken from it anew.
 */
namespace Brelta.Client.Tests.Profile;

public sealed class AccountMoveTests : AccountFixture
{
    /// <summary>
    /// The coins show which account is in use: the first one starts with 7000 and has 7500 once a
    /// phone is proved, or 7300 once an address is linked. The only declined case is by phone, so
    /// the branch for it can count on an account without an address.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void ALinkedAccountMovesToAnotherDeviceWithNothingOfTheOldOne(bool byPhone, bool confirms)
    {
        var first = Veteran(coins: 7000);
        var second = Veteran();
        var friend = World.NewAccount();
        Befriend(first.UserId, friend);
        // The second account has a friend and a clan of its own, so that anything left over from
        // it would show in the final comparison.
        Befriend(second.UserId, World.NewAccount());
        FoundClan(first.UserId);
        FoundClan(second.UserId);
        var profile = OwnProfile(first.AtHome());
        var entry = byPhone ? profile.linkPhoneBtn : profile.registerEmailBtn;
        Tap(first, entry);
        if (byPhone)
            Prove(first, Arrived<LinkPhonePopup>(first));
        else
            SignIn(first, Address);
        Arrived<RewardPopup>(first).ClosePopup();
        first.Play(1);
        Assert.False(entry.reward.Active);
        Assert.Equal(first.Account.Player.coin, int.Parse(LocalizationManager.ToWesternDigits(profile.statistics.coinCount.GetText())));

        World.Change(second.UserId, me => me.Credentials.Email = NakamaConnection.ToPhoneEmail("09350000000"));
        profile = OwnProfile(second.AtHome());
        Tap(second, profile.changeAccountBtn);
        Tap(second, byPhone ? profile.changeWithPhoneButton : profile.changeWithEmailButton);
        if (byPhone)
            Prove(second, Arrived<ChangeAccountWithPhonePopup>(second));
        else
            SignIn(second, Address);
        Arrived<ConfirmationPopup>(second);
        Answer(second, confirms ? "common.yes" : "common.no");
        if (!confirms)
        {
            // Until the next login the profile is the old account's, and what is registered there doesn't change who comes next.
            Tap(second, profile.closeButton!);
            profile = OwnProfile(second);
            // byPhone is true whenever this line is reached, so it expects that the second account
            // has no address yet. The one registered below must go to that account, although the
            // device is already bound for the first.
            Assert.Equal(byPhone, second.Account.Credentials.CustomId is null);
            Assert.True(profile.registerEmailBtn.reward.Active);
            Tap(second, profile.registerEmailBtn);
            SignIn(second, "second@example.org");
            Arrived<RewardPopup>(second).ClosePopup();
            Assert.Equal("second@example.org", second.Account.Credentials.CustomId);
            Reconnect(second);
        }

        AssertIsFirstAccount(second);
        AssertIsFirstAccount(second.StartAgain());
        AssertIsFirstAccount(first.StartAgain());
        string[] secrets =
        [
            Address, .. World.TextMessages.SelectMany(message => new[] { message.Phone, message.Code }),
            .. byPhone ? new[] { World.Devices[0].Get<NakamaConnection>().GetPhoneLoginPassword() } : [],
        ];
        Device[] runs = [first, second, .. World.Devices];
        Assert.DoesNotContain(runs.SelectMany(run => run.Lines), line => line.Level == LogLevel.Error || secrets.Any(line.Text.Contains));

        // PlayUntilHome has to come first, since the data belongs to the new login only after it.
        // The friend list is compared as a whole, so the second account's friend would fail it
        // too.
        void AssertIsFirstAccount(Device game)
        {
            var data = game.PlayUntilHome().Get<AllData>();
            Assert.Equal(first.UserId, data.thisPlayer!.UserId);
            Assert.Equal(byPhone ? 7500 : 7300, data.thisPlayer.coin);
            Assert.Equal(first.Account.Player.clan_name, data.GetCurrentGroup?.Name);
            Assert.Equal([friend], data.Friends.KnownFriends.Select(known => known.UserId));
            Assert.True(Reads(game.Find<HomePanel>()!, first.Account.Player.playerName) && !ShowsHomeError);
        }
    }

    /// <summary>
    /// The region and the two switches in game-info choose the text. With both ways on, fa gets the
    /// general one and en the one about e-mail; with e-mail off, fa gets the one about the phone.
    /// </summary>
    [Theory]
    [InlineData("fa", true, true, "account.register_first")]
    [InlineData("fa", true, false, "account.register_phone_first")]
    [InlineData("en", true, true, "account.register_email_first")]
    public void WhoWouldFindNoWayBackIsToldBeforeMovingToAnotherAccount(string region, bool hasPhones, bool hasEmails, string warning)
    {
        World.Server.Content.Edit("game-info", info => (info["link_phone_available"], info["link_email_available"]) = (hasPhones, hasEmails));
        var guest = World.AtHome(me => me.Player.gamesPlayed = 1, region);
        var newcomer = World.AtHome(region: region);
        var known = World.AtHome(me => (me.Player.gamesPlayed, me.Credentials.Email) = (1, NakamaConnection.ToPhoneEmail("09350000000")), region);
        foreach (var game in new[] { guest, newcomer, known })
        {
            Assert.Equal(game == guest, Reads(game.Open<ChangeAccountPopup>(), LocalizationManager.Get(warning)));
            Assert.Equal(game == guest, Reads(game.Open<ChangeAccountWithPhonePopup>(), LocalizationManager.Get(warning)));
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(0, false)]
    [InlineData(0, true)]
    public void AKnownPlayerOnANewMachineIsNoBeginnerButANewcomerStaysOne(int renames, bool restarts)
    {
        World.NewAccount(known => (known.Credentials.CustomId, known.Player.gamesPlayed, known.Player.nameChangedCount) = (Address, 5, renames));
        var game = World.NewDevice().Start().PlayUntilHome();
        // The newcomer's record now says one game and one rename, but the login that follows must
        // not take that for a return from a game that has already been dealt with.
        World.Change(game.UserId, me => (me.Player.gamesPlayed, me.Player.nameChangedCount) = (1, 1));
        var data = game.Get<AllData>();
        Reconnect(game);
        Assert.False(data.HasAlreadyRunReturnFromGameFlow);
        // Both branches end in a new login, one through a restart and one through a lost
        // connection. After the restart the asserts would look at the earlier run if data were not
        // replaced.
        if (restarts)
        {
            Assert.True(game.Wait(() => game.Get<NakamaConnection>().SwitchAccount(Address)).Success);
            game = game.StartAgain().PlayUntilHome();
            data = game.Get<AllData>();
        }
        else
            MoveTo(game, Address);
        Assert.True(data.HasEnteredGameAtLeastOnce && data.HasAlreadyRunReturnFromGameFlow);
        Assert.False(data.HasPendingChangeNameOnReturnFromGame);
        Assert.True(game.Find<HomePanel>()!.puzzleMinigameButton.Active);
    }

    [Theory]
    [InlineData(0.4)]
    [InlineData(1)]
    public void ARecordThatIsStillUnderWayGivesTheNextPlayerNothingOfTheOldOne(double delay)
    {
        World.NewAccount(known => known.Credentials.CustomId = Address);
        var game = World.AtHome(me =>
        {
            me.Credentials.Email = NakamaConnection.ToPhoneEmail("09350000000");
            me.Player.booster = true;
            me.Player.boosterActivatedAt = World.Now.ToUnixTimeSeconds();
            me.Player.boosterDuration = 9999;
        });
        FoundClan(game.UserId);
        var data = game.Get<AllData>();
        game.Wait(() => data.GetThisPlayerData(forceFetch: true));
        Assert.NotNull(data.thisPlayer!.clan_name);
        Assert.True(data.thisPlayer.IsBoosterActive);
        Assert.True(game.Wait(() => game.Get<NakamaConnection>().SwitchAccount(Address)).Success);
        game.Wait(AccountSwitch.OfferReload);
        game.Play(0.5);
        // Both requests start for the old player and can still be unanswered when the reload is
        // accepted. Whatever they bring must not end up in the next player's record or leave a
        // phone noted on the device.
        game.Line.Delay = delay;
        data.RereadPlayer();
        Host.Run(game.Get<NakamaConnection>().SyncLocalPhoneFromAccountAsync);
        Answer(game, "common.yes");
        game.Line.Delay = MemoryLine.UsualDelay;
        game.PlayUntilHome();
        Assert.Equal("", game.Get<AllData>().thisPlayer!.clan_name);
        Assert.False(game.Get<AllData>().thisPlayer!.IsBoosterActive);
        Assert.False(game.Get<NakamaConnection>().HasPhone);
    }

    [Fact]
    public void ALateAnswerShowsTheNextPlayerNoNumberOfTheOldOne()
    {
        World.NewAccount(known => known.Credentials.CustomId = Address);
        var game = World.AtHome(me => me.Credentials.Email = NakamaConnection.ToPhoneEmail("09350000000"));
        var connection = game.Get<NakamaConnection>();
        Assert.True(game.Wait(() => connection.SwitchAccount(Address)).Success);
        game.Wait(AccountSwitch.OfferReload);
        game.Play(0.5);
        // GetAccount is asked while the old player is still logged in. The Play(5) after coming
        // home gives that slow answer time to arrive before the asserts.
        game.Line.Delay = 5;
        Host.Run(connection.GetAccount);
        game.Line.Delay = MemoryLine.UsualDelay;
        Answer(game, "common.yes");
        game.PlayUntilHome().Play(5);
        Assert.Null(connection.AccountPhone);
        Assert.True(connection.AccountHasEmail);
    }

    /// <summary>
    /// A saved match is found only while its owner is the current account, and Tom's match doesn't
    /// replace Sara's.
    /// </summary>
    [Fact]
    public void ASavedMatchWaitsForTheAccountThatBeganIt()
    {
        const string Other = "tom@example.org";
        World.NewAccount(tom => tom.Credentials.CustomId = Other);
        var game = World.AtHome(me => me.Credentials.CustomId = Address);
        string? Saved() => LocalGameStatePersistence.GetOfflineState()?.AccountId;
        string LeaveMatch()
        {
            EnterMatch(game, GameMode.OfflineBot);
            game.Wait(GameExitConfirmation.QuitGameAsync);
            game.PlayUntilHome();
            return game.Get<NakamaConnection>().GetUserId;
        }

        var sara = LeaveMatch();
        MoveTo(game, Other);
        Assert.Null(Saved());
        var tom = LeaveMatch();
        MoveTo(game, Address);
        Assert.Equal(sara, Saved());
        MoveTo(game, Other);
        // With the server stopped no login can tell who is playing, so finding Tom's match shows
        // that the device itself remembers its last account.
        game.Close();
        World.StopServer();
        game = game.StartAgain();
        game.Play(1);
        Assert.Equal(tom, Saved());
    }
}
