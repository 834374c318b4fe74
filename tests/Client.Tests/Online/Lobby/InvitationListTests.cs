/*
 * Checks the list from which a leader invites friends into the lobby: who stands in it, in which
 * order, and what each invite button says. Friends are games of their own that go online, enter a
 * match, join or decline, and the leader's open list has to follow. Sent marks are read from a
 * card's invitation and compared with the party's PendingList. Other tests delay, lose or refuse
 * answers, or press places on the screen where the cards have just moved.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

public class InvitationListTests : LobbyFixture
{
    /// <summary>
    /// The sent mark belongs to the friend and not to the card: it must still be there after the
    /// friend went offline and came back. A friend in a match moves below the free one, and one who
    /// ends the friendship disappears.
    /// </summary>
    [Fact]
    public void TheListFollowsPresenceAndPartingsAndKeepsItsSentMarks()
    {
        var games = Friends(3);
        var leader = games[0];
        var busy = games[1].UserId;
        var free = games[2].UserId;
        Choose(leader, GameMode.Online4Player);
        Invite(leader, free);
        var list = OpenInvitations(leader);
        Assert.True(list.CardOf(free)!.invitation.IsSent);
        Assert.False(list.CardOf(busy)!.invitation.IsSent);

        games[1].Wait(games[1].Get<ServerHandler>().SetPresenceIngameAsync);
        World.Play(1);
        Assert.True(list.CardOf(busy)!.SiblingIndex > list.CardOf(free)!.SiblingIndex);

        games[1].Close();
        games[2].Close();
        World.Play(1);
        Assert.True(Shows(leader, "friend.no_online_friends"));

        var back = games[2].StartAgain().PlayUntilHome();
        Assert.True(list.CardOf(free)!.invitation.IsSent);

        Assert.True(back.Wait(() => back.Get<AllData>().RemoveFriend(leader.UserId)));
        World.Play(1);
        Assert.Null(list.CardOf(free));
    }

    /// <summary>
    /// The friends' answer takes 0.3 seconds, is refused or never comes. The list has to show the
    /// last known friends at once, and only a real answer may change the name.
    /// </summary>
    [Theory]
    [InlineData(true, "told")]
    [InlineData(true, "refused")]
    [InlineData(true, "lost")]
    [InlineData(false, "told")]
    [InlineData(false, "refused")]
    [InlineData(false, "lost")]
    public void FriendsAreShownAsTheyAreNowOrAsTheyWereLastKnown(bool inLobby, string answer)
    {
        var games = Friends(3);
        var game = games[0];
        var formerName = games[1].Account.Player.playerName;
        games[1].Wait(games[1].Get<ServerHandler>().SetPresenceIngameAsync);
        if (inLobby)
            Choose(game, GameMode.Online4Player);
        game.Play(20);
        // Renamed after 20 seconds of play, so the game knows only the former name until it asks
        // again.
        World.Change(games[1].UserId, friend => friend.Player.playerName = "Renamed");
        if (answer == "lost")
            game.Line.LoseAnswerTo("GET /v2/friend");
        else if (answer == "refused")
            World.Script("GET /v2/friend", _ => throw ApiError.Invalid("no"));
        game.Line.Delay = 0.3;

        game.Press(inLobby ? LobbyOf(game)!.lobbyPlayers[^1].addButton : game.Find<HomePanel>()!.friendButton);
        game.PlayUntil(() => Cards().Count == 2, atMost: 2);
        // 100 steps of 0.02 seconds span the moment of the answer. Neither a status nor the order
        // may flicker in between.
        for (var frame = 0; frame < 100; frame++)
        {
            game.Play(0.02);
            Assert.Equal([OnlineStatusEnum.Online, OnlineStatusEnum.InGame], Cards().Select(card => card.Find<OnlineStatus>()!.Status));
        }

        // The second card is that of games[1], as friends in a match stand below those who are
        // free.
        Assert.Contains(Cards()[1].FindAll<TextPrefab>(), text => text.GetText() == (answer == "told" ? "Renamed" : formerName));
        game.Play(12);
        Assert.Equal(2, Cards().Count);
        Assert.False(ShowsHomeError);

        // The home panel and the lobby use different card types. Sorted by their height on the
        // screen, so that the order checked is the one the player sees.
        List<UserCard> Cards() => [.. game.Root.FindAll<UserCard>().Where(card => card is FriendCard or FriendGameRequestCard).OrderBy(card => card.ScreenRect.Y)];
    }

    /// <summary>
    /// Measures the sheet as soon as it opens, when the clan's card is there but can't be pressed
    /// yet, and again after the answer. Its place has to be reserved from the start, else the
    /// buttons would move under the player's finger.
    /// </summary>
    [Fact]
    public void TheListDoesNotGrowWhileItAsksForAClan()
    {
        var leader = Player();
        Choose(leader, GameMode.Online4Player);
        leader.Line.Delay = 0.3;
        leader.Press(LobbyOf(leader)!.lobbyPlayers[^1].addButton);
        leader.PlayUntil(() => leader.Find<FriendGameRequestPopup>() is not null, atMost: 5);
        var sheet = leader.Find<Sheet>()!;
        leader.Arrange();
        var height = sheet.Bounds.Height;
        Assert.False(leader.Find<ClanInviteCard>()!.SendGroupGamRequest.inviteButton.Interactable);
        leader.Play(2);
        leader.Arrange();
        Assert.Equal(height, sheet.Bounds.Height);
    }

    /// <summary>
    /// Whoever sits in the lobby has no card. After leaving they get one without a sent mark,
    /// though they were invited before.
    /// </summary>
    [Fact]
    public void WhoLeavesTheLobbyIsOfferedAgainInTheOpenList()
    {
        var games = Party(2);
        var list = OpenInvitations(games[0]);
        Assert.Null(list.CardOf(games[1].UserId));
        Leave(games[1], isAsked: true);
        Assert.False(list.CardOf(games[1].UserId)!.invitation.IsSent);
    }

    [Fact]
    public void WhoSaysNotNowCanBeInvitedAgainAtOnce()
    {
        var games = Friends(2);
        var leaderId = games[0].UserId;
        Choose(games[0], GameMode.Online4Player);
        var invitation = OpenInvitations(games[0]).CardOf(games[1].UserId)!.invitation;
        // The second round shows that a refusal doesn't block the next invitation. Both use the
        // same invitation object, so the card has to survive the refusal.
        for (var time = 0; time < 2; time++)
        {
            games[0].Press(invitation.inviteButton);
            games[0].PlayUntil(() => invitation.IsSent, atMost: 5);
            games[1].Wait(() => games[1].Get<ServerHandler>().DeclineGameInviteNotification(games[1].UserId, leaderId));
            games[0].PlayUntil(() => !invitation.IsSent, atMost: 2);
            games[0].Play(0.5);
        }
    }

    /// <summary>
    /// One friend without a seat keeps the list open; the last one to join closes it. A list that
    /// is opened when nobody is left stays open and says so.
    /// </summary>
    [Fact]
    public void TheListClosesWhenItsLastFriendHasJoined()
    {
        var games = Friends(3);
        var leader = games[0];
        Choose(leader, GameMode.Online4Player);
        var partyId = Invite(leader, games[1].UserId, games[2].UserId);
        var list = OpenInvitations(leader);
        Join(games[1], leader, partyId);
        Assert.NotNull(list.CardOf(games[2].UserId));

        games[2].TakeThread();
        // Only started here, so that the wait below can catch the moment in which the list closes.
        Host.Run(() => PartyOf(games[2]).GetInParty(partyId, leader.UserId, GameMode.Online4Player));
        leader.PlayUntil(() => list.IsDestroyed, atMost: 5);
        // Somebody may just be pressing something on it.
        leader.Press(LobbyOf(leader)!.startGameButton.ScreenRect.Center);
        leader.Play(1);
        // The press went to where the start button lies, just as the list vanished above it. It
        // was meant for the list and must not start the search.
        Assert.False(LobbyOf(leader)!.IsMatchmakingActive);

        Assert.True(OpenInvitations(leader).IsAlive());
        Assert.True(Shows(leader, "friend.no_online_friends"));
    }

    /// <summary>
    /// Cards move up when one vanishes and down when one returns. A press at the old place right
    /// after such a move must do nothing, while a press 2 seconds later counts for whoever stands
    /// there.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoTakesThePlaceOfAnotherIsNotInvitedInTheirStead(bool comesBack)
    {
        var games = Friends(3);
        Choose(games[0], GameMode.Online4Player);
        var list = OpenInvitations(games[0]);
        var upper = games[1];
        var lower = games[2];
        // Which friend stands on top isn't given, so it is read from the screen.
        if (list.CardOf(upper.UserId)!.ScreenRect.Y > list.CardOf(lower.UserId)!.ScreenRect.Y)
            (upper, lower) = (lower, upper);
        var button = list.CardOf(upper.UserId)!.invitation.inviteButton.ScreenRect.Center;
        upper.Close();
        games[0].PlayUntil(() => list.CardOf(upper.UserId) is null, atMost: 2);
        if (comesBack)
        {
            // Being in a match sends the lower friend to the bottom, so the one who returns takes
            // the upper place again and pushes the other away from it.
            lower.Wait(lower.Get<ServerHandler>().SetPresenceIngameAsync);
            games[0].Arrange();
            games[0].Play(2);
            upper = upper.StartAgain().PlayUntilHome();
            games[0].PlayUntil(() => list.CardOf(upper.UserId) is not null, atMost: 5);
        }

        games[0].Press(button);
        games[0].Play(2);
        Assert.Empty(PartyOf(games[0]).PendingList);
        games[0].Press(button);
        games[0].Play(2);
        Assert.Equal(comesBack ? upper.UserId : lower.UserId, Assert.Single(PartyOf(games[0]).PendingList));
    }

    /// <summary>
    /// Both invitations start before there is a party. The second has to wait for the one that the
    /// first creates, else the friends would be invited into two different lobbies.
    /// </summary>
    [Fact]
    public void TwoQuickInvitationsShareOneParty()
    {
        var games = Friends(3);
        string[] friendIds = [games[1].UserId, games[2].UserId];
        Choose(games[0], GameMode.Online4Player);

        Assert.All(games[0].Wait(() => Task.WhenAll(friendIds.Select(PartyOf(games[0]).SendPartyInvite))), Assert.True);
        Assert.Single(games[0].Line.Sent("party_create"));
    }

    /// <summary>
    /// After a failure the button must be free again and nobody may be left pending. The lost
    /// answer takes longest, hence the wait of up to 12 seconds.
    /// </summary>
    [Theory]
    [InlineData("level", "level.friend_not_reached_section")]
    [InlineData("refused", "matchmaking.invite_failed")]
    [InlineData("no party", "matchmaking.invite_failed")]
    public void AnInvitationThatDoesNotGoOutGivesTheButtonBack(string cause, string toast)
    {
        var games = Friends(2);
        Choose(games[0], GameMode.Online2Vs2);
        // The card is taken before the level drops or an answer is tampered with, so the failure
        // comes with the press and not when the list opens.
        var invitation = OpenInvitations(games[0]).CardOf(games[1].UserId)!.invitation;
        if (cause == "level")
            World.Change(games[1].UserId, friend => friend.Player.level = GameModeDifficultyRules.TwoVsTwoFromLevel - 1);
        else if (cause == "refused")
            World.Script("send_party_invitation_notification", _ => new { success = false });
        else
            games[0].Line.LoseAnswerTo("party_create");

        games[0].Press(invitation.inviteButton);
        games[0].PlayUntil(() => Shows(games[0], toast, 9), atMost: 12);

        Assert.True(invitation is { IsSent: false, inviteButton.Interactable: true });
        Assert.Empty(PartyOf(games[0]).PendingList);
    }
}
