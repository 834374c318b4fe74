/*
 * Draws a gift's heart as a faint placeholder, a left half or a whole. The three share one
 * outline, so hearts of equal size laid over each other fit exactly, as the chat bubble needs.
 * PaperOf gives the matching background to the bubble and the row.
 */
namespace Brelta.Client;

/// <summary>The heart of a gift, in the colours of its package: the giver brings one half, the thanks make it whole.</summary>
public sealed class GiftHeart(FriendGiftKind kind, GiftHeart.Part part) : Node
{
    public enum Part { Placeholder, Half, Full }

    /// <summary>The colour of that package's bubble and row.</summary>
    public static Brush PaperOf(FriendGiftKind kind) => kind == FriendGiftKind.CloseFriends
        ? new(Color.Parse("#9A5FE8"), Color.Parse("#5E35B1"))
        : new(Color.Parse("#FF9A56"), Color.Parse("#E8564E"));

    Brush Body => kind == FriendGiftKind.CloseFriends ? new(Color.Parse("#FF8FC0"), Color.Parse("#F0326E")) : new(Color.Parse("#FFEB8A"), Look.Gold);

    protected override void Draw(Painter painter)
    {
        // The shape is written in hundredths of the node's size. At a width of 150, w is 1.5 and
        // the notch at 50 lies at 75.
        var w = Size.X / 100;
        var h = Size.Y / 100;
        var heart = new Shape().From(50 * w, 26 * h)
            .Curve(38 * w, 0, 3 * w, 8 * h, 4 * w, 38 * h).Curve(5 * w, 62 * h, 32 * w, 78 * h, 50 * w, 94 * h)
            .Curve(68 * w, 78 * h, 95 * w, 62 * h, 96 * w, 38 * h).Curve(97 * w, 8 * h, 62 * w, 0, 50 * w, 26 * h).Close();
        if (part == Part.Placeholder)
        {
            painter.Fill(heart, Color.White.Fade(0.18f));
            painter.Outline(heart, Color.White.Fade(0.55f), 3 * w);
            return;
        }
        // The half is the whole heart cut at the middle, so its cut edge has no outline. The clip
        // has to be ended below; the placeholder returns before it begins.
        painter.Clip(part == Part.Half ? Area with { Width = Size.X / 2 } : Area);
        painter.Fill(heart, Body);
        painter.Outline(heart, Color.White, 3 * w);
        painter.Arc(new(30 * w, 38 * h), 16 * w, 5 * w, 280, 65, Color.White.Fade(0.8f));
        painter.EndClip();
    }
}
