/*
 * Breaks Sara's connection to the real server in various ways during a match and checks that the
 * game finds its way back to the table, or shows the match error where it should. Each test calls
 * Begin first, because that creates the match and both games, and then lets simulated time run
 * with Play and PlayUntil while it cuts, mends, slows or silences Sara.Line. A return is proved by
 * TimesBack, which counts messages her line has sent and is not reset between breaks, so later
 * breaks in a test expect higher numbers.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

/// <summary>A line that breaks in a match of the real server, and that the game tries to mend by itself.</summary>
public sealed class MendedLineTests : RunningMatch
{
    [Fact]
    public void HoweverSoonTheLineBreaksAgainItIsMendedWithoutAWord()
    {
        Begin();
        Match.PlayUntil(() => Me.dice.IsClickable, atMost: 200);
        // The loop variable is also the expected number of returns: after the third break
        // TimesBack has to reach 3 within 2 s.
        for (var time = 1; time <= 4; time++)
        {
            BreakLine();
            // Waiting for the error as well ends the wait as soon as mending fails, and the
            // assertion below then reports it.
            Sara.PlayUntil(() => TimesBack == time || ShowsMatchError, atMost: 2);
            Sara.Play(1);
            Assert.False(ShowsMatchError || ShowsLoading);
        }

        // Counted before quitting, so that an equal count a second later shows that a game that
        // has quit does not log in again.
        var logins = Sara.Line.Sent(LogIn).Count;
        // What was posted while it quits still runs.
        Sara.Quit();
        Sara.Play(1);
        Assert.Equal(logins, Sara.Line.Sent(LogIn).Count);
    }

    [Fact]
    public void WhoGoesOnPressingWhileTheLineIsMendedPressesNothingThatComesToLight()
    {
        Begin();
        Match.PlayUntil(() => Me.dice.IsClickable, atMost: 200);
        // The slower line stretches the mending, so that there is time to press while the loading
        // popup is up.
        Sara.Line.Delay = 0.2;
        BreakLine();
        Sara.PlayUntil(() => LoadingPopup.Instance!.IsSeen, atMost: 1);
        while (ShowsLoading)
        {
            Assert.True(LoadingPopup.Instance!.IsSeen);
            Sara.Press(Me.dice.ScreenRect.Center);
        }

        // This press goes to a place on the screen, not to the die itself, just after the loading
        // has gone. The die must still be clickable 0.4 s later, so neither this press nor the
        // earlier ones reached it; the press on the die below shows that it does work.
        Sara.Press(Me.dice.ScreenRect.Center);
        Sara.Play(0.4);
        Assert.True(Me.dice.IsClickable);
        Sara.Press(Me.dice);
        Assert.False(Me.dice.IsClickable);
    }

    [Fact]
    public void AWholeMatchOnALineThatBreaksAgainAndAgainNeedsNoPress()
    {
        Begin();
        LetSaraPlay();
        Sara.Line.Delay = 0.2;
        // At the check, breaks is the number of breaks so far: 0 in the first round, and 1 in the
        // second, when the first break must have been mended. A missed return therefore fails one
        // round later.
        for (var breaks = 0; Match.Server.Phase != MatchPhase.Over; breaks++)
        {
            // Between 30 and 40 s from now, so that the breaks fall into different moments of the
            // turns.
            var next = World.Seconds + 30 + (World.Random.NextDouble() * 10);
            Match.PlayUntil(() => World.Seconds >= next || Match.Server.Phase == MatchPhase.Over);
            // The match may end while she is on her way back.
            Assert.True(TimesBack == breaks || Match.Server.Phase == MatchPhase.Over);
            BreakLine();
        }

        Assert.False(Match.HasFaultyTable);
        Assert.Equal(0, Seat.TurnsMissedInARow);
    }

    /// <param name="away">So many seconds nothing gets through.</param>
    /// <param name="breaksAt">What the server has heard when the new line breaks in its turn, if it does.</param>
    /// <param name="error">When it comes, if it does.</param>
    [Theory]
    [InlineData(3.5, false, null, null)]
    [InlineData(12, false, null, 5.0)]
    [InlineData(12, true, null, 5.0)]
    [InlineData(0, false, "status_update", null)]
    [InlineData(0, false, "get_inventory_for_user", null)]
    [InlineData(0, false, "match_join", null)]
    [InlineData(0, false, "match_data_send", null)]
    public void ALineThatStaysBrokenIsTriedUntilItIsBack(double away, bool isSilent, string? breaksAt, double? error)
    {
        Begin();
        Match.PlayUntil(() => Me.dice.IsClickable, atMost: 200);
        Sara.Line.Cut();
        var start = World.Seconds;
        // A silent line has to accept connections, and a line that breaks in its turn has to carry
        // messages first, so both are mended at once. Otherwise the line stays cut until the time
        // away is over.
        if (isSilent || breaksAt is not null)
            Sara.Line.Mend();
        // Set after Mend, which also ends a silence.
        Sara.Line.IsSilent = isSilent;
        if (breaksAt is not null)
        {
            // The same message may have been sent when the match began, so only one beyond this
            // count belongs to the new connection.
            var heard = Sara.Line.Sent(breaksAt).Count;
            Sara.PlayUntil(() => Sara.Line.Sent(breaksAt).Count > heard, atMost: 5);
            BreakLine();
        }

        // Measured from the cut: an error due at 5.0 has to come between 4.5 and 5.5 s after it.
        if (error is { } due)
        {
            Sara.PlayUntil(() => ShowsMatchError, atMost: 6);
            Assert.InRange(World.Seconds - start, due - 0.5, due + 0.5);
        }

        // The time already spent waiting for the error counts too: after an error at 5 s, a line
        // that is away for 12 s stays broken for about 7 s more.
        while (World.Seconds - start < away)
            Sara.Play(0.1);
        // The limit below depends on what the game may be waiting for now: 18 s if a try may still
        // hang, 8 s after the 12 s break, and 2 s after the short ones.
        Sara.Line.Mend();
        // A try that hangs lasts for 10 s.
        Sara.PlayUntil(() => Sara.Get<ConnectionService>().IsSocketConnected, atMost: isSilent ? 18 : away > 5 ? 8 : 2);
        Assert.False(ShowsMatchError);
        Sara.PlayUntil(() => TimesBack > 0, atMost: 3);
        Sara.Play(1);
        Assert.False(ShowsMatchError || ShowsLoading);
    }

    [Fact]
    public void WhoGoesOnAtAnotherComputerKeepsTheSeatUntilSomebodyPressesAtTheFirst()
    {
        Begin();
        // A second client logs in under Sara's name and joins the same match, which takes the seat
        // from her game.
        new BareClient(World, Sara.Name).LogIn().Connect().Ask("match_join", new { match_id = Match.Server.Id });
        var logins = Sara.Line.Sent(LogIn).Count;
        Assert.InRange(SecondsUntil(Sara, () => ShowsMatchError), 17, 25.5);
        // With the error already up, a new break must not start the mending again: in 60 s no
        // log-in may be sent, or the two computers would take the seat from each other in turn.
        BreakLine();
        Sara.Play(60);
        Assert.True(ShowsMatchError);
        Assert.Equal(logins, Sara.Line.Sent(LogIn).Count);
        Retry();
        PlayUntilBack();
        // Once a press has brought her back, mending by itself works again, so the second return
        // needs no press.
        BreakLine();
        Sara.PlayUntil(() => TimesBack == 2, atMost: 3);
    }

    [Fact]
    public void WhoHasComeHomeByTryingAgainIsNotLedIntoWhatIsPlayedAtAnotherComputer()
    {
        Begin();
        // Stopping the server ends the match, so the retry after its restart leads home and not to
        // the table.
        World.StopServer();
        Sara.PlayUntil(() => ShowsMatchError, atMost: 6);
        World.StartServer();
        Retry();
        Sara.PlayUntilHome();
        Press(Sara, "home.ok");
        var match = World.Do(server => server.Get<Matches>().Create(GameMode.Online4Player, [[Sara.UserId]]));
        new BareClient(World, Sara.Name).LogIn().Connect().Ask("match_join", new { match_id = match.Id });
        BreakLine();
        Sara.Play(30);
        Assert.True(ClientCoordinator.IsInHomeScene && Sara.Get<ConnectionService>().IsSocketConnected);
    }

    [Fact]
    public void ALineThatDiesWithoutAWordIsMended()
    {
        Begin();
        Sara.Line.IsSilent = true;
        // Nothing is cut here, so the game has to notice by itself that no answers come, and give
        // up the socket within 24.5 s.
        Sara.PlayUntil(() => !Sara.Get<ConnectionService>().IsSocketConnected, atMost: 24.5);
        Sara.Line.Mend();
        Sara.PlayUntil(() => TimesBack == 1, atMost: 20);
    }

    /// <param name="seconds">After the break, when Sara wants to send it.</param>
    [Theory]
    [InlineData(0.4)]
    [InlineData(2)]
    [InlineData(20)]
    public void HalfALineInTheChatOutlivesABreak(double seconds)
    {
        Begin();
        Sara.Play(1);
        GameUICache.GetOrLoadSync<GameChatPanel>()!.Open();
        Sara.Play(1);
        Sara.Type("hel");
        Sara.Line.Delay = 0.2;
        BreakLine();
        Sara.Play(0.3);
        Sara.Type("lo");
        // Counted from the break, of which 0.3 s have passed: for 0.4, Enter follows 0.1 s after
        // the last letters.
        Sara.Play(seconds - 0.3);
        Sara.Press(Key.Enter);
        Sara.Play(0.1);
        Assert.False(ShowsMatchError);
        Sara.PlayUntil(() => TimesBack == 1, atMost: 9);
        Sara.Play(1);
        var chat = Sara.Find<GameChatPanel>()!;
        // Up to 2 s the line is still being mended, so Enter sends nothing and the text stays for
        // the button. At 20 s she is back, and Enter itself has sent it.
        Assert.Equal(seconds < 9 ? "hello" : "", chat.Find<TextField>()!.Text);
        if (seconds < 9)
            Sara.Press(chat.Find<IconButton>("Send")!);
        Sara.Play(1);
        // Exactly one message shows that an Enter during the break was not kept and sent in
        // addition to the button's.
        Assert.Single(Other.Root.FindAll<ChatMessage>());
    }

    [Fact]
    public void WhatWasAskedForAsTheLineBrokeMayHaveBeenDone()
    {
        Begin();
        Sara.TakeThread();
        Host.Run(() => GameAvatarHolder.ShowProfile(Sara.Find<GameManager>()!.FindPlayerByUserId(Other.UserId)!.config.playerInfo));
        Sara.PlayUntil(() => Sara.Find<GameOthersProfilePopup>() is { friendRequest.ActiveInTree: true }, atMost: 10);
        Sara.Play(1);
        Sara.Line.Delay = 0.2;
        Sara.Press(Sara.Find<GameOthersProfilePopup>()!.friendRequest);
        // Breaking as soon as the request is sent, on a slow line, leaves its answer outstanding.
        // The game can't know whether the server acted on it, so the notice speaks of a missing
        // answer.
        Sara.PlayUntil(() => Sara.Line.Sent("send_friend_request").Count == 1, atMost: 1);
        BreakLine();
        Sara.PlayUntil(() => TimesBack == 1, atMost: 9);
        Assert.Equal(LocalizationManager.NormalizeForDisplay(LocalizationManager.Get("error.no_answer")), TextCautionNotif.instance!.Find<Label>()!.Text);
    }
}
