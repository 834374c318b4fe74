/*
 * Checks linking a phone or an address to an account, the reward for it and switching accounts by
 * phone or email, above all when answers are lost or late. World plays the server and holds
 * accounts and sent text messages, while game.Line can delay, drop or script the traffic of one
 * device. A typical test opens a popup, disturbs the line, goes through the form and then compares
 * the server's account with what the game shows. LoseAnswerTo has to be called before the step
 * whose answer shall be lost.
 */
namespace Brelta.Client.Tests.Profile;

public sealed class AccountLinkTests : AccountFixture
{
    /// <summary>
    /// The account has its address on the server from the start, but the reward was never claimed.
    /// Opening the profile must claim it, and opening it again must neither pay nor ask a second
    /// time, hence one sent claim.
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

    /// <summary>
    /// The last sign-in went by email, and a phone was linked afterwards. After a restart the game
    /// must find its way back to the same account, whether it stored a phone password from the
    /// reward claim or nothing at all.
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
        // With the answer lost the server has linked the number, but the device hears of no
        // success. The claim below still works and brings the password that is then saved.
        if (isPaid)
            game.Line.LoseAnswerTo("phone_link_verify");
        Assert.Equal(!isPaid, game.Wait(() => game.Get<NakamaConnection>().VerifyPhoneLinkOtp("09121234567", World.TextMessages[^1].Code, verifyExisting: false)).Success);
        if (isPaid)
            game.Get<NakamaConnection>().SavePhoneLoginPassword(game.Wait(() => game.Get<AllData>().ClaimAccountLinkRewardAsync("phone"))!.phone_login_password);
        game = game.StartAgain().PlayUntilHome();
        Assert.Equal(account, game.Get<NakamaConnection>().GetUserId);
    }

    /// <summary>
    /// One popup goes through three failures in a row: a wrong code, a code that ran out and a
    /// refused claim. The messages are picked by index because each round sends a new one.
    /// </summary>
    [Fact]
    public void AWrongCodeALateOneAndAFailedClaimEachLeaveAWayOn()
    {
        var game = World.AtHome();
        var profile = OwnProfile(game);
        Tap(game, profile.linkPhoneBtn);
        var popup = Arrived<LinkPhonePopup>(game);
        game.Type("9121234567");
        Tap(game, popup.submitPhoneButton);
        Write(game, Arrived<LinkPhonePopup>(game).codeInput, "0000");
        Tap(game, popup.submitCodeButton);
        AssertToast(game, "profile.verification_code_incorrect");
        // Lets the countdown run out; from then on a code cannot be submitted and a new one has to
        // be requested.
        game.Play(120);
        Assert.Equal("00:00", popup.timerText.GetText());
        Assert.False(popup.submitCodeButton.Active);

        Tap(game, popup.resendCodeButton);
        // From here the code is accepted but the claim fails. The button must then ask to verify
        // the phone, so that the player can come back for the reward.
        World.Script("claim_account_link_reward", _ => new { success = false });
        Write(game, Arrived<LinkPhonePopup>(game).codeInput, World.TextMessages[1].Code);
        Tap(game, popup.submitCodeButton);
        AssertToast(game, "common.reward_wasn_t_registered");
        Assert.Equal(LocalizationManager.Get("account.verify_phone"), profile.linkPhoneBtn.label.GetText());

        World.Unscript("claim_account_link_reward");
        Tap(game, Arrived<ThisPlayerProfilePopup>(game).linkPhoneBtn);
        // The number is not typed again, because the reopened form has it already.
        Tap(game, (popup = Arrived<LinkPhonePopup>(game)).submitPhoneButton);
        Write(game, Arrived<LinkPhonePopup>(game).codeInput, World.TextMessages[2].Code);
        // With the delay the popup is closed while the answer is still under way. The reward must
        // arrive all the same, without an error from the closed popup.
        game.Line.Delay = 0.3;
        game.Press(popup.submitCodeButton);
        popup.ClosePopup();
        Arrived<RewardPopup>(game);
        Assert.Equal(1500, game.Account.Player.coin);
        Assert.True(game.Account.Player.phone_verified);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BackLeadsToTheFieldForTheSameCodeUntilAnotherMayBeSent(bool isUnanswered)
    {
        World.NewAccount(me => me.Credentials.CustomId = Address);
        var game = World.AtHome();
        // The server has sent the code although its answer is lost, so the form must still reach
        // the code field once the wait is over.
        if (isUnanswered)
            game.Line.LoseAnswerTo("phone_link_request");
        var popup = SendCodeFrom(game.Open<LinkPhonePopup>());
        game.PlayUntil(() => popup.codeInput.ActiveInTree, atMost: 15);
        game.Play(20);
        Tap(game, popup.backButton);
        Tap(game, popup.submitPhoneButton);
        Assert.True(Arrived<LinkPhonePopup>(game).codeInput.ActiveInTree);
        // The text stands for 90 to 99 seconds left. Had going back and submitting again restarted
        // the countdown, it would show more.
        Assert.StartsWith("01:3", popup.timerText.GetText());
        popup.ClosePopup();
        popup = SendCodeFrom(game.Open<LinkPhonePopup>());
        // Single fails if reopening the popup sent a second message, so the first code must still
        // be the one that counts.
        Write(game, Arrived<LinkPhonePopup>(game).codeInput, World.TextMessages.Single().Code);
        Assert.False(popup.submitCodeButton.Refused);

        // Another player can do nothing with it.
        MoveTo(game, Address);
        // The same number on the same device, but another account: the running countdown forbids a
        // new message, and the code field of the first player must not open.
        popup = SendCodeFrom(game.Open<LinkPhonePopup>());
        AssertToast(game, "profile.it_s_not_time_resend");
        Assert.False(popup.codeInput.ActiveInTree);

        LinkPhonePopup SendCodeFrom(LinkPhonePopup form)
        {
            Write(game, form.phoneInput, "9121234567");
            Tap(game, form.submitPhoneButton);
            return form;
        }
    }

    /// <summary>
    /// Each case loses the answer to another of the three calls that linking needs: sending the
    /// code, checking it and claiming the reward. In all of them the server has done its part, so
    /// the player must end up linked and paid once.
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
        // Long enough for a request without an answer to be given up, so that the code field is
        // there in every case.
        game.Play(12);
        Write(game, popup.codeInput, World.TextMessages.Single().Code);
        Tap(game, popup.submitCodeButton);
        game.Play(15);
        if (call == "claim_account_link_reward")
            AssertToast(game, "error.no_answer");
        // The reward popup is absent when the claim went unanswered, hence the conditional call.
        game.Find<RewardPopup>()?.ClosePopup();
        game.Play(2);
        Assert.Equal(1500, game.Account.Player.coin);
        // The game's own copy of the coins must match the server's, even where the answer that
        // reports them never came.
        Assert.Equal(1500, game.Get<AllData>().thisPlayer!.coin);
        Assert.True(game.Account.Player.phone_verified);
        Assert.Equal(LocalizationManager.Get("account.phone_done"), profile.linkPhoneBtn.label.GetText());
    }

    /// <param name="isReplaced">Another player has got a message since.</param>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void ATextMessageGoesOnceItsCodeWasAccepted(bool moves, bool isReplaced)
    {
        var game = World.AtHome();
        // Switching by phone needs an existing account for that number, which is stored as an
        // email derived from it; linking needs none.
        if (moves)
            World.NewAccount(me => me.Credentials.Email = NakamaConnection.ToPhoneEmail("09121234567"));
        PhoneCodePopup popup = moves ? game.Open<ChangeAccountWithPhonePopup>() : game.Open<LinkPhonePopup>();
        Write(game, popup.phoneInput, "09121234567");
        Tap(game, popup.submitPhoneButton);
        var message = World.TextMessages.Single();
        // Shows the card by hand. With another code on it, it stands for a later message that this
        // popup must not remove.
        TextMessageCard.Show(message.Phone, isReplaced ? "000000" : message.Code);
        foreach (var code in new[] { "0000", message.Code })
        {
            Write(game, popup.codeInput, code);
            Tap(game, popup.submitCodeButton);
            // After "0000" the card stays in every case. After the right code it goes, unless it
            // shows another message.
            Assert.Equal(isReplaced || code != message.Code, game.Find<TextMessageCard>() is not null);
        }
    }

    /// <summary>
    /// The text below the form depends on the host of the server's address: localhost means that
    /// the message appears on this computer, another machine in the network means that it appears
    /// there.
    /// </summary>
    [Theory]
    [InlineData("http://localhost:7350", "account.code_sent_to")]
    [InlineData("http://192.168.7.1:7350", "account.code_at_friend")]
    public void OnlyTheComputerWithTheServerShowsTheCode(string address, string key)
    {
        var game = World.AtHome();
        // The address is changed after the game is at home and before the number is submitted, so
        // the connection itself is untouched.
        ServerLine.Current.Address = new Uri(address);
        var popup = game.Open<LinkPhonePopup>();
        Write(game, popup.phoneInput, "09121234567");
        Tap(game, popup.submitPhoneButton);
        Assert.True(Shows(game, key, "09121234567"));
    }

    /// <summary>
    /// The server accepted the code, but the game cannot know it. The toast must speak of the
    /// missing answer, as calling the code wrong would mislead the player.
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
        // Two sent calls show that the second tap did ask the server again.
        Assert.Equal(2, game.Line.Sent("phone_switch_verify").Count);
    }

    /// <summary>
    /// A background call and the code check overlap, and the timeout of the first must not be taken
    /// for the fate of the second.
    /// </summary>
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
        // Stops 3 seconds before the background call expires. The 4 seconds played after the tap
        // carry it past that limit, while the code's own answer is delayed by 1.
        game.Play(GuardedSocket.RequestSeconds - 3);
        game.Line.Delay = 1;
        Tap(game, popup.submitCodeButton);
        game.Play(4);
        AssertToast(game, "profile.verification_code_incorrect");
    }

    [Fact]
    public void AnAddressIsLinkedAndPaidThoughTheAnswerWasLost()
    {
        var game = World.AtHome();
        var profile = OwnProfile(game);
        Tap(game, profile.registerEmailBtn);
        // The path belongs to the request that links the address. The server carries it out, so
        // the game has to find out by itself that the link exists and claim the reward.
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
        // Set before the game first connects, so it is from afar from the start.
        game.Line.IsFromAfar = true;
        var profile = OwnProfile(game.AtHome());
        Tap(game, profile.registerEmailBtn);
        AssertToast(game, "profile.email_service_currently_disabled");
        Tap(game, profile.changeAccountBtn);
        // The second email entry must refuse as well, without opening its form.
        Assert.Null(game.Find<EmailSignInPopup>());
    }

    [Fact]
    public void AbroadASignInCanBeCancelledAndATakenAddressIsRefused()
    {
        World.NewAccount(other => other.Credentials.CustomId = Address);
        var game = World.AtHome(region: "en");
        var profile = OwnProfile(game);
        // In this region phone numbers cannot be linked, so the button is hidden.
        Assert.False(profile.linkPhoneBtn.Active);
        game.Get<GoogleAccountHandler>().Way = new UncheckedSignIn();
        Tap(game, profile.registerEmailBtn);
        Tap(game, Arrived<RegisterEmailPopup>(game).googleSignInButton);
        Tap(game, Arrived<UncheckedSignInPopup>(game).closeButton!);
        // Cancelling is the player's own choice and must not bring up an error.
        Assert.False(ShowsMatchError);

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
        game.Line.IsSilent = true;
        Tap(game, popup.submitPhoneButton);
        // Waits for the overlay to go away by itself; if it stayed, the player could not use the
        // form again.
        game.PlayUntil(() => !ShowsLoading, atMost: 90);
        AssertToast(game, "profile.problem_connecting_server");
    }
}
