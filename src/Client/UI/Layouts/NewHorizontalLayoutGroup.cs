using System.Numerics;

namespace Brelta.Client;

/// <summary>Side by side; the outer ones stand lower and lean outwards.</summary>
public sealed class NewHorizontalLayoutGroup : FanLayoutGroup
{
    protected override Pose PoseAt(float fromMiddle) =>
        new(new Vector2(fromMiddle, Math.Abs(fromMiddle) * depthFactor), Vector2.One, fromMiddle * tiltFactor);
}
