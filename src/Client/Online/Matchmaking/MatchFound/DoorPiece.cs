using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// A quarter of the door in a player's colour. Where the four meet, their carvings join to one star.
/// It is drawn for the bottom left corner and turned over for the others.
/// </summary>
sealed class DoorPiece : Node
{
    const float BeamWidth = 26;
    const float StarRadius = 372;

    static readonly Color gold = Look.Gold;
    static readonly Color groove = Look.DeepNight.Fade(0.35f);
    static readonly Pattern carving = new(new Vector2(StarPattern.Size), StarPattern.Draw);

    public DoorPiece(HolderPosition corner)
    {
        var (left, top) = (corner.IsLeft(), corner.RequiresTopCornerMirror());
        // A hair more than a quarter, or the seams would let light through.
        Place = new Place(new Extent(left ? 0 : 0.5f, left ? 0 : -1, left ? 0.5f : 1, left ? 1 : 0), new Extent(top ? 0 : 0.5f, top ? 0 : -1, top ? 0.5f : 1, top ? 1 : 0));
        Scale = MatchFoundCornerMirrorUtility.MirrorInto(corner);
    }

    public Color Color { get; set { field = value; Redraw(); } } = Look.Grey;

    protected override void Draw(Painter painter)
    {
        var area = new Rect(0, 0, Size.X, Size.Y);
        var meeting = new Vector2(Size.X, 0);
        painter.Clip(area);
        painter.Fill(area, new Brush(Color.Mix(Color, Color.White, 0.06f), Color.Mix(Color, Look.DeepNight, 0.45f)));
        painter.Fill(area, carving);
        Carve(painter, area with { X = 44, Y = 44, Width = Size.X - 88, Height = Size.Y - 88 });

        painter.Circle(meeting, StarRadius + 44, groove);
        painter.Fill(Shape.Star(meeting, 16, StarRadius + 30, StarRadius - 14), gold);
        painter.Fill(Shape.Star(meeting, 16, StarRadius + 14, StarRadius - 30), new Brush(Color.Mix(Color, Look.DeepNight, 0.3f), Color.Mix(Color, Look.DeepNight, 0.5f)));
        painter.Outline(Shape.Star(meeting, 8, StarRadius - 50, StarRadius - 130), gold.Fade(0.8f), 6);

        Nail(painter, new Rect(Size.X - BeamWidth, 0, BeamWidth, Size.Y), new Vector2(0, 1));
        Nail(painter, new Rect(0, 0, Size.X, BeamWidth), new Vector2(-1, 0));
        painter.EndClip();
    }

    /// <summary>A frame cut into the wood: dark where the light doesn't reach, bright on its lower edge.</summary>
    static void Carve(Painter painter, Rect frame)
    {
        painter.Outline(frame.MovedBy(new(0, 4)), Color.White.Fade(0.22f), 10, Look.SheetRadius);
        painter.Outline(frame, groove, 10, Look.SheetRadius);
    }

    /// <summary>A beam along an edge, with golden nails outwards from the middle of the door.</summary>
    void Nail(Painter painter, Rect beam, Vector2 outwards)
    {
        const float Distance = 96;
        painter.Fill(beam, Color.Mix(Color, Look.DeepNight, 0.55f));
        var first = new Vector2(Size.X, 0) + (new Vector2(-1, 1) - outwards) * BeamWidth / 2;
        for (var along = StarRadius + 100; along < Math.Max(Size.X, Size.Y); along += Distance)
            painter.Circle(first + outwards * along, 8, new Brush(gold, Look.DarkGold));
    }
}
