using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// A quarter of the door in a player's colour. Where the four meet, their carvings join to one star.
/// It is drawn for the bottom left corner and turned over for the others.
/// </summary>
sealed class DoorPiece : Node
{
    const float BeamWidth = 22;
    const float StarRadius = 372;

    static readonly Color groove = Look.DeepNight.Fade(0.3f);
    static readonly Color beamWood = Color.Mix(Look.DeepNight, Look.Night, 0.5f);
    static readonly Brush nail = new(Look.Gold, Look.DarkGold);
    static readonly Pattern carving = new(new Vector2(StarPattern.Size), StarPattern.Draw);

    public DoorPiece(HolderPosition corner)
    {
        var left = corner.IsLeft();
        var top = corner.RequiresTopCornerMirror();
        // A hair more than a quarter, or the seams would let light through.
        Place = new Place(new Extent(left ? 0 : 0.5f, left ? 0 : -1, left ? 0.5f : 1, left ? 1 : 0), new Extent(top ? 0 : 0.5f, top ? 0 : -1, top ? 0.5f : 1, top ? 1 : 0));
        Scale = MatchFoundCornerMirrorUtility.MirrorInto(corner);
    }

    public Tone Tone { get; set { field = value; Redraw(); } } = Tone.Grey;

    protected override void Draw(Painter painter)
    {
        var meeting = new Vector2(Size.X, 0);
        var bright = Tone.Body.Bottom;
        var dark = Tone.Edge;
        painter.Clip(Area);
        painter.Fill(Area, new Brush(bright, Color.Mix(bright, dark, 0.8f)));
        painter.Fill(Area, carving);
        Carve(painter, Area.Grown(-50));
        Nail(painter, new Rect(Size.X - BeamWidth, 0, BeamWidth, Size.Y), new Vector2(0, 1));
        Nail(painter, new Rect(0, 0, Size.X, BeamWidth), new Vector2(-1, 0));

        painter.Circle(meeting, StarRadius + 26, groove);
        painter.Fill(Shape.Star(meeting, 16, StarRadius + 14, StarRadius - 26), new Brush(Look.Gold, Look.DarkGold));
        painter.Fill(Shape.Star(meeting, 16, StarRadius, StarRadius - 40), new Brush(dark, Color.Mix(dark, Look.DeepNight, 0.25f)));
        painter.Outline(Shape.Star(meeting, 8, StarRadius - 60, StarRadius - 130), Look.Gold, 7);
        painter.EndClip();
    }

    /// <summary>A frame cut into the wood: dark where the light doesn't reach, bright on its lower edge.</summary>
    static void Carve(Painter painter, Rect frame)
    {
        painter.Outline(frame.MovedBy(new(0, 4)), Color.White.Fade(0.2f), 8, Look.SheetRadius);
        painter.Outline(frame, Look.DeepNight.Fade(0.22f), 8, Look.SheetRadius);
    }

    /// <summary>A beam along an edge, with golden nails outwards from the middle of the door.</summary>
    void Nail(Painter painter, Rect beam, Vector2 outwards)
    {
        const float Distance = 96;
        painter.Fill(beam, beamWood);
        var first = new Vector2(Size.X, 0) + (new Vector2(-1, 1) - outwards) * BeamWidth / 2;
        for (var along = StarRadius + 80; along < Math.Max(Size.X, Size.Y); along += Distance)
            painter.Circle(first + outwards * along, 7, nail);
    }
}
