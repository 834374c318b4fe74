using System.Numerics;

namespace Brelta.Client;

/// <summary>Below each other on a wheel that turns away from the player: the outer ones are further back and seen at an angle.</summary>
[Spare]
public sealed class NewVerticalLayoutGroup : FanLayoutGroup
{
    /// <summary>From the eye of the player to the middle child.</summary>
    const float EyeDistance = 1000;

    protected override Pose PoseAt(float fromMiddle)
    {
        var distance = Math.Abs(fromMiddle);
        var size = EyeDistance / (EyeDistance + distance * depthFactor);
        var seen = MathF.Cos(distance * tiltFactor * MathF.PI / 180);
        return new Pose(new Vector2(0, fromMiddle), new Vector2(size, size * seen), Layer: -(int)(distance * depthFactor));
    }
}
