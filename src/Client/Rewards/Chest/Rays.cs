using System.Numerics;

namespace Brelta.Client;

/// <summary>Light that streams out from behind a prize.</summary>
public sealed class Rays(Color color) : Node
{
    const int Count = 12;

    /// <summary>The one that points up, from the middle. The others are the same, turned.</summary>
    Shape ray = new();

    /// <summary>Turns slowly from now on.</summary>
    public Rays Turning()
    {
        this.TurnTo(360f / Count, 3, Ease.Linear).Repeat();
        return this;
    }

    protected override void OnResized()
    {
        var length = Math.Min(Size.X, Size.Y) / 2;
        var halfWidth = length * MathF.Tan(MathF.Tau / Count / 4);
        ray = Shape.Polygon(Vector2.Zero, new Vector2(-halfWidth, -length), new Vector2(halfWidth, -length));
    }

    protected override void Draw(Painter painter)
    {
        var fading = new Brush(color.Fade(0), color);
        for (var number = 0; number < Count; number++)
            painter.Through(Matrix3x2.CreateRotation(MathF.Tau * number / Count) * Matrix3x2.CreateTranslation(Size / 2), () => painter.Fill(ray, fading));
    }
}
