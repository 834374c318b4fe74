using System.Numerics;

namespace Brelta.Engine;

/// <summary>The usual motions of a node. They move <see cref="Node.Offset"/> and never disturb the layout.</summary>
public static class Motions
{
    public static Tween MoveTo(this Node node, Vector2 offset, double seconds, Ease? ease = null) =>
        Between(node, seconds, ease, () => node.Offset, offset, value => node.Offset = value);

    public static Tween MoveBy(this Node node, Vector2 way, double seconds, Ease? ease = null) => new Tween(node, seconds, () =>
    {
        var from = node.Offset;
        return progress => node.Offset = from + way * progress;
    }).With(ease ?? Ease.OutQuad);

    /// <summary>Moves to an offset in a bow that is <paramref name="height"/> high.</summary>
    public static Tween JumpTo(this Node node, Vector2 offset, float height, double seconds, Ease? ease = null) => new Tween(node, seconds, () =>
    {
        var from = node.Offset;
        return progress => node.Offset = Vector2.Lerp(from, offset, progress) - new Vector2(0, height * 4 * progress * (1 - progress));
    }).With(ease ?? Ease.OutQuad);

    public static Tween ScaleTo(this Node node, float scale, double seconds, Ease? ease = null) => node.ScaleTo(new Vector2(scale), seconds, ease);

    public static Tween ScaleTo(this Node node, Vector2 scale, double seconds, Ease? ease = null) =>
        Between(node, seconds, ease, () => node.Scale, scale, value => node.Scale = value);

    /// <summary>Turns to an angle in degrees, clockwise.</summary>
    public static Tween TurnTo(this Node node, float degrees, double seconds, Ease? ease = null) => new Tween(node, seconds, () =>
    {
        var from = node.Turn;
        return progress => node.Turn = from + (degrees - from) * progress;
    }).With(ease ?? Ease.OutQuad);

    public static Tween FadeTo(this Node node, float alpha, double seconds, Ease? ease = null) => new Tween(node, seconds, () =>
    {
        var from = node.Alpha;
        return progress => node.Alpha = from + (alpha - from) * progress;
    }).With(ease ?? Ease.OutQuad);

    /// <summary>Swells by a share of its size and swings back. With an elasticity of 0 it never goes below its own size.</summary>
    public static Tween PunchScale(this Node node, float strength, double seconds, int vibrato = 10, float elasticity = 1) => Swing(node, "scale", seconds, () =>
    {
        var rest = node.Scale;
        var stops = Punch(seconds, vibrato, elasticity);
        return progress => node.Scale = rest * (1 + strength * At(stops, progress).X);
    });

    public static Tween PunchOffset(this Node node, Vector2 strength, double seconds, int vibrato = 10, float elasticity = 1) => Swing(node, "offset", seconds, () =>
    {
        var rest = node.Offset;
        var stops = Punch(seconds, vibrato, elasticity);
        return progress => node.Offset = rest + strength * At(stops, progress).X;
    });

    public static Tween PunchTurn(this Node node, float degrees, double seconds, int vibrato = 10, float elasticity = 1) => Swing(node, "turn", seconds, () =>
    {
        var rest = node.Turn;
        var stops = Punch(seconds, vibrato, elasticity);
        return progress => node.Turn = rest + degrees * At(stops, progress).X;
    });

    /// <summary>Trembles around its place, less and less. A strength of (10, 0) shakes sideways only.</summary>
    public static Tween Shake(this Node node, Vector2 strength, double seconds, int vibrato = 10, float randomness = 90) => Swing(node, "offset", seconds, () =>
    {
        var angle = 0f;
        var rest = node.Offset;
        var stops = Stops(seconds, vibrato, _ =>
        {
            angle += MathF.PI + (Host.Current.Random.NextSingle() * 2 - 1) * randomness * MathF.PI / 180;
            return new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        });
        return progress => node.Offset = rest + strength * At(stops, progress);
    });

    /// <summary>Counts whole numbers from one to the other.</summary>
    public static Tween Count(Node owner, long from, long to, double seconds, Action<long> write, Ease? ease = null) => new Tween(owner, seconds, () =>
        progress => write(from + (long)Math.Round((to - from) * (double)progress))).With(ease ?? Ease.OutQuad);

    static Tween Between(Node node, double seconds, Ease? ease, Func<Vector2> read, Vector2 to, Action<Vector2> write) => new Tween(node, seconds, () =>
    {
        var from = read();
        return progress => write(from + (to - from) * progress);
    }).With(ease ?? Ease.OutQuad);

    /// <summary>A motion around the place of rest. One that still swings ends first, or the new one would take its place for that of rest.</summary>
    static Tween Swing(Node node, string what, double seconds, Func<Action<float>> begin) => new Tween(node, seconds, () =>
    {
        Host.Current.Tweens.CompleteBegun(node, what);
        return begin();
    }).With(Ease.Linear).Named(what);

    static Vector2[] Punch(double seconds, int vibrato, float elasticity) => Stops(seconds, vibrato, stop => new Vector2(stop % 2 == 0 ? 1 : -elasticity, 0));

    /// <summary>Where a swing turns round: the first time at full strength, then at less and less, and the last time at rest.</summary>
    static Vector2[] Stops(double seconds, int vibrato, Func<int, Vector2> direction)
    {
        var stops = new Vector2[Math.Max(2, (int)(vibrato * seconds))];
        for (var i = 0; i < stops.Length - 1; i++)
            stops[i] = direction(i) * (1 - (float)i / stops.Length);
        return stops;
    }

    /// <summary>Each way from stop to stop takes longer than the one before.</summary>
    static Vector2 At(Vector2[] stops, float progress)
    {
        var time = progress * stops.Length * (stops.Length + 1) / 2;
        var next = 0;
        for (; next < stops.Length - 1 && time > next + 1; next++)
            time -= next + 1;
        return Vector2.Lerp(next == 0 ? Vector2.Zero : stops[next - 1], stops[next], Ease.OutQuad.At(Math.Min(1, time / (next + 1))));
    }
}
