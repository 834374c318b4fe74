/*
 * Drives the profile's account features through the user interface of simulated devices: renaming,
 * linking a phone or an address, the reward for it, and moving to another account. The helpers at
 * the top do what a player does, and the tests then compare the device's popups and AllData with
 * game.Account, the server's record. Faults are made on game.Line, which can delay, lose or
 * silence answers, or with World.Script, which replaces the server's reply until Unscript. A fault
 * has to be set up before the tap that sends the call. An account switch takes effect only at the
 * next login, so tests that move go through Reconnect, StartAgain or the reload offer.
 */
namespace Brelta.Client.Tests;

public sealed class AccountTests : ProfileFixture
{
    const string Address = "sara@example.org";

    /// <summary>
    /// Empties the field first, because it may still hold an earlier entry such as a wrong code,
    /// and taps it so that the typed keys go there.
    /// </summary>
    static void Write(Device game, TextField field, string text)
    {
        field.Text = "";
        Tap(game, field);
        game.Type(text);
    }

    /// <summary>
    /// Proves the number 09121234567, typed with Persian digits and spaces so that the form has to
    /// normalise it. The number must be submitted before the code is read, because the last text
    /// message is the one this request has sent. The code is also entered in the digits of the
    /// current language.
    /// </summary>
    void Prove(Device game, PhoneCodePopup popup)
    {
        Write(game, popup.phoneInput, "۰۹۱۲ ۱۲۳ ۴۵۶۷");
        Tap(game, popup.submitPhoneButton);
        Arrived<PhoneCodePopup>(game);
        Write(game, popup.codeInput, LocalizationManager.NormalizeForDisplay(World.TextMessages[^1].Code));
        Tap(game, popup.submitCodeButton);
    }

    /// <summary>
    /// Way has to be replaced before the button is tapped, since it decides which sheet opens. The
    /// address is typed straight into that sheet without tapping a field. An EmailSignInPopup must
    /// already be open or on its way.
    /// </summary>
    static void SignIn(Device game, string address)
    {
        game.Get<GoogleAccountHandler>().Way = new UncheckedSignIn();
        Tap(game, Arrived<EmailSignInPopup>(game).googleSignInButton);
        var sheet = Arrived<UncheckedSignInPopup>(game);
        game.Type(address);
        Tap(game, sheet.okButton);
    }

    /// <summary>
    /// Forces a new login without a restart: the cut makes the home screen show its error within 30
    /// seconds, and the retry logs in again. An account chosen with SwitchAccount takes over at
    /// this point.
    /// </summary>
    static void Reconnect(Device game)
    {
        game.Line.Cut();
        game.Line.Mend();
        game.PlayUntil(() => ShowsHomeError, atMost: 30);
        Answer(game, "home.retry");
        game.PlayUntilHome();
    }

    /// <summary>
    /// Fails at once if the switch is refused; otherwise the login in Reconnect would bring back
    /// the old account and the test would fail much later.
    /// </summary>
    static void MoveTo(Device game, string address)
    {
        Assert.True(game.Wait(() => game.Get<NakamaConnection>().SwitchAccount(address)).Success);
        Reconnect(game);
    }

    /// <summary>
    /// An account starts with 30 gems. The first rename leaves them at 30, the second takes 20 and
    /// leaves 10, and the third can't be paid from 10, so the name stays and the store opens.
    /// </summary>
    [Fact]
    public void TheFirstRenameIsFreeTheNextPaidOnceAndAFailedOneChangesNothing()
    {
        var game = World.AtHome();
        var profile = OwnProfile(game);
        game.Line.Delay = 0.05;
        void Rename(string name)
        {
            // A refused name can leave the popup open, and then it is used again instead of being
            // opened a second time.
            if (game.Find<ChangeNamePopup>() is null)
                Tap(game, profile.changeNameButton);
            var popup = Arrived<ChangeNamePopup>(game);
            Write(game, popup.customInputField, name);
            // The position is taken before the first press, because the button may be gone by the
            // second. The delay of 0.05 lets that second press fall while the first request is
            // still unanswered, and the gems show that it was paid only once.
            var button = popup.okButton!.ScreenRect.Center;
            game.Press(button);
            game.Press(button);
            game.Play(1);
        }
        (string, int) Held() => (game.Account.Player.playerName, game.Account.Player.gem);

        Rename("  ");
        Assert.Empty(game.Line.Sent("change_player_name"));
        Rename(" Sara ");
        Assert.Equal(("Sara", 30), Held());
        Assert.True(Reads(profile, "Sara") && Reads(game.Find<HomePanel>()!, "Sara"));

        // The scripted refusal must leave name and gems alone; the 10 gems after the next rename
        // prove that nothing was taken here.
        World.Script("change_player_name", _ => new { success = false });
        Rename("Nobody");
        AssertToast(game, "account.name_change_failed_try_again");
        Assert.True(Reads(profile, "Sara"));
        World.Unscript("change_player_name");
        Rename("Nora of the Owls");
        Assert.Equal(("Nora of the Owls", 10), Held());
        Rename("Mina");
        Assert.Equal(("Nora of the Owls", 10), Held());
        Assert.NotNull(game.Find<StorePopup>());
    }

    /// <summary>
    /// The server has used up the free rename, but the device never hears of it. The reopened popup
    /// must still show a price, or the player would be charged without having been told.
    /// </summary>
    [Fact]
    public void WhoAsksForAnotherNameBeforeTheFirstIsAnsweredSeesItsPrice()
    {
        var game = World.AtHome();
        var profile = OwnProfile(game);
        game.Line.LoseAnswerTo("change_player_name");
        Tap(game, profile.changeNameButton);
        var popup = Arrived<ChangeNamePopup>(game);
        Write(game, popup.customInputField, "Sara");
        Tap(game, popup.okButton!);
        Tap(game, popup.closeButton!);
        Tap(game, profile.changeNameButton);
        Assert.IsType<PriceButton>(Arrived<ChangeNamePopup>(game).okButton);
    }

    /// <summary>
    /// The first account's 7000 coins grow by 500 for a phone or by 300 for an address. Finding
    /// 7500 or 7300 on the second device therefore shows both the right account and a reward paid
    /// exactly once.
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
        // The popup may write the count in Persian digits, which int.Parse refuses, so they are
        // turned into western ones first.
        Assert.Equal(first.Account.Player.coin, int.Parse(LocalizationManager.ToWesternDigits(profile.statistics.coinCount.GetText())));

        // The second account gets a phone other than the one being proved, so that the move has a
        // number to leave behind as well.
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
            Assert.Equal(byPhone, second.Account.Credentials.CustomId is null);
            Assert.True(profile.registerEmailBtn.reward.Active);
            Tap(second, profile.registerEmailBtn);
            SignIn(second, "second@example.org");
            Arrived<RewardPopup>(second).ClosePopup();
            Assert.Equal("second@example.org", second.Account.Credentials.CustomId);
            Reconnect(second);
        }

        // The order matters: the second device is checked right after the move, then after a
        // restart, to show that the change was stored. The first device comes last, to show that
        // the move took nothing from it.
        AssertIsFirstAccount(second);
        AssertIsFirstAccount(second.StartAgain());
        AssertIsFirstAccount(first.StartAgain());
        // Codes and the password for logging in by phone must not appear in the log. The password
        // exists only in the phone case, so nothing is added for an address.
        string[] secrets = [.. World.TextMessages.Select(message => message.Code), .. byPhone ? new[] { World.Devices[0].Get<NakamaConnection>().GetPhoneLoginPassword() } : []];
        Assert.DoesNotContain(first.Lines.Concat(second.Lines), line => line.Level == LogLevel.Error || secrets.Any(line.Text.Contains));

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
    /// The account already has an address, but its reward was never claimed. Opening the profile
    /// claims it, which makes 1300 coins out of 1000, and opening it twice more must not send the
    /// claim again.
    /// </summary>
    [Fact]
    public void AnAddressThatWasLinkedElsewhereIsDoneAndItsUnheardRewardComesOnce()
    {
        var game = World.AtHome(me => me.Credentials.CustomId = Address);
        Tap(game, game.Find<HomePanel>()!.profileHolderButton);
        Arrived<RewardPopup>(game).ClosePopup();
        for (var time = 0; time < 2; time++)
        {
            Assert.False(Arrived<ThisPlayerProfilePopup>(game).registerEmailBtn.reward.Active);
            Tap(game, game.Find<ThisPlayerProfilePopup>()!.closeButton!);
            Tap(game, game.Find<HomePanel>()!.profileHolderButton);
        }
        Assert.Equal(1300, game.Account.Player.coin);
        Assert.Single(game.Line.Sent("claim_account_link_reward"));
    }

    [Theory]
    [InlineData("fa", true, true, "account.register_first")]
    [InlineData("fa", true, false, "account.register_phone_first")]
    [InlineData("en", true, true, "account.register_email_first")]
    public void WhoWouldFindNoWayBackIsToldBeforeMovingToAnotherAccount(string region, bool hasPhones, bool hasEmails, string warning)
    {
        World.Server.Content.Edit("game-info", info => (info["link_phone_available"], info["link_email_available"]) = (hasPhones, hasEmails));
        var guest = World.AtHome(region: region);
        // Both players move under the same settings and differ only in the linked phone, so the
        // warning can depend on nothing else here.
        var known = World.AtHome(me => me.Credentials.Email = NakamaConnection.ToPhoneEmail("09350000000"), region);
        foreach (var game in new[] { guest, known })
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
        // The change is made on the server while the device is at home, so the device learns of it
        // only through the Reconnect below.
        World.Change(game.UserId, me => (me.Player.gamesPlayed, me.Player.nameChangedCount) = (1, 1));
        var data = game.Get<AllData>();
        Reconnect(game);
        Assert.False(data.HasAlreadyRunReturnFromGameFlow);
        if (restarts)
        {
            Assert.True(game.Wait(() => game.Get<NakamaConnection>().SwitchAccount(Address)).Success);
            game = game.StartAgain().PlayUntilHome();
            data = game.Get<AllData>();
        }
        else
            MoveTo(game, Address);
        // The known player has 5 games on record and so counts as experienced on this device too.
        // No name is asked for, even in the rows where the account was never renamed.
        Assert.True(data.HasEnteredGameAtLeastOnce && data.HasAlreadyRunReturnFromGameFlow);
        Assert.False(data.HasPendingChangeNameOnReturnFromGame);
        Assert.True(game.Find<HomePanel>()!.puzzleMinigameButton.Active);
    }

    /// <summary>
    /// The two delays let the old player's answers come in at different moments of the reload.
    /// </summary>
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
        // The clan was founded on the server after the device had logged in, so the record is
        // fetched again to have something that could be left over.
        game.Wait(() => data.GetThisPlayerData(forceFetch: true));
        Assert.NotNull(data.thisPlayer!.clan_name);
        Assert.True(data.thisPlayer.IsBoosterActive);
        Assert.True(game.Wait(() => game.Get<NakamaConnection>().SwitchAccount(Address)).Success);
        game.Wait(AccountSwitch.OfferReload);
        game.Play(0.5);
        game.Line.Delay = delay;
        data.RereadPlayer();
        Host.Run(game.Get<NakamaConnection>().SyncLocalPhoneFromAccountAsync);
        Answer(game, "common.yes");
        game.Line.Delay = 0;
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
        game.Line.Delay = 5;
        Host.Run(connection.GetAccount);
        // Set back before the reload is accepted, so that the new login isn't slowed down along
        // with the old request.
        game.Line.Delay = 0;
        Answer(game, "common.yes");
        game.PlayUntilHome().Play(5);
        Assert.Null(connection.AccountPhone);
        Assert.True(connection.AccountHasEmail);
    }

    [Fact]
    public void ASavedMatchWaitsForTheAccountThatBeganIt()
    {
        const string Other = "tom@example.org";
        World.NewAccount(tom => tom.Credentials.CustomId = Other);
        var game = World.AtHome(me => me.Credentials.CustomId = Address);
        // Asks for the saved match as the game itself would, without naming an account, so the
        // result depends on who is current. It is null if that account has none.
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
        game.Close();
        World.StopServer();
        game = game.StartAgain();
        game.Play(1);
        Assert.Equal(tom, Saved());
    }

    /// <summary>
    /// The device comes in by address, and then a phone is added to the same account. If isPaid is
    /// false, the phone is proved but its login password is never fetched; if it is true, the
    /// verifying answer is lost, yet the claim succeeds and its password is saved. A restart has to
    /// lead to the same account both times.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANumberThatThisDeviceHasNotNotedLeavesTheWayInByEmailOpen(bool isPaid)
    {
        World.NewAccount(me => me.Credentials.CustomId = Address);
        var game = World.AtHome();
        MoveTo(game, Address);
        var account = game.Get<NakamaConnection>().GetUserId;
        game.Wait(() => game.Get<NakamaConnection>().RequestPhoneLinkOtp("09121234567", verifyExisting: false));
        if (isPaid)
            game.Line.LoseAnswerTo("phone_link_verify");
        Assert.Equal(!isPaid, game.Wait(() => game.Get<NakamaConnection>().VerifyPhoneLinkOtp("09121234567", World.TextMessages[^1].Code, verifyExisting: false)).Success);
        if (isPaid)
            game.Get<NakamaConnection>().SavePhoneLoginPassword(game.Wait(() => game.Get<AllData>().ClaimAccountLinkRewardAsync("phone"))!.phone_login_password);
        game = game.StartAgain().PlayUntilHome();
        Assert.Equal(account, game.Get<NakamaConnection>().GetUserId);
    }

    [Fact]
    public void AWrongCodeALateOneAndAFailedClaimEachLeaveAWayOn()
    {
        var game = World.AtHome();
        var profile = OwnProfile(game);
        Tap(game, profile.linkPhoneBtn);
        var popup = Arrived<LinkPhonePopup>(game);
        // The number is typed without its leading zero, which the form has to accept.
        game.Type("9121234567");
        Tap(game, popup.submitPhoneButton);
        Write(game, Arrived<LinkPhonePopup>(game).codeInput, "0000");
        Tap(game, popup.submitCodeButton);
        AssertToast(game, "profile.verification_code_incorrect");
        // After 120 seconds the code has run out: the timer stands at zero and submitting is
        // blocked, so the only way on is to have a new code sent.
        game.Play(120);
        Assert.Equal("00:00", popup.timerText.GetText());
        Assert.False(popup.submitCodeButton.Active);

        Tap(game, popup.resendCodeButton);
        // Set before the code is submitted, because the claim follows the verification by itself.
        // The phone is then proved but not paid, and the profile has to keep offering the entry.
        World.Script("claim_account_link_reward", _ => new { success = false });
        Write(game, Arrived<LinkPhonePopup>(game).codeInput, World.TextMessages[1].Code);
        Tap(game, popup.submitCodeButton);
        AssertToast(game, "common.reward_wasn_t_registered");
        Assert.Equal(LocalizationManager.Get("account.verify_phone"), profile.linkPhoneBtn.label.GetText());

        World.Unscript("claim_account_link_reward");
        Tap(game, Arrived<ThisPlayerProfilePopup>(game).linkPhoneBtn);
        // The form is submitted without typing, so it must already hold the number. This sends the
        // third message, hence index 2 below.
        Tap(game, (popup = Arrived<LinkPhonePopup>(game)).submitPhoneButton);
        Write(game, Arrived<LinkPhonePopup>(game).codeInput, World.TextMessages[2].Code);
        game.Line.Delay = 0.3;
        // The popup is closed while the answer is still 0.3 seconds away. The reward must arrive
        // all the same, and 1500 coins mean that it was paid once despite the failed claim before.
        game.Press(popup.submitCodeButton);
        popup.ClosePopup();
        Arrived<RewardPopup>(game);
        Assert.Equal(1500, game.Account.Player.coin);
        Assert.True(game.Account.Player.phone_verified);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Each row loses the answer to another step: sending the code, checking it or claiming the
    /// reward. The server has done its part each time, so the device must find that out and go on
    /// without paying twice.
    /// </summary>
    [Theory]
    [InlineData("phone_link_request")]
    [InlineData("phone_link_verify")]
    [InlineData("claim_account_link_reward")]
    public void APhoneIsProvedAndPaidThoughAnAnswerWasLost(string call)
    {
        var game = World.AtHome();
        var profile = OwnProfile(game);
        Tap(game, profile.linkPhoneBtn);
        var popup = Arrived<LinkPhonePopup>(game);
        game.Line.LoseAnswerTo(call);
        game.Type("9121234567");
        Tap(game, popup.submitPhoneButton);
        game.Play(12);
        // Single also checks that a lost answer to the request didn't lead to a second text
        // message.
        Write(game, popup.codeInput, World.TextMessages.Single().Code);
        Tap(game, popup.submitCodeButton);
        game.Play(15);
        // Whether the reward popup shows depends on which answer was lost, so it is closed only if
        // it is there.
        game.Find<RewardPopup>()?.ClosePopup();
        game.Play(2);
        Assert.Equal(1500, game.Account.Player.coin);
        Assert.Equal(1500, game.Get<AllData>().thisPlayer!.coin);
        Assert.True(game.Account.Player.phone_verified);
        Assert.Equal(LocalizationManager.Get("account.phone_done"), profile.linkPhoneBtn.label.GetText());
    }

    /// <summary>
    /// A lost answer says nothing about the code, so the player must not be told that it was wrong.
    /// That also holds for the second try, which does reach the server, as the count of 2 shows,
    /// with a code that is already spent.
    /// </summary>
    [Fact]
    public void ACodeWithoutAnAnswerIsNotCalledWrong()
    {
        var game = World.AtHome();
        World.NewAccount(me => me.Credentials.Email = NakamaConnection.ToPhoneEmail("09121234567"));
        var popup = game.Open<ChangeAccountWithPhonePopup>();
        game.Line.LoseAnswerTo("phone_switch_verify");
        Prove(game, popup);
        game.Play(11);
        AssertToast(game, "account.code_unanswered");
        // It is used up by now.
        Tap(game, popup.submitCodeButton);
        AssertToast(game, "account.code_unanswered");
        Assert.Equal(2, game.Line.Sent("phone_switch_verify").Count);
    }

    [Fact]
    public void AWrongCodeIsCalledWrongAlsoWhenACallInTheBackgroundGetsNoAnswer()
    {
        var game = World.AtHome();
        World.NewAccount(me => me.Credentials.Email = NakamaConnection.ToPhoneEmail("09121234567"));
        var popup = game.Open<ChangeAccountWithPhonePopup>();
        Write(game, popup.phoneInput, "09121234567");
        Tap(game, popup.submitPhoneButton);
        Write(game, Arrived<PhoneCodePopup>(game).codeInput, "0000");
        game.Line.LoseAnswerTo(NakamaConnection.LastOnlineRpc);
        Host.Run(() => game.Get<NakamaConnection>().RPCCall(NakamaConnection.LastOnlineRpc, "{}"));
        // The background call has 3 seconds left when the code is submitted, so it runs out within
        // the 4 seconds played next. Its timeout must not be taken for a missing answer to the
        // code, which the server does reject.
        game.Play(GuardedSocket.RequestSeconds - 3);
        game.Line.Delay = 1;
        Tap(game, popup.submitCodeButton);
        game.Play(4);
        AssertToast(game, "profile.verification_code_incorrect");
    }

    /// <summary>
    /// The server links the address although the device hears nothing. After 12 seconds the device
    /// must have noticed this and claimed the 300 coins.
    /// </summary>
    [Fact]
    public void AnAddressIsLinkedAndPaidThoughTheAnswerWasLost()
    {
        var game = World.AtHome();
        var profile = OwnProfile(game);
        Tap(game, profile.registerEmailBtn);
        game.Line.LoseAnswerTo("/link/custom");
        SignIn(game, Address);
        game.Play(12);
        Assert.Equal(1300, game.Account.Player.coin);
        Arrived<RewardPopup>(game).ClosePopup();
        Assert.False(profile.registerEmailBtn.reward.Active);
    }

    [Fact]
    public void FromAnotherMachineTheEmailEntriesSayThatTheyAreOff()
    {
        var game = World.NewDevice("en");
        // Set before the device goes home, so that its first login already comes from afar.
        game.Line.IsFromAfar = true;
        var profile = OwnProfile(game.AtHome());
        Tap(game, profile.registerEmailBtn);
        AssertToast(game, "profile.email_service_currently_disabled");
        // In this region the button leads straight to the sign-in popup, so its absence shows that
        // this entry is off as well.
        Tap(game, profile.changeAccountBtn);
        Assert.Null(game.Find<EmailSignInPopup>());
    }

    [Fact]
    public void AbroadASignInCanBeCancelledAndATakenAddressIsRefused()
    {
        World.NewAccount(other => other.Credentials.CustomId = Address);
        var game = World.AtHome(region: "en");
        var profile = OwnProfile(game);
        Assert.False(profile.linkPhoneBtn.Active);
        game.Get<GoogleAccountHandler>().Way = new UncheckedSignIn();
        Tap(game, profile.registerEmailBtn);
        Tap(game, Arrived<RegisterEmailPopup>(game).googleSignInButton);
        Tap(game, Arrived<UncheckedSignInPopup>(game).closeButton!);
        Assert.False(ShowsMatchError);

        // Cancelling has left the register popup open, so SignIn can go on from there without
        // tapping the entry again. The taken address then closes that popup.
        SignIn(game, Address);
        Assert.True(Shows(game, "account.this_email_already_used_by") && game.Find<RegisterEmailPopup>() is null);
        Answer(game, "home.ok");
        // The server takes 6 to 128 bytes, and each of these letters has two.
        foreach (var refused in new[] { "no address", "a@b.c", $"{new string('و', 70)}@example.com" })
        {
            Tap(game, profile.changeAccountBtn);
            SignIn(game, refused);
            Assert.True(Shows(game, "account.need_pick_account_enter_game"), refused);
            Answer(game, "home.ok");
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WithoutAServerThePhoneFormSaysSoAndLeavesNoOverlay()
    {
        var game = World.AtHome();
        var popup = game.Open<LinkPhonePopup>();
        game.Type("09121234567");
        // Silenced only now, because the device needs the server to get home and open the form.
        // The overlay has up to 90 seconds to go away by itself.
        game.Line.IsSilent = true;
        Tap(game, popup.submitPhoneButton);
        game.PlayUntil(() => !ShowsLoading, atMost: 90);
        AssertToast(game, "profile.problem_connecting_server");
    }

    [Fact]
    public void ANewcomerIsAskedForANameAfterTheFirstMatch()
    {
        var game = World.AtHome();
        // The flag is stored on the device: it brings up the popup after the match and again after
        // a restart, until a name has been accepted.
        game.Get<AllData>().SetPendingChangeNameOnReturnFromGame();
        EnterMatch(game, GameMode.OfflineBot);
        game.Wait(GameExitConfirmation.QuitGameAsync);
        Arrived<ChangeNamePopup>(game);
        // The news lie in front of it, and the window is closed there.
        game = game.StartAgain().PlayUntilHome();
        var popup = Arrived<ChangeNamePopup>(game);

        // The news come in front of it, as any other popup would.
        game.Wait(() => ClientCoordinator.Instance!.OpenPopup<SettingPopup>());
        Tap(game, Arrived<SettingPopup>(game).closeButton!);
        game.Line.Delay = 0.05;
        // Typed without tapping the field, so the name popup must have the keyboard again once the
        // settings are closed. Enter is pressed twice within the delay of 0.05, and only one
        // request may go out.
        game.Type("Sara");
        game.Press(Key.Enter);
        game.Press(Key.Enter);
        game.Play(1);
        Assert.True(popup.IsDestroyed && Reads(game.Find<HomePanel>()!, "Sara"));
        Assert.Equal("Sara", game.Account.Player.playerName);
        Assert.Single(game.Line.Sent("change_player_name"));
        Assert.False(game.Get<AllData>().HasPendingChangeNameOnReturnFromGame);
    }
}
