using System.Numerics;

namespace Brelta.Client;

/// <summary>What stands in the corners is drawn for the bottom left one and turned over for the others.</summary>
public static class MatchFoundCornerMirrorUtility
{
    public static bool IsLeft(this HolderPosition corner) => corner is HolderPosition.BottomLeft or HolderPosition.TopLeft;

    public static bool RequiresTopCornerMirror(this HolderPosition corner) => corner is HolderPosition.TopLeft or HolderPosition.TopRight;

    /// <summary>The scale that turns it upside down or upright, whichever way it was. A side that has no length gets its full one.</summary>
    public static Vector2 ApplyTopCornerScale(Vector2 baseline, bool mirror)
    {
        return new(Length(baseline.X), mirror ? -Length(baseline.Y) : Length(baseline.Y));

        static float Length(float side) => Math.Abs(side) > 0.001f ? Math.Abs(side) : 1;
    }

    public static Vector2 ApplyToRect(Node? node, Vector2 baseline, bool mirror)
    {
        var scale = ApplyTopCornerScale(baseline, mirror);
        node?.Scale = scale;
        return scale;
    }

    /// <summary>The scale that turns a drawing over into its corner.</summary>
    public static Vector2 MirrorInto(HolderPosition corner) =>
        ApplyTopCornerScale(Vector2.One, corner.RequiresTopCornerMirror()) with { X = corner.IsLeft() ? 1 : -1 };
}
