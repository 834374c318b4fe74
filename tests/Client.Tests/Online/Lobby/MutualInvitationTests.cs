namespace Brelta.Client.Tests;

/// <summary>Two friends who are each in a lobby of their own, and invite each other.</summary>
public class MutualInvitationTests : LobbyFixture
{
    readonly Device ann, ben, cid;

    public MutualInvitationTests()
    {
        var games = Friends(3);
        (ann, ben, cid) = (games[0], games[1], games[2]);
        Befriend(ben.UserId, cid.UserId);
        ben.Wait(ben.Get<AllData>().FetchFriends);
        Choose(ann, GameMode.Online4Player);
    }

    static void PressInvite(Device game, Device friend)
    {
        var friendId = friend.UserId;
        game.TakeThread();
        game.Find<FriendGameRequestPopup>()!.CardOf(friendId)!.invitation.inviteButton.Press();
    }

    [Theory]
    [InlineData("one after the other")]
    [InlineData("at the same moment")]
    [InlineData("and the answer is lost")]
    public void TheSecondJoinsTheFirst(string how)
    {
        Choose(ben, GameMode.Online4Player);
        OpenInvitations(ann);
        OpenInvitations(ben);
        PressInvite(ann, ben);
        if (how != "at the same moment")
            World.Play(3);
        if (how == "and the answer is lost")
        {
            ben.Line.LoseAnswerTo("send_party_invitation_notification");
            PressInvite(ben, ann);
            World.Play(12);
            OpenInvitations(ben);
        }

        PressInvite(ben, ann);
        World.Play(5);
        var (host, guest) = LobbyOf(ann)!.startGameButton.Active ? (ann, ben) : (ben, ann);
        Assert.Equal([host.UserId, guest.UserId], Seated(host));
        Assert.Equal([guest.UserId, host.UserId], Seated(guest));
        Assert.Null(guest.Find<FriendGameRequestPopup>());
        Assert.False(ShowsLoading);
        Assert.DoesNotContain(World.Do(server => server.Notices.Of(guest.UserId)), notice => notice.Code == 104);
        host.Press(host.Find<FriendGameRequestPopup>()!.closeButton!);
        host.Play(1);
        Start(host);
        PlayUntilSeatedTogether(host, guest);
    }

    [Theory]
    [InlineData("into another kind of match")]
    [InlineData("after somebody else")]
    [InlineData("after the first was declined")]
    [InlineData("after the first was taken back")]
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

        Invite(ben, annId);
        Assert.Contains(annId, PartyOf(ben).PendingList);
        Assert.Contains(World.Do(server => server.Notices.Of(annId)), notice => notice.Code == 104);
    }
}
