/*
 * Each test seats or invites the guest in the host's lobby for two against two, then breaks lines,
 * stops the server or lets somebody leave. Afterwards time is played for the games to reconnect,
 * and the test checks whether they share a lobby again or were rightly kept apart. Blink is the
 * short break, while Cut and Mend with time between them make a long one. AssertTogether describes
 * the healed state: same seats, nobody pending, no error, and the lobby on top.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

/// <summary>The line of somebody breaks who waits in the lobby with a friend.</summary>
public class BrokenLobbyTests : LobbyFixture
{
    readonly Device host, guest;

    public BrokenLobbyTests()
    {
        var games = Friends(2);
        (host, guest) = (games[0], games[1]);
        Choose(host, GameMode.Online2Vs2);
    }

    /// <summary>
    /// The words name whose line breaks, in that order, with the pause in seconds after each break.
    /// In "host guest" with 2 the guest's line breaks 2 seconds after the host's, perhaps in the
    /// middle of the host's recovery.
    /// </summary>
    [Theory]
    [InlineData("guest")]
    [InlineData("host")]
    [InlineData("host guest")]
    [InlineData("host guest", 2)]
    [InlineData("guest host")]
    [InlineData("guest host", 0.1)]
    [InlineData("host host")]
    [InlineData("host host", 2.6)] // The invitations are on their way.
    [InlineData("guest guest host host guest")]
    public void WhoeverIsSoonBackMeetsTheFriendsAgain(string breaks, double pause = 1.2)
    {
        Join(guest, host, Invite(host, guest.UserId), GameMode.Online2Vs2);
        // They would cover the lobby.
        host.TakeThread();
        // Makes the latest news unseen again for the host, so there is something that could pop up
        // after the reconnect. AssertTogether then wants the lobby to be the topmost popup all the
        // same.
        Preferences.Current.Delete($"{new StaticData().newsPref}{World.Settings.Content.Read<NewsItem[]>("news")[^1].id}");
        foreach (var who in breaks.Split(' '))
        {
            Blink(who == "host" ? host : guest);
            World.Play(pause);
        }

        World.Play(12);
        AssertTogether();
        Start(host);
        PlayUntilSeatedTogether(host, guest);
    }

    [Theory]
    [InlineData(1.1)]
    [InlineData(1.2)]
    public void WhoeverHasComeAlongReadsOfNoInvitation(double pause)
    {
        Join(guest, host, Invite(host, guest.UserId), GameMode.Online2Vs2);
        World.Play(6);
        Blink(host);
        World.Play(pause);
        Blink(guest);
        // Looks 40 times within 8 seconds, because an invitation that pops up and vanishes would
        // escape a single check at the end.
        for (var i = 0; i < 40; i++)
        {
            World.Play(0.2);
            Assert.Null(guest.Find<DynamicNotificationPopup>());
        }
    }

    [Fact]
    public void AServerThatStartsAnewBringsThemTogetherAgain()
    {
        Join(guest, host, Invite(host, guest.UserId), GameMode.Online2Vs2);
        World.StopServer();
        World.Play(3);
        World.StartServer();
        World.Play(20);
        AssertTogether();
    }

    [Fact]
    public void AGuestWhoStillSitsInTheOldLobbyComesAlong()
    {
        Join(guest, host, Invite(host, guest.UserId), GameMode.Online2Vs2);
        // The server doesn't hear that the line is dead.
        host.Line.IsSilent = true;
        host.TakeThread();
        // Gives the host a request that stays unanswered on the silent line. After 16 seconds the
        // host has given its lobby up, while the guest still sees two players in the old one.
        host.Get<AllData>().RereadPlayer();
        World.Play(16);
        Assert.Null(LobbyOf(host));
        Assert.Equal(2, Seated(guest).Count);
        host.Line.Mend();
        World.PlayUntil(() => LobbyOf(host) is not null, atMost: 30);
        World.Play(3);
        AssertTogether();
    }

    [Fact]
    public void WhoeverHasNotAnsweredYetIsInvitedAnew()
    {
        Invite(host, guest.UserId);
        Blink(host);
        World.Play(12);
        Assert.Equal([guest.UserId], PartyOf(host).PendingList);
        // The host has a new party since the break, so its id is asked for again. The one that
        // Invite returned belongs to the former party.
        Join(guest, host, host.Get<NakamaConnection>().GetPartyId(), GameMode.Online2Vs2);
        AssertTogether();
    }

    /// <summary>
    /// The number is the time between pressing accept and the break, and its sign gives the order:
    /// with -0.02 the line breaks before the press, with 0.3 it breaks 0.3 seconds after it.
    /// </summary>
    [Theory]
    [InlineData(-0.02)] // The game hasn't heard of it yet.
    [InlineData(0)]
    [InlineData(0.06)]
    [InlineData(0.12)]
    [InlineData(0.3)]
    [InlineData(1)]
    public void ABreakAroundTheJoinIsNoRefusal(double after)
    {
        Invite(host, guest.UserId);
        var row = guest.Open<NotificationPopup>();
        row.StartAt(NotificationPopupType.GameInvite);
        guest.Play(2);
        if (after < 0)
            Blink(guest);
        guest.Press(guest.Find<GameInviteNotificationItem>()!.acceptButton);
        guest.Play(Math.Abs(after));
        if (after >= 0)
            Blink(guest);
        World.Play(12);
        AssertTogether();
    }

    /// <summary>
    /// The sentence itself steers the test through the words in it, so a new case has to use the
    /// same ones. Whoever is away must be told within 60 seconds after the line is mended and find
    /// the home panel usable.
    /// </summary>
    [Theory]
    [InlineData("the guest is away for long")]
    [InlineData("the host is away for long")]
    [InlineData("the host is away for long, and still alone")]
    [InlineData("the host starts without the guest")]
    [InlineData("the host leaves without the guest")]
    [InlineData("the guest is banned")]
    [InlineData("the host is banned")]
    public void WhoeverCannotComeBackIsTold(string how)
    {
        var partyId = Invite(host, guest.UserId);
        if (!how.Contains("alone"))
            Join(guest, host, partyId, GameMode.Online2Vs2);
        // In the cases with "without" the host acts while the guest is away. Otherwise the one
        // named first is away, so "the host is banned" cuts the host's line.
        var away = how.StartsWith("the guest") || how.Contains("without") ? guest : host;
        away.Line.Cut();
        // 61 seconds are too long to be brought back. The 2 seconds would be short enough, so
        // there it has to be the start, the leaving or the ban that prevents it.
        World.Play(how.Contains("long") ? 61 : 2);
        if (how.Contains("starts"))
            Start(host);
        else if (how.Contains("leaves"))
            Leave(host, isAsked: false);
        else if (how.Contains("banned"))
            World.Change(away.UserId, me => (me.Player.banned, me.Player.bannedUntil) = (true, World.Now.AddHours(5).ToUnixTimeSeconds()));
        away.Line.Mend();
        away.PlayUntil(() => Shows(away, "matchmaking.match_not_made"), atMost: 60);
        away.Play(1);
        AssertHomeUnharmed(away);
    }

    /// <summary>
    /// As long as the guest hasn't confirmed that the lobby is gone, the host's return takes them
    /// along without a question. After OK the guest may be doing something else and gets an
    /// ordinary invitation that names the host.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyWhoStillReadsThatTheHostIsGoneComesAlongUnasked(bool hasRead)
    {
        Join(guest, host, Invite(host, guest.UserId), GameMode.Online2Vs2);
        host.Line.Cut();
        World.Play(2);
        Assert.True(Shows(guest, "game.game_was_disbanded_by_its"));
        if (hasRead)
            Press(guest, "home.ok");
        host.Line.Mend();
        World.Play(6);
        Assert.Equal(!hasRead, LobbyOf(guest) is not null);
        Assert.Equal(hasRead, Shows(guest, "notif.have_game_request_from", RichText.Name(host.Account.Player.playerName!)));
    }

    /// <summary>
    /// The counterpart to the quick return: a minute after the host has left, a new invitation must
    /// not pull the guest into the lobby.
    /// </summary>
    [Fact]
    public void LongAfterwardsAnInvitationWaitsForThePlayer()
    {
        Join(guest, host, Invite(host, guest.UserId), GameMode.Online2Vs2);
        Leave(host, isAsked: true);
        World.Play(61);
        Choose(host, GameMode.Online2Vs2);
        Invite(host, guest.UserId);
        World.Play(3);
        Assert.Null(LobbyOf(guest));
    }

    /// <summary>
    /// In the host's cases the line is silent while leaving, so the server still believes the host
    /// to be there when the line comes back. In the guest's case the host sits alone, and that
    /// lobby isn't restored after the break either.
    /// </summary>
    [Theory]
    [InlineData("guest")]
    [InlineData("host")]
    [InlineData("host in the search")]
    public void WhoeverHasLeftOnPurposeIsNotBroughtBack(string who)
    {
        Join(guest, host, Invite(host, guest.UserId), GameMode.Online2Vs2);
        if (who.Contains("search"))
            Start(host);
        World.Play(1);
        // What the host presses is heard by nobody.
        host.Line.IsSilent = who != "guest";
        Leave(who == "guest" ? guest : host, isAsked: true);
        Blink(host);
        World.Play(12);
        Assert.Null(LobbyOf(host));
        Assert.Null(LobbyOf(guest));
    }

    /// <summary>
    /// No time is played between the two, so the connection is lost but a new one can be made at
    /// once.
    /// </summary>
    static void Blink(Device game)
    {
        game.Line.Cut();
        game.Line.Mend();
    }

    void AssertTogether()
    {
        Assert.Equal([host.UserId, guest.UserId], Seated(host));
        Assert.Equal([host.UserId, guest.UserId], Seated(guest));
        Assert.Empty(PartyOf(host).PendingList);
        Assert.All([host, guest], game =>
        {
            // Coordinator and error signs are those of the game that holds the thread. Without
            // this both rounds would look at the same game.
            game.TakeThread();
            Assert.False(ShowsHomeError || ShowsMatchError || ShowsLoading);
            Assert.Same(LobbyOf(game), ClientCoordinator.Instance!.TopPopup);
        });
    }
}
