/*
 * Lays out its entries in a row on a bar that it draws itself, with thin lines between them.
 */
namespace Brelta.Client;

/// <summary>The dark bar along the lower edge, from which the game's other places are reached.</summary>
public sealed class HomeDock : Row
{
    public const float DockHeight = 200;

    const float Radius = 56;

    public HomeDock(params Entry[] entries)
    {
        Height = DockHeight;
        Padding = new Edges(24, 0);
        Children = entries;
    }

    protected override void Draw(Painter painter)
    {
        // Its lower corners lie outside the window.
        var bar = Area with { Height = Size.Y + Radius };
        painter.Fill(bar, new Brush(Color.Mix(Look.Night, Look.DeepNight, 0.6f), Look.DeepNight), Radius);
        painter.Outline(bar.Grown(2), Color.White.Fade(0.1f), 4, Radius);
        // Starting at 1 gives one line fewer than there are entries. The 24 is the side padding:
        // at a width of 1048 with four entries, the first line starts at 24 + 1000 / 4 - 1 = 273.
        for (var gap = 1; gap < Children.Count; gap++)
            painter.Fill(new Rect(24 + (Size.X - 48) * gap / Children.Count - 1, 56, 3, Size.Y - 112), Color.White.Fade(0.08f));
    }

    /// <summary>
    /// Radius takes in the part of the bar that hangs below the node, and 4 more leaves room for
    /// the outline.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(Radius + 4);

    public sealed class Entry : Pressable
    {
        public readonly HomeMarkers markers = new() { Place = Place.TopCenter(116, 92, y: 34) };

        public Entry(string caption, string picture)
        {
            // Entries share the width evenly, which the evenly spaced lines of the dock count on.
            Grow = 1;
            Height = DockHeight;
            markers.news.Place = Place.BottomCenter(88, 38, y: -10);
            Add(
                new Image(picture) { Floats = true, Place = Place.TopCenter(100, 100, y: 26) },
                new TextPrefab(caption, 32) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MinFontSize = Look.Tiny, Floats = true, Place = Place.Bottom(48, 8, y: 18) },
                markers);
        }
    }
}
