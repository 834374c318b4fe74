using System.Numerics;

namespace Brelta.Client;

/// <summary>The banners along the upper edge. It darkens nothing, and only its cards take presses.</summary>
public sealed class DynamicNotificationPopup : Popup
{
    const float Gap = 22;
    const double SecondsBetweenLooks = 0.2, Slide = 0.2;

    readonly Node notifParent = new() { Place = Place.Fill(40, 36).Upright };

    /// <summary>The crosses of the open screens, as they lay at the last look.</summary>
    Rect[] crosses = [];

    public DynamicNotificationPopup()
    {
        // What it tells of may open another popup anew, which must not cover it.
        Layer = 1;
        Add(notifParent);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Every(SecondsBetweenLooks, LookForCrosses, ClockKind.Real);
    }

    [Spare]
    public void ShowNotif(string notifText, Action? redirect) => ShowNotif(notifText, null, redirect);

    public void ShowNotif(string notifText, PlayerInfo? info, Action? redirect) => Show(new(), notifText, info, redirect);

    public void ShowFriendGiftNotif(FriendGiftKind kind, string notifText, PlayerInfo? info, Action? redirect) => Show(new(kind), notifText, info, redirect);

    /// <summary>Shows a card at once, beside those that are there. The others stay where they are when one goes: somebody may be about to press them.</summary>
    void Show(DynamicNotifCard card, string text, PlayerInfo? info, Action? redirect)
    {
        AudioManager.Play("Notification");
        crosses = [.. FindCrosses()];
        notifParent.Add(card).Initialize(text, info, redirect);
        card.Ended += () => Remove(card);
        PutInFreePlace(card);
        PressGuard.Distrust(card);
    }

    void Remove(DynamicNotifCard card)
    {
        card.Destroy();
        if (notifParent.Children.Count == 0)
            ClosePopup();
    }

    /// <summary>A screen may have opened under a card, or have grown. While it still arrives, its cross is on its way.</summary>
    void LookForCrosses()
    {
        var before = crosses;
        crosses = [.. FindCrosses()];
        if (!crosses.SequenceEqual(before))
            return;
        foreach (var card in notifParent.Children.Where(card => crosses.Any(card.Bounds.Meets)).ToArray())
        {
            var old = card.Bounds.Position;
            PutInFreePlace(card);
            PressGuard.Distrust(card);
            card.Offset = old - card.Bounds.Position;
            card.MoveTo(Vector2.Zero, Slide, Ease.OutCubic).OnRealTime();
        }
    }

    /// <summary>The first one from above in which it covers neither another card nor a cross.</summary>
    void PutInFreePlace(Node card)
    {
        Rect[] taken = [.. crosses, .. notifParent.Children.Where(other => other != card).Select(other => other.Bounds)];
        var place = new Rect(0, 0, notifParent.Size.X, card.Height!.Value);
        while (taken.FirstOrDefault(place.Meets) is { IsEmpty: false } inTheWay)
            place = place with { Y = inTheWay.Bottom + Gap };
        card.Place = Place.Top(place.Height, y: place.Y);
        Host.Arrange();
    }

    IEnumerable<Rect> FindCrosses()
    {
        var corner = notifParent.ScreenRect.Position;
        return Host.Root.FindAll<Screen>().Select(screen => screen.closeButton).OfType<IconButton>().Where(cross => cross.ActiveInTree)
            .Select(cross => cross.ScreenRect.MovedBy(-corner));
    }
}
