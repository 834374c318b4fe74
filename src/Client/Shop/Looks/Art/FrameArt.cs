/*
 * Draws a frame in layers from back to front: leaves for a legendary one, the style itself, a gold
 * ring with jewels from Rare upwards, and the crest. DrawStyle handles a few styles on their own
 * and sends the rest to DrawWreath, which repeats one ornament around a band. Everything is placed
 * by an angle and a distance from the middle of a 200 square, through At and Each.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Draws a frame. It keeps outside the avatar's own ring, which shows the colour of the seat.</summary>
static class FrameArt
{
    /// <summary>
    /// Distances from the middle. Bands grow outwards from Inner, ornaments sit around Middle, and
    /// Outer stays just within the 100 that the picture has.
    /// </summary>
    const float Inner = 78, Middle = 88, Outer = 99;

    public static readonly Vector2 Size = new(200);

    static readonly Vector2 center = Size / 2;

    public static void Draw(Painter painter, FrameConfig frame)
    {
        var light = frame.colors[0];
        var dark = frame.colors[1];
        if (frame.rarity == RareVal.Legendary)
            Each(32, degrees => Ornaments.Draw(painter, Ornament.Leaf, At(Middle, degrees), 9, Look.Gold, degrees));
        DrawStyle(painter, frame.style, light, dark);
        if (frame.rarity >= RareVal.Rare)
        {
            painter.Ring(center, Inner + 4, Look.Gold, 4);
            // Jewels stand 90 degrees apart, or 45 for a legendary frame, on top of the style and
            // the gold ring.
            Each(frame.rarity == RareVal.Legendary ? 8 : 4, degrees => DrawJewel(painter, At(Middle - 2, degrees), frame.rarity == RareVal.Legendary ? Look.Red : light));
        }

        if (frame.crest is not null)
            painter.Picture(Host.Current.Content.Picture(frame.crest), new Rect(74, 0, 52, 52));
    }

    static void DrawStyle(Painter painter, FrameStyle style, Color light, Color dark)
    {
        switch (style)
        {
            case FrameStyle.Band:
                Band(7);
                break;
            case FrameStyle.Twin:
                Band(7);
                painter.Ring(center, Outer - 3, light, 5);
                break;
            case FrameStyle.Buoy:
                Band(19);
                // Each stripe runs from 35 to 55 degrees past a quarter, centred on the diagonal.
                // The radius of 87.5 is the middle of the band, which spans 78 to 97.
                Each(4, degrees => painter.Arc(center, Middle - 0.5f, 17, degrees + 35, 20, Color.White));
                break;
            case FrameStyle.Hexagon:
                painter.Outline(Ornaments.Hexagon(center, 95), dark, 10);
                painter.Outline(Ornaments.Hexagon(center, 95), light, 4);
                Band(7);
                break;
            case FrameStyle.Octagram:
                Each(8, degrees => Edged(Ornament.Triangle, Middle, degrees, 9.5f, 0));
                // Half a step of 22.5 degrees puts the diamonds between the triangles, which stand
                // 45 apart. The band comes afterwards and covers their inner parts.
                Each(8, degrees => Edged(Ornament.Diamond, Middle - 2, degrees + 22.5f, 6, 0));
                Band(9);
                break;
            default:
                DrawWreath();
                break;
        }

        // The other styles repeat one ornament, in front of the band or behind it.
        void DrawWreath()
        {
            // Size is the ornament's and turn is added to its angle on the ring. The last arm
            // serves Rays, and also a new style that has been given no case.
            var (ornament, count, size, turn, isInFront) = style switch
            {
                FrameStyle.Beads => (Ornament.Round, 28, 8f, 0, true),
                FrameStyle.Rope => (Ornament.Leaf, 40, 9, 55, true),
                FrameStyle.Chain => (Ornament.Ring, 30, 8.5f, 0, true),
                FrameStyle.Leaves => (Ornament.Leaf, 20, 11, 50, true),
                FrameStyle.Hearts => (Ornament.Heart, 16, 9.5f, 0, true),
                FrameStyle.Stars => (Ornament.Star, 16, 8.5f, 0, true),
                FrameStyle.Cog => (Ornament.Square, 14, 10, 0, false),
                FrameStyle.Petals => (Ornament.Drop, 24, 9.5f, 180, false),
                FrameStyle.Scallops => (Ornament.Round, 22, 11, 0, false),
                FrameStyle.Whirl => (Ornament.Paisley, 22, 9.5f, 20, false),
                _ => (Ornament.Triangle, 26, 9, 0, false),
            };
            // The band goes down before ornaments that lie in front, and after those that should
            // only stick out from behind it.
            if (isInFront)
                Band(9);
            Each(count, degrees => Edged(ornament, Middle - 1, degrees, size, turn));
            if (!isInFront)
                Band(style is FrameStyle.Cog or FrameStyle.Scallops ? 12 : 6);
        }

        void Band(float width)
        {
            // The radius is the ring's outer edge, so Band(7) spans 78 to 85. The light ring lies
            // within it, from 80 to 83.5, and leaves dark rims on both sides.
            painter.Ring(center, Inner + width, dark, width);
            painter.Ring(center, Inner + width - 1.5f, light, width - 3.5f);
        }

        void Edged(Ornament ornament, float radius, float degrees, float size, float turn)
        {
            // The dark shape is 2 larger than the light one over it, which leaves a rim. Adding
            // degrees turns the ornament along with the ring.
            Ornaments.Draw(painter, ornament, At(radius, degrees), size + 1, dark, degrees + turn);
            Ornaments.Draw(painter, ornament, At(radius, degrees), size - 1, light, degrees + turn);
        }
    }

    static void DrawJewel(Painter painter, Vector2 place, Color color)
    {
        painter.Circle(place, 9, Look.DarkGold);
        painter.Circle(place, 6.5f, color);
        painter.Circle(place - new Vector2(2), 2, Color.White);
    }

    static Vector2 At(float radius, float degrees) => Ornaments.Around(center, radius, degrees);

    static void Each(int count, Action<float> drawAtDegrees)
    {
        // Dividing as float keeps uneven steps exact: 16 gives 22.5 degrees. It stops before 360,
        // so the first place isn't drawn twice.
        for (var i = 0; i < count; i++)
            drawAtDegrees(360f * i / count);
    }
}
