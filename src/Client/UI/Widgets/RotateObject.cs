using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Something that is set spinning by a drag, and slows down by itself. What stands in it is flat: it is seen narrower the
/// further it has turned away.
/// </summary>
[Spare]
public sealed class RotateObject : Node
{
    /// <summary>Degrees a second below which it stands, so that the loop can rest.</summary>
    const float Still = 1;

    Vector2 velocity;
    Tween? spin;

    /// <summary>Degrees a second, after a drag across the whole canvas in one frame.</summary>
    public float rotationSpeed = 9000;
    public float deceleration = 5;

    public RotateObject() => Blocks = true;

    /// <summary>Degrees about the upright axis and about the level one.</summary>
    public Vector2 Angles { get; private set; }

    protected override bool WantsDrag(Touch touch) => true;

    protected override void OnDragged(Touch touch)
    {
        if (touch.IsOver || touch.Step == Vector2.Zero)
            return;
        velocity = -touch.Step * rotationSpeed / Host.CanvasWidth;
        spin?.Kill();
        var from = Angles;
        var seconds = MathF.Log(Math.Max(velocity.Length(), Still) / Still) / deceleration;
        spin = Tween.Value(this, 0, seconds, seconds, time => TurnTo(from + velocity * (1 - MathF.Exp(-deceleration * time)) / deceleration), Ease.Linear);
    }

    void TurnTo(Vector2 angles)
    {
        Angles = angles;
        Scale = new Vector2(MathF.Cos(float.DegreesToRadians(angles.X)), MathF.Cos(float.DegreesToRadians(angles.Y)));
    }
}
