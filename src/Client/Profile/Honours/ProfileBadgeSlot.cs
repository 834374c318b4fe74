/*
 * Shows one achievement as a coloured shape with a picture, and a bubble that explains it. Bind
 * looks up the count, hides the slot or works out its tier, and stores what a press does. Draw and
 * ShowBubble both read that tier, as an index into the colours and tier names. Nothing shows until
 * Bind finds a count above zero.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A lifetime achievement, shown once it is earned. Each tier has its colour and its shape; a press says what it is for.</summary>
public sealed class ProfileBadgeSlot : Pressable
{
    const float Radius = 78, BubbleWidth = 420;
    /// <summary>
    /// Both arrays are indexed by ProfileBadgeDisplayTier, so they need one entry per tier, in the
    /// order of its numbers.
    /// </summary>
    static readonly Color[] badgesColorsInOrder = [Look.DarkGreen, Look.DarkBlue, Look.Of(TileColor.Purple), Look.Price];
    static readonly string[] tierNames = ["profile.newcomer", "profile.pro", "profile.master", "profile.legendary"];

    public readonly ProfileBadgeServerKey key;
    public readonly TextPrefab BubbleText = new(fontSize: Look.Small) { Align = TextAlign.Center, MinFontSize = 22 };
    readonly Card Bubble = new() { Floats = true, Active = false, Blocks = false, Selected = true, Padding = new Edges(20, 8) };
    ProfileBadgeDisplayTier tier;
    Tween? bubbleTween;

    public ProfileBadgeSlot(ProfileBadgeServerKey key)
    {
        this.key = key;
        Height = 2 * Radius;
        Active = false;
        var (_, title, picture) = key.Describe();
        var BubbleTitle = new TextPrefab(title, 32) { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 22 };
        Bubble.Add(new Column { Along = Align.Center, Children = [BubbleTitle, BubbleText] });
        Add(new Image(picture) { Floats = true, Place = Place.Center(72, 72) }, Bubble);
    }

    public void Bind(IReadOnlyDictionary<string, int>? badges)
    {
        // No dictionary and no entry both count as 0, which hides the slot. The tournament's badge
        // stays hidden abroad, whatever its count.
        var count = badges?.GetValueOrDefault(key.ToServerKey()) ?? 0;
        Active = count > 0 && !(key == ProfileBadgeServerKey.TournamentFirstPlace && LocalizationManager.IsForeign);
        if (!Active)
            return;
        // Reached only with a count of at least 1; Resolve throws on less.
        tier = ProfileBadgeTierResolver.Resolve(key.ToServerKey(), count);
        Pressed = () => ShowBubble(count);
        Redraw();
    }

    void ShowBubble(int count)
    {
        var color = badgesColorsInOrder[(int)tier];
        // Red, green, blue and alpha as two hex digits each, passed to the localized text as its
        // first argument.
        var hex = $"{color.R:X2}{color.G:X2}{color.B:X2}{color.A:X2}";
        var times = count < 2 ? LocalizationManager.GetFormatted("profile.one", hex) : LocalizationManager.GetFormatted("profile.go", hex, count);
        BubbleText.SetText($"{times} ({LocalizationManager.Get(tierNames[(int)tier])})");

        // An earlier sequence still running would go on scaling the bubble, and hide it too soon.
        bubbleTween?.Kill();
        // At the ends of a row it moves inwards, or the list would cut it.
        var overhang = (BubbleWidth - Size.X) / 2;
        // Needs the laid-out size and a parent. With a slot 160 wide the overhang is 130: at the
        // left end the bubble moves 130 to the right, at the right end 130 to the left, and in
        // between only as far as it would stick out.
        var inwards = Math.Max(0, overhang - Bounds.X) - Math.Max(0, Bounds.Right + overhang - Parent!.Size.X);
        Bubble.Place = Place.TopCenter(BubbleWidth, 124, y: -128);
        Bubble.Offset = new Vector2(inwards, 0);
        Bubble.Active = true;
        Bubble.Scale = Vector2.Zero;
        // Lifts the slot above its neighbours while the bubble is open; the last step of the
        // sequence puts it back to 0.
        Layer = 1;
        bubbleTween = new Sequence(this).Add(Bubble.ScaleTo(1, 0.3, Ease.InOutBack)).Wait(1).Add(Bubble.ScaleTo(0, 0.3)).Then(() => (Bubble.Active, Layer) = (false, 0));
    }

    protected override void Draw(Painter painter)
    {
        var middle = Size / 2;
        var color = badgesColorsInOrder[(int)tier];
        var body = tier == ProfileBadgeDisplayTier.Legendary ? Tone.Gold.Body : new Brush(Color.Mix(color, Color.White, 0.35f), color);
        if (tier == ProfileBadgeDisplayTier.Normal)
            painter.Circle(middle, Radius * 0.86f, body);
        else
            painter.Fill(Outline(middle), body);
        painter.Circle(middle, Radius * 0.66f, new Brush(Color.White, Look.Cream));
    }

    /// <summary>
    /// Normal never gets here, as Draw paints it as a circle. Special has equal radii, so its six
    /// corners lie on one circle and make a hexagon.
    /// </summary>
    Shape Outline(Vector2 middle) => tier switch
    {
        ProfileBadgeDisplayTier.Special => Shape.Star(middle, 3, Radius, Radius),
        ProfileBadgeDisplayTier.Rare => Shape.Star(middle, 8, Radius, Radius * 0.78f),
        _ => Shape.Star(middle, 16, Radius, Radius * 0.8f),
    };
}
