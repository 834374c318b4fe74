/*
 * Shows a friend request with buttons to decline and accept. Declining goes through
 * DeclineOrDismiss, which looks at the present link first. Accepting checks the sender's number of
 * friends, then calls AcceptFriend, which gets Finish as its callback to settle the row.
 */
namespace Brelta.Client;

/// <summary>Somebody asks for the player's friendship.</summary>
public sealed class FriendInviteNotificationItem : NotificationItem
{
    public readonly Button acceptButton, declineButton;

    readonly FriendInviteNotif notif;

    public FriendInviteNotificationItem(FriendInviteNotif notif) : base("handshake", Look.Green, notif.playerInfo)
    {
        this.notif = notif;
        SetTextNaming("notif.sent_friend_request", notif.playerInfo);
        // With a link outside these three, such as a friendship made meanwhile, only the notice
        // goes and the server's decline isn't called.
        declineButton = AddButton("notif.decline", Tone.Grey, () => DeclineOrDismiss(notif, notif.playerInfo, FriendStatus.SentMeRequest, FriendStatus.Requested, FriendStatus.None));
        acceptButton = AddButton("notif.accept", Tone.Green, Accept);
    }

    async Task Accept()
    {
        var userId = notif.playerInfo.UserId!;
        var limit = ServiceLocator.Get<StaticData>().friendLimit;
        // Only a count that was really received can refuse: with a limit of 50, 50 friends are too
        // many, but a failed look-up lets the request go on.
        if (await Await(ServiceLocator.Get<ServerHandler>().GetFriendsCount(userId, limit)) is { Success: true, Data: { } theirs } && (theirs.Reached || theirs.Count >= limit))
        {
            TextCautionNotif.instance?.ShowError(LocalizationManager.GetFormatted("notif.this_player_has_reached_friends", limit));
            return;
        }

        // Plainly awaited: a success takes this row away.
        var (isAccepted, objection) = await allData.AcceptFriend(userId, () => Finish(notif));
        if (isAccepted && ClientCoordinator.Instance is { } coordinator)
            await coordinator.ReOpenPanel<FriendPanel>();
        else if (!IsDestroyed && objection != "")
            TextCautionNotif.instance?.ShowError(objection);
    }
}
