using System.Numerics;

namespace Brelta.Client;

/// <summary>One banner: it springs open, stays until it can have been read and pressed, and fades.</summary>
public sealed class DynamicNotifCard : Card
{
    const double SecondsToNotice = 1, SecondsALetter = 0.05, SecondsToPress = 2, Fade = 0.5;

    /// <summary>About as many as its three lines hold. The rest is cut.</summary>
    const int MostLetters = 100;

    public readonly TextPrefab notifTitle = new() { Grow = 1, Weight = Weight.Bold, Wrap = true, MaxLines = 3, MinFontSize = Look.Tiny, LineHeight = 1.3f };
    public readonly AvatarHolder avatarHolder = new(124);

    readonly Image bell = new("bell") { Width = 84, Height = 84 };
    readonly Chevron onward = new(56, Look.SoftInk);
    readonly Color rim = Look.Teal;

    /// <summary>Raised when its time is over.</summary>
    public event Action? Ended;

    /// <param name="gift">Null for the plain card.</param>
    public DynamicNotifCard(FriendGiftKind? gift = null)
    {
        Height = 176;
        Radius = 48;
        Padding = new Edges(30, 14);
        var line = Add(new Row { Gap = 24, Children = [avatarHolder, bell, notifTitle] });
        if (gift is not null)
        {
            var (color, picture) = gift == FriendGiftKind.CloseFriends ? (Look.Of(TileColor.Purple), "heart-gift") : (Look.Of(TileColor.Orange), "gift");
            Body = new Brush(Color.Mix(color, Color.White, 0.15f), Color.Mix(color, Color.Black, 0.12f));
            rim = Color.White;
            notifTitle.Color = Color.White;
            notifTitle.Shadow = Color.Mix(color, Color.Black, 0.45f);
            onward.Tint = Color.White;
            line.Add(new Image(picture) { Width = 128, Height = 128, Turn = -8 });
        }

        line.Add(onward);
    }

    [Spare]
    public void Initialize(string text, Action? redirect) => Initialize(text, null, redirect);

    /// <param name="playerInfo">Null for a card of text alone.</param>
    /// <param name="redirect">What a press does; null for a card that only tells.</param>
    public void Initialize(string text, PlayerInfo? playerInfo, Action? redirect)
    {
        avatarHolder.Active = playerInfo is not null;
        bell.Active = playerInfo is null;
        onward.Active = redirect is not null;
        if (playerInfo is not null)
            avatarHolder.SetInfo(playerInfo);
        notifTitle.Align = playerInfo is null ? TextAlign.Center : TextAlign.Start;
        notifTitle.SetText(text);
        Pressed = redirect;
        Blocks = redirect is not null;
        var stay = SecondsToNotice + SecondsALetter * Math.Min(text.Length, MostLetters) + (redirect is null ? 0 : SecondsToPress);
        PlayExpandBounce(() => After(stay, () => Run(Leave), ClockKind.Real));
    }

    /// <summary>It takes presses to the end, also one that is still held then.</summary>
    async Task Leave()
    {
        await this.FadeTo(0, Fade, Ease.Linear).OnRealTime();
        await Until(() => !IsHeld);
        Ended?.Invoke();
    }

    void PlayExpandBounce(Action onComplete)
    {
        Scale = new Vector2(0, 1);
        new Sequence(this)
            .Add(this.ScaleTo(new Vector2(1.1f, 1), 0.25, Ease.OutQuad))
            .Add(this.ScaleTo(1, 0.2, Ease.InOutQuad))
            .OnRealTime().Then(onComplete);
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        painter.Outline(Area, rim, 6, Radius);
    }
}
