namespace Brelta.Client;

/// <summary>The banners along the upper edge. It darkens nothing, and only its cards take presses.</summary>
public sealed class DynamicNotificationPopup : Popup
{
    const double Life = 3;

    /// <summary>In the lobby it stays clear of the cross: what leads nowhere lets presses through.</summary>
    readonly SettlingColumn notifParent = new() { Gap = 22, Place = Place.Fill(40, ClientCoordinator.Shown<MatchmakingPopup>() is null ? 36 : 160).Upright };

    public DynamicNotificationPopup()
    {
        // What it tells of may open another popup anew, which must not cover it.
        Layer = 1;
        Add(notifParent);
    }

    [Spare]
    public void ShowNotif(string notifText, Action? redirect) => ShowNotif(notifText, null, redirect);

    public void ShowNotif(string notifText, PlayerInfo? info, Action? redirect) => Show(new(), notifText, info, redirect);

    public void ShowFriendGiftNotif(FriendGiftKind kind, string notifText, PlayerInfo? info, Action? redirect) => Show(new(kind), notifText, info, redirect);

    /// <summary>Shows a card at once. There is no queue: a later card goes with the first.</summary>
    void Show(DynamicNotifCard card, string text, PlayerInfo? info, Action? redirect)
    {
        AudioManager.Play("Notification");
        notifParent.Add(card).Initialize(text, info, redirect);
        PressGuard.Distrust(card);
        After(Life, ClosePopup, ClockKind.Real);
    }
}
