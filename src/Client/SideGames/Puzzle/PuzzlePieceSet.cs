/*
 * Paints the whole scene on a square of 1000 units and cuts it into 25 interlocking pieces,
 * numbered row by row from 0. GetSpriteForIndex clips the scene to the shape from Outline, and the
 * board draws its empty places with the same shape at its own scale. Columns also serves as the
 * number of rows, so the picture has to stay square.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The picture of the Puzzle, a funfair by a lake, and the pieces into which it is cut.</summary>
public static class PuzzlePieceSet
{
    public const int Columns = 5;

    /// <summary>A piece's square, and how far its knobs may reach out of it, in the picture's own units.</summary>
    public const float Cell = 200, Knob = 52;

    const float Side = Columns * Cell;

    /// <summary>From back to front. Every piece has something to show.</summary>
    static readonly (string Name, float X, float Y, float Size)[] things =
    [
        ("sun", 110, 105, 170), ("cloud", 290, 70, 140), ("dove", 320, 160, 84), ("balloon", 480, 85, 110), ("balloon", 545, 105, 80),
        ("airplane", 700, 95, 130), ("cloud", 890, 70, 170), ("rainbow", 905, 150, 150), ("kite", 690, 260, 110),
        ("snow-mountain", 130, 315, 270), ("castle", 870, 335, 260), ("ferris-wheel", 490, 345, 350), ("evergreen-tree", 280, 385, 140),
        ("tree", 700, 450, 170), ("circus-tent", 115, 505, 200), ("carousel", 305, 535, 150), ("locomotive", 520, 545, 130), ("camel", 890, 525, 135),
        ("ice-cream", 90, 705, 125), ("juggler", 290, 715, 165), ("popcorn", 480, 705, 110), ("sailboat", 720, 690, 165), ("swan", 910, 725, 110),
        ("sunflower", 65, 890, 125), ("tulip", 150, 930, 100), ("butterfly", 165, 835, 62), ("teddy-bear", 310, 905, 135), ("cat", 490, 900, 115),
        ("dolphin", 730, 885, 145), ("tropical-fish", 910, 910, 100),
    ];

    public static Picture GetFillSprite() => Host.Current.Content.Picture(nameof(PuzzlePieceSet), new Vector2(Side), DrawScene);

    /// <summary>The piece of a place, counted row by row, with room for its knobs all round.</summary>
    public static Picture GetSpriteForIndex(int index)
    {
        var whole = GetFillSprite();
        return Host.Current.Content.Picture($"puzzle-piece-{index}", new Vector2(Cell + 2 * Knob), painter =>
        {
            var outline = Outline(index, new Vector2(Knob), Cell);
            painter.Clip(outline);
            // Shifts the whole picture so that the piece's square starts at Knob, Knob. Piece 7,
            // in column 2 and row 1, draws it at 52 - 400 = -348 and 52 - 200 = -148.
            painter.Picture(whole, new Rect(Knob - index % Columns * Cell, Knob - index / Columns * Cell, Side, Side));
            // The light line is clipped to the piece; the dark one follows after the clip has
            // ended, so it can lie across the edge.
            painter.Outline(outline, Color.White.Fade(0.55f), 7);
            painter.EndClip();
            painter.Outline(outline, Look.DeepNight.Fade(0.45f), 2);
        });
    }

    /// <summary>Knobs and sockets alternate like the squares of a chessboard; the rim of the picture is straight.</summary>
    public static Shape Outline(int index, Vector2 corner, float cell)
    {
        var column = index % Columns;
        var row = index / Columns;
        // With 1, top and bottom carry knobs and the sides carry sockets; with -1 it is the other
        // way round. Piece 0 has a socket on its right, and piece 1, being -1, has the matching
        // knob on its left.
        var upright = (column + row) % 2 == 0 ? 1 : -1;
        var shape = new Shape().From(corner.X, corner.Y);
        // The edges go clockwise, each starting where the last one ended. A bulge of 0 makes a
        // straight edge.
        Edge(corner, new(cell, 0), row == 0 ? 0 : upright);
        Edge(corner + new Vector2(cell, 0), new(0, cell), column == Columns - 1 ? 0 : -upright);
        Edge(corner + new Vector2(cell), new(-cell, 0), row == Columns - 1 ? 0 : upright);
        Edge(corner + new Vector2(0, cell), new(0, -cell), column == 0 ? 0 : -upright);
        return shape.Close();

        void Edge(Vector2 from, Vector2 way, int bulge)
        {
            // Both measures are fractions of the edge's length. Turning the way by a quarter
            // points out of the piece as long as the edges run clockwise: the top edge runs right,
            // so outwards is up.
            Vector2 At(float along, float outwards) => from + way * along + new Vector2(way.Y, -way.X) * outwards * bulge;
            void Curve(Vector2 first, Vector2 second, Vector2 end) => shape.Curve(first.X, first.Y, second.X, second.Y, end.X, end.Y);
            // The three curves are symmetrical about the middle of the edge. The neighbour draws
            // the same edge in the opposite direction, so an uneven shape would leave gaps between
            // knob and socket.
            Curve(At(0.2f, -0.02f), At(0.5f, -0.06f), At(0.41f, 0.07f));
            // The control points reach out 0.26 of a cell, which is 52 of 200 and equals Knob.
            // Change the two together, or knobs may be cut off at the image's border.
            Curve(At(0.28f, 0.26f), At(0.72f, 0.26f), At(0.59f, 0.07f));
            Curve(At(0.5f, -0.06f), At(0.8f, -0.02f), At(1, 0));
        }
    }

    /// <summary>
    /// Later shapes cover earlier ones, so the order of the fills is the depth of the scene.
    /// </summary>
    static void DrawScene(Painter painter)
    {
        painter.Fill(new Rect(0, 0, Side, Side / 2), Shades("#58B8F5", "#E2F6FF"));
        painter.Fill(Land(430, 370, 440), Shades("#A5DE72", "#7CC95C"));
        painter.Fill(Land(600, 660, 570), Shades("#6FC653", "#47A647"));
        painter.Fill(new Shape().From(440, 500).Curve(500, 680, 170, 740, 215, Side).To(420, Side).Curve(330, 780, 610, 700, 545, 500).Close(), Shades("#FBE7B4", "#F2CE86"));
        var lake = new Shape().From(Side, 650).Curve(800, 620, 600, 660, 610, 780).Curve(618, 860, 560, 920, 600, Side).To(Side, Side).Close();
        // Drawn before the lake's fill, which covers the inner part of this wide line and leaves a
        // shore.
        painter.Outline(lake, Color.Parse("#F7DFA5"), 26);
        painter.Fill(lake, Shades("#7FDCF7", "#2E9BE0"));
        foreach (var (x, y) in new[] { (690, 795), (860, 810), (800, 965), (640, 960) })
            painter.Line(new(x, y), new(x + 70, y), Color.White.Fade(0.55f), 7);
        foreach (var (name, x, y, size) in things)
            painter.Picture(Host.Current.Content.Picture(name), Rect.Around(new(x, y), new(size)));

        static Brush Shades(string top, string bottom) => new(Color.Parse(top), Color.Parse(bottom));

        // The arguments are heights at the left, at the curve's control point and at the right.
        // Heights count downwards, and the shape is filled to the bottom.
        static Shape Land(float left, float middle, float right) => new Shape().From(0, left).Curve(Side / 2, middle, Side, right).To(Side, Side).To(0, Side).Close();
    }
}
