/*
 * Draws a blob with drops around it, and a yolk on top if there is one. The constructor picks the
 * shape of the drops once, so that it holds from frame to frame. Two tweens then drive spread and
 * run through Show, which asks for a redraw.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A wet spot that bursts outwards and then runs down.</summary>
sealed class Splash : Node
{
    const int Drops = 11;

    readonly Color color;
    readonly Color? yolk;
    /// <summary>
    /// Way, Size and Run are all fractions of the radius, so the splash scales with its node.
    /// </summary>
    readonly (Vector2 Way, float Size, float Run)[] drops;
    float spread;
    float run;

    public Splash(Color color, Color? yolk)
    {
        this.color = color;
        this.yolk = yolk;
        drops = [.. Enumerable.Range(0, Drops).Select(index =>
        {
            // Each drop has a sector of 360 / 11, about 32.7 degrees, and strays over less than
            // 0.6 of it, so neighbours stay at least 13 degrees apart.
            var (sin, cos) = MathF.SinCos((index + Host.Random.NextSingle() * 0.6f) * MathF.Tau / Drops);
            return (new Vector2(cos, sin) * Host.Random.Between(0.55f, 0.95f), Host.Random.Between(0.08f, 0.2f), Host.Random.Between(0, 0.5f));
        })];
    }

    protected override void OnCreated()
    {
        Tween.Value(this, 0.3f, 1, 0.18, value => Show(value, 0), Ease.OutCubic);
        Tween.Value(this, 0, 1, 2, value => Show(1, value)).After(0.4);
    }

    void Show(float newSpread, float newRun)
    {
        spread = newSpread;
        run = newRun;
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        // First a little larger and darker: an edge that shows on any ground.
        Draw(painter, Color.Mix(color, Color.Black, 0.18f), edge: 4);
        Draw(painter, color, edge: 0);
        if (yolk is { } middle)
            painter.Circle(Size / 2, Size.X * 0.17f * spread, new Brush(Color.Mix(middle, Color.White, 0.3f), middle));
    }

    void Draw(Painter painter, Color paint, float edge)
    {
        var middle = Size / 2;
        var radius = Size.X / 2;
        painter.Circle(middle, radius * 0.62f * spread + edge, paint);
        foreach (var (way, size, length) in drops)
        {
            var at = middle + way * radius * spread;
            // The neck starts at most 0.6 × 0.95 = 0.57 radii out, inside the blob's 0.62, so no
            // gap shows. A width takes the edge twice, a radius once.
            painter.Line(Vector2.Lerp(middle, at, 0.6f), at, paint, radius * size * 0.9f + edge * 2);
            painter.Circle(at, radius * size + edge, paint);
            // Y grows downwards, so only drops in the lower half run.
            if (run > 0 && way.Y > 0)
                painter.Line(at, at + new Vector2(0, radius * length * run), paint, radius * size + edge * 2);
        }
    }

    protected override Rect DrawnArea => Area.Grown(Size.X * 0.4f);
}
