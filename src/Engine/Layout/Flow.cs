/*
 * Breaks the children into lines and stacks these from the top. Measuring and arranging each work
 * the lines out afresh from the room they get, so a different width at arranging can break them
 * elsewhere.
 */
using System.Numerics;

namespace Brelta.Engine;

/// <summary>Children side by side that go on in the next line when the room ends, as words do.</summary>
public class Flow : Container
{
    /// <summary>Where each line stands when it is shorter than the room.</summary>
    public Align Along { get; set { field = value; Relayout(); } }

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        var lines = Lines(room);
        // Max throws on an empty list, so no lines must mean zero size.
        return lines.Count == 0
            ? Vector2.Zero
            : new Vector2(lines.Max(line => line.Size.X), lines.Sum(line => line.Size.Y) + Gap * (lines.Count - 1));
    }

    protected override void ArrangeChildren(Rect inside)
    {
        var y = 0f;
        foreach (var (children, size) in Lines(inside.Size))
        {
            var x = Aligned(Along, size.X, inside.Width);
            foreach (var (child, wanted) in children)
            {
                Put(child, new Vector2(x, y + (size.Y - wanted.Y) / 2), wanted, inside);
                x += wanted.X + Gap;
            }

            y += size.Y + Gap;
        }
    }

    List<(List<(Node Child, Vector2 Size)> Children, Vector2 Size)> Lines(Vector2 room)
    {
        List<(List<(Node, Vector2)> Children, Vector2 Size)> lines = [];
        foreach (var child in Placed)
        {
            var size = child.Measure(room);
            // The gap counts too: in a room of 100 with a gap of 10, widths 40 and 50 share a line
            // (40 + 10 + 50), and a following 30 starts the next. A child wider than the room
            // still gets a line.
            if (lines.Count > 0 && lines[^1] is var (children, line) && line.X + Gap + size.X <= room.X)
            {
                children.Add((child, size));
                lines[^1] = (children, new Vector2(line.X + Gap + size.X, Math.Max(line.Y, size.Y)));
            }
            else
            {
                lines.Add(([(child, size)], size));
            }
        }

        return lines;
    }
}
