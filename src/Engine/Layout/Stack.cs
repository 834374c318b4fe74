using System.Numerics;

namespace Brelta.Engine;

/// <summary>Children in front of each other. They fill it; those with a length of their own stand in the middle.</summary>
public class Stack : Container
{
    protected override Vector2 MeasureChildren(Vector2 room) =>
        Placed.Aggregate(Vector2.Zero, (size, child) => Vector2.Max(size, child.Measure(room)));

    protected override void ArrangeChildren(Rect inside)
    {
        foreach (var child in Placed)
        {
            var size = new Vector2(child.Width ?? inside.Width, child.Height ?? inside.Height);
            Put(child, (inside.Size - size) / 2, size, inside);
        }
    }
}
