/*
 * Draws the floors of the tower from shapes, one picture for each pair of kind and role. Of sets
 * the size and moves the origin, Draw picks a style and paints what the floors share, and the
 * window, roof and entrance methods add what differs. Coordinates count from the upper left corner
 * of the floor itself: 0 to 120 is the floor, and negative heights belong to the roof. The carrier
 * and the slots both ask Of for their pictures, so a floor looks the same before and after it
 * lands.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Door, middle and roof in three styles: red brick, turquoise tiles with arches, and violet glass with gold.</summary>
public static class FloorPictures
{
    public const float Width = 440, Height = 120;

    /// <summary>How far the ledges stand out of the wall.</summary>
    const float Eaves = 14;

    /// <summary>
    /// The centre line of a floor, not the role of the same name.
    /// </summary>
    const float Middle = Width / 2;
    const int Windows = 5;

    /// <summary>
    /// Trim serves as a plain colour for frames, ledges and lines; wall and glass are gradients.
    /// </summary>
    sealed record Style(Brush Wall, Color Trim, Brush Glass);

    static readonly Style brick = new(Blend("#E9825A", "#D2623F"), Look.Cream, Blend("#D8F1FF", "#7CC3F2"));
    static readonly Style tiles = new(Blend("#35C9C4", "#159BA6"), Color.Parse("#FFF0C9"), Blend("#1B3F8F", "#3F7BE0"));
    static readonly Style glass = new(Blend("#7B45D6", "#4A2499"), Look.Gold, Blend("#FFF6C4", "#FFB6E1"));

    /// <summary>A roof stands on a floor of its own.</summary>
    public static float HeightOf(SlotRole role) => role == SlotRole.Roof ? 2.25f * Height : Height;

    /// <summary>
    /// The name holds both kind and role, so that no two different drawings share one. For a roof
    /// the origin moves down by 150, for the other roles by 0.
    /// </summary>
    public static Picture Of(BuildingFloorOptionKind kind, SlotRole role) => Host.Current.Content.Picture($"floor-{kind}-{role}", new Vector2(Width, HeightOf(role)), painter =>
        // Everything is drawn from the upper edge of the floor itself.
        painter.Through(Matrix3x2.CreateTranslation(0, HeightOf(role) - Height), () => Draw(painter, kind, role)));

    static void Draw(Painter painter, BuildingFloorOptionKind kind, SlotRole role)
    {
        (Style Style, Action<Painter, float> Window, Action<Painter> Roof) look = kind switch
        {
            BuildingFloorOptionKind.Fancy => (tiles, ArchedWindow, WindCatchers),
            BuildingFloorOptionKind.SuperFancy => (glass, GlassWindow, Spire),
            _ => (brick, PlainWindow, TiledRoof),
        };
        // The roof comes first because its shapes reach down to 2; the wall and the ledge then
        // cover its lower edge.
        if (role == SlotRole.Roof)
            look.Roof(painter);
        painter.Fill(new Rect(Eaves, 0, Width - 2 * Eaves, Height), look.Style.Wall);
        painter.Fill(new Rect(Eaves, 12, Width - 2 * Eaves, 7), Look.Shadow.Fade(0.6f));
        painter.Fill(new Rect(0, 0, Width, 13), look.Style.Trim, 5);
        for (var index = 0; index < Windows; index++)
        {
            // Windows stand at 64, 142, 220, 298 and 376. A door floor keeps just the outer two,
            // because the entrance with its awning and plants takes up 109 to 331.
            if (role != SlotRole.Door || index is 0 or Windows - 1)
                look.Window(painter, Middle + (index - Windows / 2) * 78);
        }

        if (role == SlotRole.Door)
            Entrance(painter, look.Style, kind);
    }

    /// <summary>
    /// The glass is inset by 5 on all sides, which leaves the trim visible as a frame; the sill is
    /// painted last, over the foot of that frame.
    /// </summary>
    static void PlainWindow(Painter painter, float x)
    {
        painter.Fill(new Rect(x - 25, 34, 50, 62), brick.Trim, 5);
        painter.Fill(new Rect(x - 20, 39, 40, 52), brick.Glass, 3);
        painter.Line(new(x, 39), new(x, 91), brick.Trim, 4);
        painter.Line(new(x - 20, 60), new(x + 20, 60), brick.Trim, 4);
        painter.Fill(new Rect(x - 30, 95, 60, 8), Color.Parse("#8F3B26"), 3);
    }

    static void ArchedWindow(Painter painter, float x)
    {
        painter.Fill(Arch(x, 24, 29, 106), tiles.Trim);
        painter.Fill(Arch(x, 33, 22, 101), tiles.Glass);
        painter.Fill(Shape.Star(new(x, 66), 8, 14, 9), Look.Gold);
        painter.Circle(new(x, 66), 5, Look.Red);
        // The sill starts at 96 and hides the lower ends of both arches, at 101 and 106.
        painter.Fill(new Rect(x - 33, 96, 66, 12), tiles.Trim, 4);
    }

    static void GlassWindow(Painter painter, float x)
    {
        painter.Fill(new Rect(x - 30, 26, 60, 86), glass.Glass, 10);
        painter.Line(new(x - 16, 62), new(x + 10, 38), Color.White.Fade(0.8f), 6);
        painter.Outline(new Rect(x - 32, 24, 64, 90), glass.Trim, 4, 12);
        // The rail is 78 wide, the same as the distance between windows, so the rails of
        // neighbours join into one balcony. Changing one number without the other opens gaps or
        // overlaps.
        painter.Fill(new Rect(x - 39, 86, 78, 6), Look.DarkGold);
        for (var bar = -2; bar <= 2; bar++)
            painter.Line(new(x + bar * 13, 90), new(x + bar * 13, 112), Look.DarkGold, 3);
    }

    static void Entrance(Painter painter, Style style, BuildingFloorOptionKind kind)
    {
        if (kind == BuildingFloorOptionKind.Fancy)
        {
            painter.Fill(Arch(Middle, 16, 66, Height), style.Trim);
            painter.Fill(Arch(Middle, 28, 54, Height), Blend("#B9773C", "#7E4A20"));
        }
        else
        {
            painter.Fill(new Rect(Middle - 58, 44, 116, Height - 44), style.Trim);
            painter.Fill(new Rect(Middle - 51, 44, 102, Height - 44), style.Glass);
            // Reached for kinds other than Fancy: Normal gets green stripes, the rest red.
            var stripe = kind == BuildingFloorOptionKind.Normal ? Look.DarkGreen : Look.DarkRed;
            // Seven stripes of 24 span 168, centred on the door. With an odd count both ends have
            // the stripe colour.
            for (var index = 0; index < 7; index++)
                painter.Fill(new Rect(Middle - 84 + index * 24, 22, 24, 32), index % 2 == 0 ? stripe : style.Trim, 7);
        }

        // Splits the door into two wings; the loop below mirrors handle, plant and pot around this
        // line.
        painter.Line(new(Middle, 56), new(Middle, Height - 2), style.Trim, 4);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            painter.Circle(new(Middle + side * 12, 90), 4, Look.DarkGold);
            painter.Circle(new(Middle + side * 92, 84), 19, Tone.Green.Body);
            painter.Fill(new Rect(Middle + side * 92 - 13, 99, 26, 21), style.Trim, 4);
        }
    }

    static void TiledRoof(Painter painter)
    {
        // The chimney is painted before the roof, which hides its part below -92.
        painter.Fill(new Rect(310, -122, 40, 80), brick.Wall);
        painter.Fill(new Rect(304, -130, 52, 12), brick.Trim, 4);
        painter.Fill(Shape.Polygon(new(0, 2), new(80, -92), new(Width - 80, -92), new(Width, 2)), Blend("#B93A44", "#862631"));
        // Each row starts a little further in than the last, following the slope: row 1 runs from
        // 26 to 414 at height -23.
        for (var row = 1; row < 4; row++)
            painter.Line(new(row * 20 + 6, -row * 23), new(Width - row * 20 - 6, -row * 23), Color.White.Fade(0.16f), 3);
        painter.Circle(new(Middle, -44), 30, brick.Trim);
        painter.Circle(new(Middle, -44), 23, brick.Glass);
    }

    static void WindCatchers(Painter painter)
    {
        // Centre, half width and height of each tower. The tallest ends at -148 with its ledge,
        // just inside the picture.
        foreach (var (x, half, height) in (ReadOnlySpan<(float, float, float)>)[(84, 42, 96), (Width - 84, 42, 96), (Middle, 58, 144)])
        {
            painter.Fill(new Rect(x - half, -height, 2 * half, height + 2), tiles.Wall);
            painter.Fill(new Rect(x - half - 7, -height - 4, 2 * half + 14, 12), tiles.Trim, 4);
            // The slits end at -30 whatever the height of the tower, clear of the teeth, whose
            // tips are at -20.
            for (var slit = -1; slit <= 1; slit++)
                painter.Fill(new Rect(x + slit * half * 0.58f - 8, 18 - height, 16, height - 48), tiles.Glass, 8);
        }

        // The step of 24.25 fits 17 teeth exactly onto the wall: the first is centred at 26, the
        // last at 414, and their outer feet meet the wall's edges at 14 and 426.
        for (var x = Eaves + 12; x < Width - Eaves; x += 24.25f)
            painter.Fill(Shape.Polygon(new(x - 12, 2), new(x, -20), new(x + 12, 2)), tiles.Trim);
    }

    static void Spire(Painter painter)
    {
        // Goes from the narrow top tier to the wide bottom one, so that each tier covers the foot
        // of the one above it. The first ends at -56, the second begins at -64.
        foreach (var (half, top) in (ReadOnlySpan<(float, float)>)[(44, -92), (100, -64), (160, -34)])
        {
            painter.Fill(new Rect(Middle - half, top, 2 * half, 36), glass.Wall);
            painter.Fill(new Rect(Middle - half - 6, top, 2 * half + 12, 8), glass.Trim, 4);
            // The lights are 22 apart and stay within the tier; a half width of 44 gives three, at
            // -22, 0 and 22.
            for (var x = 22 - half; x < half - 10; x += 22)
                painter.Circle(new(Middle + x, top + 19), 5, glass.Glass);
        }

        painter.Fill(Shape.Star(new(Middle, -118), 5, 32, 15), Tone.Gold.Body);
    }

    /// <summary>
    /// The sides rise straight to top + half and curve from there to the tip, so bottom has to lie
    /// below that point. With top 24 and half 29 the curve starts at 53.
    /// </summary>
    static Shape Arch(float x, float top, float half, float bottom) => new Shape()
        .From(x - half, bottom).To(x - half, top + half).Curve(x - half, top + half * 0.35f, x, top)
        .Curve(x + half, top + half * 0.35f, x + half, top + half).To(x + half, bottom).Close();

    static Brush Blend(string top, string bottom) => new(Color.Parse(top), Color.Parse(bottom));
}
