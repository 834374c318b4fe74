namespace Brelta.Client;

/// <summary>Turns its node about the upright axis without end. The node is flat: it is seen narrower the further it has turned away.</summary>
[Spare]
public sealed class Rotate : Node
{
    const float DegreesPerSecond = 100;

    public Rotate() => Floats = true;

    public float angle { get; private set; }

    protected override void OnCreated()
    {
        var node = Parent!;
        var whole = Parent!.Scale;
        Tween.Value(this, 0, 360, 360 / DegreesPerSecond, degrees =>
        {
            angle = degrees;
            node.Scale = whole with { X = whole.X * MathF.Cos(float.DegreesToRadians(degrees)) };
        }, Ease.Linear).Repeat();
    }
}
