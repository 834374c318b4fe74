/*
 * Tests voice chat from the button on one device to the sound and the microphone light on another.
 * Most tests call SitDown first, so that the players have joined the voice room, then Hold and
 * LetGo to talk, and Hum to measure who hears it. Sara speaks and Other listens unless a test says
 * otherwise. World.Play moves all devices and the server together, while playing or waiting on one
 * device is used for steps that concern just that one.
 */
using System.Numerics;

namespace Brelta.Client.Tests.Game;

/// <summary>Real games at the server's table, with a tone in Sara's microphone.</summary>
public sealed class VoiceTests : RunningMatch
{
    readonly TestTone tone = new();

    static PlayerVoiceHandler Button(Device game) => game.Find<PlayerVoiceHandler>()!;

    /// <summary>
    /// Sara's card as the given device shows it: HerMicOn(Other) is what Other sees of her, and
    /// HerMicOn(Sara) what she sees of herself.
    /// </summary>
    PlayerMuteHandler HerMicOn(Device game) => game.Find<GameManager>()!.FindPlayerByUserId(Sara.UserId)!.playerDisplay!.muteHandler;

    void SitDown()
    {
        Begin();
        // Gives the voice connection time to join; a press before that could be refused.
        World.Play(6);
    }

    void PlayAnotherMatch()
    {
        // Both have to be home before the new match is made with the same two devices.
        foreach (var game in new[] { Sara, Other })
        {
            game.Wait(SettingHomePanel.QuitGame);
            game.PlayUntilHome();
        }

        _ = new OnlineMatch(GameMode.Online4Player, Sara, Other);
        World.Play(6);
    }

    /// <summary>
    /// Sends only the press, so the button stays held through whatever follows until LetGo, which
    /// uses the same pointer number 0.
    /// </summary>
    void Hold()
    {
        Sara.Receive(new PointerDown(0, Button(Sara).ScreenRect.Center));
        World.Play(0.1);
    }

    void LetGo()
    {
        // The release comes at the origin and not on the button, and must end the talking all the
        // same.
        Sara.Receive(new PointerUp(0, Vector2.Zero));
        World.Play(0.2);
    }

    /// <summary>For each listener, the share of a second in which the tone is heard, once it has had time to arrive.</summary>
    double[] Hum(params Device[] listeners)
    {
        // 20 frames are left out while the sound travels, and the next 60 are counted. A result of
        // 1 therefore means no silent frame at all; a single gap gives 59/60 and fails the test.
        const int Lead = 20, Counted = 60;
        var heard = new int[listeners.Length];
        for (var frame = 0; frame < Lead + Counted; frame++)
        {
            // The order matters within a frame: the microphone is fed, the world carries the
            // sound, and then the listeners take it out.
            Sara.Microphone.Feed(tone.Next(HeadlessHost.FrameTime));
            World.Play(HeadlessHost.FrameTime);
            // Listen stands before the check for the lead, so the sound of the first 20 frames is
            // taken out as well and can't pile up and be counted later.
            foreach (var (at, listener) in listeners.Index())
                heard[at] += TestTone.Loudness(listener.Listen(HeadlessHost.FrameTime)) > TestTone.Audible && frame >= Lead ? 1 : 0;
        }

        return [.. heard.Select(count => (double)count / Counted)];
    }

    static void AssertToast(Device game, string key) =>
        Assert.Contains(game.Find<TextCautionNotif>()!.FindAll<Label>(), line => line.ActiveInTree && line.Text == LocalizationManager.Get(key));

    /// <summary>
    /// With 10, each tenth sound is lost on Sara's line, and the listener must still hear no gap.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void SheIsHeardInHerMatchOnlyAndOnlyWhileSheHoldsTheButton(int losesEveryNth)
    {
        SitDown();
        var stranger = OnlineMatch.People(World, 1)[0];
        _ = new OnlineMatch(GameMode.Online4Player, stranger);
        World.Play(1);
        // The stranger has to be in a voice room, or their silence below would prove nothing.
        Assert.True(stranger.Find<VoiceManager>()!.IsJoined);
        Sara.Line.LosesEveryNthSound = losesEveryNth;
        // The tone is already playing into her microphone here, but nobody may hear it before she
        // presses.
        Assert.Equal([0], Hum(Other));

        Hold();
        // A finger that slides off the button keeps talking; only lifting it ends that.
        Sara.Receive(new PointerMove(0, Vector2.Zero));
        // The shares stand in the order of the listeners: Other hears her, she doesn't hear
        // herself, and the other match hears nothing.
        Assert.Equal([1, 0, 0], Hum(Other, Sara, stranger));
        Assert.True(HerMicOn(Other).Mic.IsTalking);

        LetGo();
        Assert.False(Sara.Microphone.IsOpen || HerMicOn(Other).Mic.IsTalking);
        Assert.Equal([0], Hum(Other));
        Assert.Empty(Match.Faults);
    }

    [Fact]
    public void WhoMinimisesTheWindowHearsTheOthersAndIsHeardNoMore()
    {
        SitDown();
        Hold();
        // A hidden window goes on listening, but hiding the speaker's shuts the microphone
        // although the button was never let go.
        Other.IsHidden = true;
        Assert.Equal([1], Hum(Other));
        Sara.IsHidden = true;
        World.Play(0.2);
        Assert.False(Sara.Microphone.IsOpen || HerMicOn(Other).Mic.IsTalking);
        Assert.Equal([0], Hum(Other));
    }

    [Fact]
    public void HerLightStaysOnWhileTheTurnsGoBy()
    {
        SitDown();
        // She starts during Other's turn, so that the turn changes while she talks, which must not
        // put out the light on either device.
        Match.PlayUntil(() => Match.Server.Turn.Seat == Match.SeatOf(Other));
        Hold();
        Match.PlayUntil(() => Match.Server.Turn.Seat != Match.SeatOf(Other));
        World.Play(1);
        Assert.True(HerMicOn(Other).Mic.IsTalking && HerMicOn(Sara).Mic.IsTalking);
    }

    [Fact]
    public void WhoComesBackSeesWhoIsTalking()
    {
        SitDown();
        Match.PlayUntil(() => Match.Server.Turn.Seat == Seat);
        Hold();
        Other.Line.Cut();
        World.Play(1);
        Other.Line.Mend();
        World.Play(4);
        // It is still the same turn, so the light can't come from cards redrawn for a new one; the
        // returning device had to learn it by itself.
        Assert.Same(Seat, Match.Server.Turn.Seat);
        Assert.True(HerMicOn(Other).Mic.IsTalking);
    }

    [Fact]
    public void AMuteHoldsAtOnceAndInTheNextMatchAndADamagedOneReadsAsNone()
    {
        SitDown();
        Other.TakeThread();
        // Cut-off JSON must count as nobody muted. The press below then mutes her; had it been
        // read as a mute, it would lift it.
        Preferences.Current.Set(PhotonVoicePlayerStates._key, "{\"cut");
        Hold();
        Other.Press(HerMicOn(Other));
        Assert.Equal([0], Hum(Other));
        LetGo();
        PlayAnotherMatch();
        Hold();
        // The mute was stored by user, so it is there in the next match without another press.
        Assert.True(HerMicOn(Other).isMute);
        Assert.Equal([0], Hum(Other));
        Other.Press(HerMicOn(Other));
        Assert.Equal([1], Hum(Other));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AfterAPauseOrALostLineTheMicrophoneIsShutAndVoiceIsBack(bool isPause)
    {
        SitDown();
        if (isPause)
        {
            // She is still holding the button when the pause comes, and no release is ever sent.
            Hold();
            Sara.SetPaused(true);
            World.Play(2);
            Sara.TakeThread();
            Sara.SetPaused(false);
        }
        else
        {
            CutLine();
            World.Play(5);
        }

        Retry();
        // Being back in the match comes first, and voice gets another 1.5 s to join again.
        Sara.PlayUntil(() => TimesBack > 0, atMost: 20);
        Sara.Play(1.5);
        // The microphone must be shut after the return, until she presses anew.
        Assert.False(Sara.Microphone.IsOpen || ShowsLoading || ShowsMatchError);
        Hold();
        Assert.Equal([1], Hum(Other));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutAMicrophoneThePressSaysSoAndTheOthersAreStillHeard(bool isPulledOutLater)
    {
        SitDown();
        // In one case the microphone is missing from the start and the press fails at once; in the
        // other it is pulled out during the press. Both end with the same message and a button
        // that isn't held.
        Other.Microphone.IsPluggedIn = isPulledOutLater;
        Other.Receive(new PointerDown(0, Button(Other).ScreenRect.Center));
        World.Play(0.3);
        Assert.Equal(isPulledOutLater, Button(Other).isHoldingMic);
        Other.Microphone.IsPluggedIn = false;
        World.Play(0.3);
        AssertToast(Other, "chat.enable_voice_chat_need_allow");
        Assert.False(Button(Other).isHoldingMic);
        // Other can't speak now but must still hear.
        Hold();
        Assert.Equal([1], Hum(Other));
    }

    [Fact]
    public void ARefusedJoinIsTriedMoreAndMoreSeldomHoweverOftenSheAsks()
    {
        // The client takes this pass for a good one, but the join with it is refused. Each new try
        // asks for a pass again, so the number of these calls shows how often it tries.
        World.Script("get_voice_pass", _ => new { success = true, pass = "forged" });
        SitDown();
        // 15 presses of about 0.3 s each must not bring a try apiece: over roughly 130 s in all, 5
        // to 10 calls are allowed.
        for (var press = 0; press < 15; press++)
        {
            Hold();
            LetGo();
        }

        World.Play(120);
        Assert.InRange(Sara.Line.Sent("get_voice_pass").Count, 5, 10);
        World.Unscript("get_voice_pass");
        // Whoever hasn't joined is sent away after 15 s, and that begins the longest pause anew.
        Sara.PlayUntil(() => Sara.Find<VoiceManager>()!.IsJoined, atMost: 15 + 31);
    }

    /// <summary>The inventory stands for the calls that the start of the game doesn't wait for any longer than 5 s.</summary>
    [Theory]
    [InlineData("get_voice_pass")]
    [InlineData("get_inventory_for_user")]
    public void AnAnswerThatIsLostInAMatchCostsNoMoreThanWhatWasAskedFor(string call)
    {
        // The forged pass keeps her out of the room, so after the script is lifted she still has
        // to ask for another one.
        World.Script("get_voice_pass", _ => new { success = true, pass = "forged" });
        SitDown();
        World.Unscript("get_voice_pass");
        var before = Sara.Line.Sent(call).Count;
        Sara.Line.LoseAnswerTo(call);
        Sara.Get<AllData>().RereadPlayer();
        // Waits until the call whose answer gets lost has really been sent; without this the
        // checks below could pass before anything happened.
        Sara.PlayUntil(() => Sara.Line.Sent(call).Count > before, atMost: 31);
        // Time for the lost answer to do harm: the connection must stand, with neither an error
        // nor a loading screen.
        World.Play(9);
        Assert.True(Sara.Get<NakamaConnection>().IsConnected);
        Assert.False(ShowsHomeError || ShowsMatchError || ShowsLoading);
        Sara.PlayUntil(() => Sara.Find<VoiceManager>()!.IsJoined, atMost: 60);
    }

    [Fact]
    public void WithoutTheVoiceServerTheMatchPlaysOn()
    {
        var games = OnlineMatch.People(World, 2);
        // Blocked before the match begins, so this player never reaches the voice server, and six
        // turns must still be completed.
        games[0].Line.BlocksVoice = true;
        var match = new OnlineMatch(GameMode.Online4Player, games);
        match.PlayUntil(() => match.Server.TurnsCompleted >= 6);
        Assert.False(games[0].Find<VoiceManager>()!.IsConnected);
        match.Verify();
    }

    [Fact]
    public void WithoutALineToTheRoomThePressSaysSoAndNobodySeesHerTalk()
    {
        SitDown();
        // Here the line goes after she has joined. The press must be refused on her side and leave
        // no light on either device.
        Sara.Line.BlocksVoice = true;
        World.Play(0.3);
        Hold();
        World.Play(0.2);
        AssertToast(Sara, "chat.voice_chat_currently_disabled");
        Assert.False(Button(Sara).isHoldingMic || Sara.Microphone.IsOpen || HerMicOn(Sara).Mic.IsTalking || HerMicOn(Other).Mic.IsTalking);

        LetGo();
        Sara.Line.BlocksVoice = false;
        // She joins again by herself within 5 s, but the refused press isn't taken up; she has to
        // press anew.
        Sara.PlayUntil(() => Sara.Find<VoiceManager>()!.IsJoined, atMost: 5);
        Hold();
        Assert.Equal([1], Hum(Other));
    }

    [Fact]
    public void WhereThereIsNoRoomTheButtonLightsUpAllTheSame()
    {
        var game = World.AtHome();
        EnterMatch(game, GameMode.FakeOnline4Player);
        // Waits until the button is the topmost node at its middle, since a press before that
        // would land on whatever covers it.
        game.PlayUntil(() => game.Input.NodeAt(Button(game).ScreenRect.Center) == Button(game), atMost: 30);
        game.Receive(new PointerDown(0, Button(game).ScreenRect.Center));
        game.Play(0.5);
        Assert.True(Button(game).isHoldingMic);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void SwitchedOffByThePlayerOrTheServerNothingConnectsOrRecords(bool byPlayer)
    {
        // The server allows voice just when the player is the one to switch it off, so each case
        // has a single cause.
        World.Server.Content.Edit("game-info", info => info["voice_chat_available"] = byPlayer);
        var game = OnlineMatch.People(World, 1)[0];
        if (byPlayer)
        {
            var settings = game.Open<SettingPopup>();
            game.Press(game.Find<VoiceChatToggle>()!.voiceButton);
            game.Press(settings.closeButton!);
        }

        _ = new OnlineMatch(GameMode.Online4Player, game);
        game.PlayUntil(() => game.Input.NodeAt(Button(game).ScreenRect.Center) == Button(game), atMost: 30);
        game.Receive(new PointerDown(0, Button(game).ScreenRect.Center));
        World.Play(0.3);
        Assert.False(game.Microphone.IsOpen);
        Assert.Empty(game.Line.Sent("get_voice_pass"));
        // The player's own switch also disables the mute buttons on the cards, while the server's
        // leaves them usable.
        Assert.Equal(!byPlayer, GameManager.Instance!.playerList[1].playerDisplay!.muteHandler.Interactable);
        if (!byPlayer)
            AssertToast(game, "chat.voice_chat_currently_disabled");
    }

    [Fact]
    public void TheSwitchLeavesTheRoomOfTheRunningMatchAndEntersItAgain()
    {
        SitDown();
        // Voice is on at the start, so it is switched off first and then on again, all within the
        // same match.
        foreach (var isOn in new[] { false, true })
        {
            Sara.Press(Sara.Find<GameSettingOpenButton>()!);
            Sara.Play(1);
            Sara.Press(Sara.Find<VoiceChatToggle>()!.voiceButton);
            Sara.Press(Sara.Find<GameSettingPopup>()!.closeButton!);
            World.Play(2);
            Assert.Equal(isOn, Sara.Find<VoiceManager>()!.IsJoined);
            Assert.Equal(isOn, Button(Sara).Interactable);
            Assert.Equal(isOn, Sara.Find<GameManager>()!.FindPlayerByUserId(Other.UserId)!.playerDisplay!.muteHandler.Interactable);
            Hold();
            Assert.Equal([isOn ? 1 : 0], Hum(Other));
            LetGo();
        }
    }

    [Fact]
    public void WhoeverIsBlockedIsNeitherSeenNorHeardAndTheirButtonLiftsTheMuteForThisMatch()
    {
        SitDown();
        var blocks = Other.Get<AllData>().Friends;
        // She is already talking when the block comes, so it has to silence a running voice and
        // put out its light.
        Hold();
        Other.Wait(() => blocks.BlockPlayer(Sara.UserId));
        Assert.True(HerMicOn(Other).isMute);
        Assert.False(HerMicOn(Other).Mic.IsTalking);
        LetGo();
        Hold();
        Assert.Equal([0], Hum(Other));
        Assert.False(HerMicOn(Other).Mic.IsTalking);
        Assert.Equal((0, 0, 0), SeenOfHer());

        // Pressing the button lifts only the mute: she is heard again although the block still
        // stands.
        Other.Press(HerMicOn(Other));
        Assert.Equal([1], Hum(Other));
        // The lifted mute has to survive a lost line within the match, and to be gone in the next
        // one, where the block mutes her again.
        Other.Line.Cut();
        World.Play(1);
        Other.Line.Mend();
        World.Play(5);
        Assert.False(HerMicOn(Other).isMute);
        Assert.Equal([1], Hum(Other));
        LetGo();
        PlayAnotherMatch();
        Assert.True(HerMicOn(Other).isMute);
        Other.Wait(() => blocks.UnblockPlayer(Sara.UserId));
        Assert.False(HerMicOn(Other).isMute);
        // Once unblocked, one message, one sticker and one throw arrive; the same three were kept
        // from Other while the block stood.
        Assert.Equal((1, 1, 1), SeenOfHer());

        (int Lines, int Stickers, int Throws) SeenOfHer()
        {
            Sara.TakeThread();
            Me.SendChatMessage("hello");
            Me.SendSticker(1, StickerPanel.StickerType.Pic);
            Me.SendThrowingItem(0, Other.UserId);
            World.Play(0.5);
            return (Other.Root.FindAll<ChatMessage>().Count(), Other.Root.FindAll<Sticker>().Count(), Other.Root.FindAll<ThrowingItem>().Count());
        }
    }

    [Theory]
    [InlineData(MicrophoneAnswer.Granted, 1)]
    [InlineData(MicrophoneAnswer.Denied, 0)]
    public void TheSettingFollowsThePermission(MicrophoneAnswer answer, int stored)
    {
        var game = World.AtHome();
        // This microphone has no permission yet and answers at once when asked. It is put in place
        // before the settings open.
        game.Own(new Microphone { IsGranted = false, Ask = () => Task.FromResult(answer) });
        game.Open<SettingPopup>();
        var toggle = game.Find<VoiceChatToggle>()!.voiceButton;
        // Without the permission the switch reads as off, both on screen and in the stored
        // setting.
        Assert.False(toggle.IsOn || VoiceChatToggle.IsStoredOn);
        // The press asks for permission. Only a granted one stores 1 and turns the switch on; a
        // denied one leaves 0 and shows the error popup.
        game.Press(toggle);
        game.Play(1);
        Assert.Equal(stored, Preferences.Current.GetInt("VoiceSetting"));
        Assert.Equal(stored == 1, toggle.IsOn);
        Assert.Equal(stored == 0, ErrorPopup.Instance!.IsShowing);
    }
}
