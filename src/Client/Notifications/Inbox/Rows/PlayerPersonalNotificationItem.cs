namespace Brelta.Client;

/// <summary>A message of the operator to this player. It stays until it is removed in its popup.</summary>
public sealed class PlayerPersonalNotificationItem : NotificationItem
{
    public PlayerPersonalNotificationItem(PlayerPersonalNotificationNotif notif)
        : base(notif.IsWarning ? "warning" : "love-letter", notif.IsWarning ? Look.Red : Look.Of(TileColor.Pink))
    {
        text_holder.Weight = Weight.Bold;
        text_holder.SetPlayerText(notif.title);
        Opens<PlayerPersonalNotificationPopup>(popup => popup.SetNotification(allData, notif, Remove));
    }
}
