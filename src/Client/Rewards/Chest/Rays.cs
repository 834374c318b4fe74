using System.Numerics;

namespace Brelta.Client;

/// <summary>Light that streams out from behind a prize.</summary>
public sealed class Rays(Color color) : Node
{
    const int Count = 12, Bands = 5;

    Shape[] bands = [];

    /// <summary>Turns slowly from now on.</summary>
    public Rays Turning()
    {
        this.TurnTo(360f / Count, 3, Ease.Linear).Repeat();
        return this;
    }

    // Rays of several lengths over each other, so that the light fades towards its rim.
    protected override void OnResized() => bands = [.. Enumerable.Range(0, Bands).Select(band => Beams(Math.Min(Size.X, Size.Y) / 2 * (1 - 0.11f * band)))];

    Shape Beams(float length)
    {
        var (shape, middle) = (new Shape(), Size / 2);
        for (var ray = 0; ray < Count; ray++)
        {
            Vector2 Tip(float turns) => middle + length * new Vector2(MathF.Sin(turns * MathF.Tau / Count), -MathF.Cos(turns * MathF.Tau / Count));
            var (first, second) = (Tip(ray - 0.25f), Tip(ray + 0.25f));
            shape.From(middle.X, middle.Y).To(first.X, first.Y).To(second.X, second.Y).Close();
        }
        return shape;
    }

    protected override void Draw(Painter painter)
    {
        foreach (var band in bands)
            painter.Fill(band, color.Fade(1f / Bands));
    }
}
