namespace Brelta.Client;

/// <summary>The banners along the upper edge. It darkens nothing, and only its cards take presses.</summary>
public sealed class DynamicNotificationPopup : Popup
{
    const float Gap = 22;

    /// <summary>So narrow that it leaves the cross of every screen free, also of one that opens later.</summary>
    readonly Node notifParent = new() { Place = Place.Fill(200, 36).Upright };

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

    /// <summary>Shows a card at once, in the first free place. None moves when another goes: somebody may be about to press it.</summary>
    void Show(DynamicNotifCard card, string text, PlayerInfo? info, Action? redirect)
    {
        AudioManager.Play("Notification");
        var height = card.Height!.Value;
        card.Place = Enumerable.Range(0, int.MaxValue).Select(row => Place.Top(height, y: row * (height + Gap)))
            .First(place => notifParent.Children.All(other => other.Place != place));
        notifParent.Add(card).Initialize(text, info, redirect);
        card.Ended += () => Remove(card);
        PressGuard.Distrust(card);
    }

    void Remove(Node card)
    {
        card.Destroy();
        if (notifParent.Children.Count == 0)
            ClosePopup();
    }
}
