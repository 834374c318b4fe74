namespace Brelta.Client;

/// <summary>Somebody has declined the player's request. The notice may be older than what the two are to each other now.</summary>
public sealed class FriendDeclineNotification : NotificationItem
{
    public readonly Button okButton;

    public FriendDeclineNotification(FriendDeclineNotif notif) : base("broken-heart", Look.Grey, notif.playerInfo)
    {
        SetTextNaming("notif.declined_friend_request", notif.playerInfo);
        okButton = AddButton("home.ok", Tone.Blue, () => DeclineOrDismiss(notif, notif.playerInfo, FriendStatus.None));
    }
}
