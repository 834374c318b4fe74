using System.Numerics;

namespace Brelta.Engine;

/// <summary>Scrolls its one child, a column as a rule. For long lists there is <see cref="ScrollList{T}"/>.</summary>
public class ScrollView : Scroller
{
    /// <summary>Scrolls down or up until a child of the content stands as near to the middle as the ends allow.</summary>
    public void BringToMiddle(Node part, double seconds)
    {
        Host.Arrange();
        var position = Padding.Top + part.Bounds.Center.Y - Size.Y / 2;
        if (seconds > 0)
            ScrollTo(position, seconds, Ease.InOutQuad);
        else
            JumpTo(position);
    }

    protected override Vector2 MeasureContent(Vector2 available) =>
        Children.Count == 0 ? Padding.Size : Children[0].Measure(Room(available)) + Padding.Size;

    protected override void LayOut()
    {
        if (Children.Count == 0)
            return;
        var content = Children[0];
        var room = Room(Size);
        var length = Along(content.Measure(room));
        SetLength(length + Along(Padding.Size));
        Put(content, Sideways ? Padding.Start : Padding.Top, Sideways ? Padding.Top : Padding.Start, Vector(length, Across(room)));
    }

    /// <summary>As long as the content likes to be, but no wider than the view.</summary>
    Vector2 Room(Vector2 size) => Vector(float.PositiveInfinity, Across(size - Padding.Size));
}
