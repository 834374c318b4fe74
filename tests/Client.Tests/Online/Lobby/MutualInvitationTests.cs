/*
 * Checks what pressing invite does when the other friend has already invited you: it joins their
 * party if that is possible, and otherwise sends an invitation as usual. The constructor runs anew
 * for each case and opens a lobby for ann only; each test opens ben's itself, because his mode and
 * timing are what vary. PressInvite then makes the press that is under test.
 */
namespace Brelta.Client.Tests.Online;

/// <summary>Two friends who are each in a lobby of their own, and invite each other.</summary>
public class MutualInvitationTests : LobbyFixture
{
    readonly Device ann, ben, cid;

    public MutualInvitationTests()
    {
        var games = Friends(3);
        (ann, ben, cid) = (games[0], games[1], games[2]);
        // Friends ties only ann to the others. Ben is at home by now, so he has to fetch his list
        // again before cid can have a card in it.
        Befriend(ben.UserId, cid.UserId);
        ben.Wait(ben.Get<AllData>().FetchFriends);
        Choose(ann, GameMode.Online4Player);
    }

    [Fact]
    public void TheSecondJoinsTheFirstAndPlaysWithThem()
    {
        Choose(ben, GameMode.Online4Player);
        OpenInvitations(ann);
        OpenInvitations(ben);
        PressInvite(ann, ben);
        // Gives ann's invitation time to reach ben's inbox before he presses; his press should
        // then join her instead of inviting her.
        World.Play(0.5);
        PressInvite(ben, ann);
        World.Play(4);

        Assert.Equal([ann.UserId, ben.UserId], Seated(ann));
        // In this mode each device shows its own player first, so the two lists are mirrored.
        Assert.Equal([ben.UserId, ann.UserId], Seated(ben));
        Assert.Null(ben.Find<FriendGameRequestPopup>());
        Assert.False(ShowsLoading);
        Assert.DoesNotContain(World.Do(server => server.Notices.Of(ben.UserId)), notice => notice.Code == 104);
        // Ann's list is still open, unlike ben's, and has to be closed before she can start.
        ann.Press(ann.Find<FriendGameRequestPopup>()!.closeButton!);
        ann.Play(1);
        Start(ann);
        PlayUntilSeatedTogether(ann, ben);
    }

    /// <summary>
    /// Each case takes away one condition for joining: the same mode, a party without other
    /// invitations, an invitation that still stands, or a readable inbox. Ben's press must then
    /// leave ann pending with him and a notice with her.
    /// </summary>
    [Theory]
    [InlineData("into another kind of match")]
    [InlineData("after somebody else")]
    [InlineData("after the first was declined")]
    [InlineData("after the first was taken back")]
    [InlineData("and can't read the inbox")]
    public void WhoeverCannotOrNeedNotJoinInvitesAsEver(string when)
    {
        Choose(ben, when == "into another kind of match" ? GameMode.Online2Vs2 : GameMode.Online4Player);
        Invite(ann, ben.UserId);
        var annId = ann.UserId;
        if (when == "after somebody else")
            Invite(ben, cid.UserId);
        else if (when == "after the first was declined")
            ben.Wait(() => ben.Get<ServerHandler>().DeclineGameInviteNotification(null, annId));
        else if (when == "after the first was taken back")
            Leave(ann, isAsked: true);
        else if (when == "and can't read the inbox")
            ben.Line.LoseAnswerTo("GET /v2/notification");

        OpenInvitations(ben);
        PressInvite(ben, ann);
        World.Play(12);
        Assert.Contains(annId, PartyOf(ben).PendingList);
        Assert.Contains(World.Do(server => server.Notices.Of(annId)), notice => notice.Code == 104);
    }

    [Fact]
    public void WhoeverStartsMeanwhileStaysInTheirOwnSearch()
    {
        Choose(ben, GameMode.Online4Player);
        Invite(ann, ben.UserId);
        var list = OpenInvitations(ben);
        // Cleared so that the wait below is for the inbox request which this press sets off.
        World.Traffic.Clear();
        PressInvite(ben, ann);
        ben.PlayUntil(() => ben.Line.Sent("GET /v2/notification").Count > 0, atMost: 2);
        // No time is played between the request and the start, so ben is searching before the
        // inbox answer can take him to ann.
        ClientCoordinator.Instance!.ClosePopup(list);
        LobbyOf(ben)!.startGameButton.Press();
        ben.Play(2);
        Assert.True(LobbyOf(ben)!.IsSearching);
        Assert.Equal([ann.UserId], Seated(ann));
    }

    /// <summary>
    /// Unlike Invite, neither waits for the card to read as sent nor closes the list, since the
    /// press may end in a join that closes it.
    /// </summary>
    static void PressInvite(Device game, Device friend)
    {
        var friendId = friend.UserId;
        game.TakeThread();
        game.Find<FriendGameRequestPopup>()!.CardOf(friendId)!.invitation.inviteButton.Press();
    }
}
