using System.Numerics;

namespace Brelta.Client;

/// <summary>What stands in the corners is drawn for the bottom left one and turned over for the others.</summary>
public static class MatchFoundCornerMirrorUtility
{
    public static bool IsLeft(this HolderPosition corner) => corner is HolderPosition.BottomLeft or HolderPosition.TopLeft;

    public static bool RequiresTopCornerMirror(this HolderPosition corner) => corner is HolderPosition.TopLeft or HolderPosition.TopRight;

    /// <summary>The scale that turns a drawing over into its corner.</summary>
    public static Vector2 MirrorInto(HolderPosition corner) => new(corner.IsLeft() ? 1 : -1, corner.RequiresTopCornerMirror() ? -1 : 1);
}
