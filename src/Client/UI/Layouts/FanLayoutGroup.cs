using System.Numerics;

namespace Brelta.Client;

/// <summary>Spreads its children evenly around its middle, like a hand of cards. One that comes or goes makes the others move.</summary>
public abstract class FanLayoutGroup : Container
{
    /// <param name="Layer">Higher ones stand in front.</param>
    protected readonly record struct Pose(Vector2 Offset, Vector2 Scale, float Turn = 0, int Layer = 0);

    int lastChildCount = -1;

    /// <summary>From the middle of one child to that of the next.</summary>
    public float spacing { get; set => Set(ref field, Math.Clamp(value, 0.1f, 100)); } = 10;

    /// <summary>How much further away a child is for each unit from the middle.</summary>
    public float depthFactor { get; set => Set(ref field, value); }

    /// <summary>How many degrees it leans for each unit from the middle.</summary>
    public float tiltFactor { get; set => Set(ref field, value); }

    public float timeMove { get; init; } = 0.1f;

    void Set(ref float setting, float value)
    {
        setting = value;
        lastChildCount = -1;
        Relayout();
    }

    /// <summary>How a child stands that is so far from the middle.</summary>
    protected abstract Pose PoseAt(float fromMiddle);

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        var count = Placed.Count();
        var half = PoseAt(spacing * Math.Max(0, count - 1) / 2).Offset;
        return Placed.Aggregate(Vector2.Zero, (size, child) => Vector2.Max(size, child.Measure(room))) + 2 * Vector2.Abs(half);
    }

    protected override void ArrangeChildren(Rect inside)
    {
        var children = Placed.ToArray();
        foreach (var child in children)
        {
            var size = child.Measure(inside.Size);
            Put(child, (inside.Size - size) / 2, size, inside);
        }

        if (children.Length == lastChildCount)
            return;
        var isFirst = lastChildCount < 0;
        lastChildCount = children.Length;
        foreach (var (index, child) in children.Index())
            Move(child, PoseAt(spacing * (index - (children.Length - 1) / 2f)), isFirst ? 0 : timeMove);
    }

    static void Move(Node child, Pose pose, float seconds)
    {
        child.Layer = pose.Layer;
        if (seconds > 0)
        {
            child.MoveTo(pose.Offset, seconds);
            child.ScaleTo(pose.Scale, seconds);
            child.TurnTo(pose.Turn, seconds);
        }
        else
        {
            child.Offset = pose.Offset;
            child.Scale = pose.Scale;
            child.Turn = pose.Turn;
        }
    }
}
