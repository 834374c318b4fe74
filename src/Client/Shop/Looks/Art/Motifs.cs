/*
 * Fills an area with a repeating pattern in one colour, for dice and boards among others. Draw
 * sends rings and rays to DrawFromMiddle, which works outwards from the centre, and lays the other
 * motifs as a grid of square cells through DrawCell. Shapes may reach past their cell so that they
 * join up with their neighbours, and past the area, which is why the caller has to clip. Cells are
 * numbered from the middle, so rows and columns can be negative.
 */
using System.Numerics;

namespace Brelta.Client;

static class Motifs
{
    /// <summary>Covers the area and a little more: the caller clips.</summary>
    /// <param name="cell">The size of what repeats.</param>
    public static void Draw(Painter painter, Motif motif, Rect area, float cell, Color color)
    {
        // The cell must be larger than 0: the grid divides by it, and the rings grow by a share of
        // it, so at 0 their loop wouldn't end.
        if (motif is Motif.Rings or Motif.Rays)
        {
            DrawFromMiddle(painter, motif, area, cell, color);
            return;
        }

        // Counted from the middle, so that opposite edges look alike.
        var columns = (int)(area.Width / cell / 2) + 2;
        var rows = (int)(area.Height / cell / 2) + 2;
        // Plain ends the loop before its first row, so nothing is drawn.
        for (var row = -rows; row <= rows && motif != Motif.Plain; row++)
        {
            for (var column = -columns; column <= columns; column++)
                DrawCell(painter, motif, Rect.Around(area.Center + new Vector2(column, row) * cell, new Vector2(cell)), column, row, color);
        }
    }

    static void DrawFromMiddle(Painter painter, Motif motif, Rect area, float cell, Color color)
    {
        // The diagonal of the area, so that the corners are covered whatever its shape.
        var reach = area.Size.Length();
        // For an area of 200 by 200 and a cell of 50, the radii are 25, 55, 85 and so on up to
        // 175; the limit is about 191.
        for (var radius = cell / 2; radius < reach / 2 + cell && motif == Motif.Rings; radius += cell * 0.6f)
            painter.Ring(area.Center, radius, color, cell * 0.22f);
        // Fifteen wedges, each 12 degrees wide with a gap of 12. As 24 divides 360, there is no
        // uneven gap at the end. They reach a full diagonal out, so their straight ends lie beyond
        // the corners.
        for (var degrees = 0; degrees < 360 && motif == Motif.Rays; degrees += 24)
            painter.Fill(Shape.Polygon(area.Center, Ornaments.Around(area.Center, reach, degrees - 6), Ornaments.Around(area.Center, reach, degrees + 6)), color);
    }

    static void DrawCell(Painter painter, Motif motif, Rect cell, int column, int row, Color color)
    {
        var size = cell.Width;
        // Shifts odd rows by half a cell. Comparing with 0 also works for negative rows, where the
        // remainder is -1.
        var staggered = cell.Center + new Vector2(row % 2 == 0 ? 0 : size / 2, 0);
        var isEven = (column + row) % 2 == 0;
        switch (motif)
        {
            case Motif.Stripes:
                painter.Fill(cell with { X = cell.X + size / 4, Width = size / 2 }, color);
                break;
            case Motif.Diagonal:
                // Leans by one whole cell: the bottom, from -0.2 to 0.25, meets the top of the
                // cell below and to the left, from 0.8 to 1.25 there.
                painter.Fill(Shape.Polygon(At(0.8f, 0), At(1.25f, 0), At(0.25f, 1), At(-0.2f, 1)), color);
                break;
            case Motif.Plaid:
                // The two strips overlap where they cross, so a translucent colour comes out
                // denser there.
                painter.Fill(cell with { X = cell.X + size * 0.3f, Width = size * 0.4f }, color);
                painter.Fill(cell with { Y = cell.Y + size * 0.3f, Height = size * 0.4f }, color);
                break;
            // Odd cells match no case and stay empty.
            case Motif.Checks when isEven:
                painter.Fill(cell, color);
                break;
            case Motif.Bricks:
                painter.Fill(new Rect(cell.X, cell.Y, size, size / 2).Grown(-size * 0.05f), color, 2);
                // The lower brick starts at the middle and runs half a cell into the next one,
                // which gives the bond.
                painter.Fill(new Rect(cell.Center.X, cell.Center.Y, size, size / 2).Grown(-size * 0.05f), color, 2);
                break;
            case Motif.Dots:
                painter.Circle(staggered, size * 0.2f, color);
                break;
            case Motif.Bubbles:
                // Mixes four sizes without chance, so a pattern looks the same each time it is
                // drawn. Column 1 in row 1 gives 12 % 4 = 0 and a radius of 0.18; column 1 in row
                // 0 gives 3 and 0.45. Abs keeps negative cells from shrinking the radius below
                // 0.18.
                painter.Ring(staggered, size * (0.18f + 0.09f * (Math.Abs(column * 7 + row * 5) % 4)), color, size * 0.08f);
                break;
            case Motif.Waves:
                // The lower edge is the upper one moved down by 0.3. Both enter and leave the cell
                // at the same heights, 0.35 and 0.65, so the wave runs on into the next cell.
                Band(new Shape().From(cell.X, At(0, 0.35f).Y).Curve(At(0.4f, 0).X, At(0, -0.3f).Y, At(0.6f, 0).X, cell.Bottom, cell.Right, At(0, 0.35f).Y)
                    .To(cell.Right, At(0, 0.65f).Y).Curve(At(0.6f, 0).X, At(0, 1.3f).Y, At(0.4f, 0).X, cell.Y, cell.X, At(0, 0.65f).Y));
                break;
            case Motif.Zigzag:
                // Meets the neighbour between 0.5 and 0.9 on both sides, so the line doesn't
                // break.
                Band(Shape.Polygon(At(0, 0.5f), At(0.5f, 0.1f), At(1, 0.5f), At(1, 0.9f), At(0.5f, 0.5f), At(0, 0.9f)));
                break;
            case Motif.Scales:
                // Two arcs per cell, half a cell apart in both directions, make the overlapping
                // rows. Each runs from 95 to 265 degrees, five short of a half circle at either
                // end.
                painter.Arc(At(0.5f, 0), size * 0.48f, size * 0.09f, 95, 170, color);
                painter.Arc(At(0, 0.5f), size * 0.48f, size * 0.09f, 95, 170, color);
                break;
            case Motif.Triangles:
                Ornaments.Draw(painter, Ornament.Triangle, staggered, size * 0.42f, color);
                break;
            case Motif.Diamonds:
                // A star with two points and equal radii has four corners, which makes a diamond.
                painter.Outline(Shape.Star(cell.Center, 2, size * 0.44f, size * 0.44f), color, size * 0.07f);
                Ornaments.Draw(painter, Ornament.Diamond, cell.Center, size * 0.15f, color);
                break;
            case Motif.Honeycomb:
                painter.Fill(Ornaments.Hexagon(staggered, size * 0.52f), color);
                break;
            case Motif.Stars:
                Ornaments.Draw(painter, isEven ? Ornament.Octagram : Ornament.Sparkle, cell.Center, size * (isEven ? 0.38f : 0.24f), color);
                break;
            case Motif.Hearts or Motif.Flowers:
                Ornaments.Draw(painter, motif == Motif.Hearts ? Ornament.Heart : Ornament.Flower, staggered, size * 0.3f, color);
                break;
            case Motif.Paisley:
                // Neighbouring cells differ by 180 degrees, so the drops point opposite ways.
                Ornaments.Draw(painter, Ornament.Paisley, staggered, size * 0.36f, color, isEven ? 20 : 200);
                break;
        }

        // Takes fractions of the cell from its top left corner; values below 0 or above 1 reach
        // into the neighbours.
        Vector2 At(float across, float down) => cell.Position + new Vector2(across, down) * size;

        void Band(Shape shape) => painter.Fill(shape.Close(), color);
    }
}
