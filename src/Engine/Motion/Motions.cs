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

    /// <summary>Swells and swings back. With an elasticity of 0 it never goes below its own size.</summary>
    public static Tween PunchScale(this Node node, float strength, double seconds, int vibrato = 10, float elasticity = 1) => new Tween(node, seconds, () =>
    {
        var rest = node.Scale;
        return progress => node.Scale = rest * (1 + strength * Swing(progress, seconds, vibrato, elasticity));
    }).With(Ease.Linear);

    public static Tween PunchOffset(this Node node, Vector2 strength, double seconds, int vibrato = 10, float elasticity = 1) => new Tween(node, seconds, () =>
    {
        var rest = node.Offset;
        return progress => node.Offset = rest + strength * Swing(progress, seconds, vibrato, elasticity);
    }).With(Ease.Linear);

    public static Tween PunchTurn(this Node node, float degrees, double seconds, int vibrato = 10, float elasticity = 1) => new Tween(node, seconds, () =>
    {
        var rest = node.Turn;
        return progress => node.Turn = rest + degrees * Swing(progress, seconds, vibrato, elasticity);
    }).With(Ease.Linear);

    /// <summary>Trembles around its place, less and less. A strength of (10, 0) shakes sideways only.</summary>
    public static Tween Shake(this Node node, Vector2 strength, double seconds, int vibrato = 10, float randomness = 90) => new Tween(node, seconds, () =>
    {
        var rest = node.Offset;
        var steps = Math.Max(2, (int)(vibrato * seconds));
        var angle = 0f;
        var stops = new Vector2[steps + 1];
        for (var i = 1; i < steps; i++)
        {
            angle += MathF.PI + (Host.Current.Random.NextSingle() * 2 - 1) * randomness * MathF.PI / 180;
            stops[i] = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * strength * (1 - (float)i / steps);
        }

        return progress =>
        {
            var at = progress * steps;
            var step = Math.Min((int)at, steps - 1);
            node.Offset = rest + Vector2.Lerp(stops[step], stops[step + 1], at - step);
        };
    }).With(Ease.Linear);

    /// <summary>Counts whole numbers from one to the other.</summary>
    public static Tween Count(Node owner, long from, long to, double seconds, Action<long> write, Ease? ease = null) => new Tween(owner, seconds, () =>
        progress => write(from + (long)Math.Round((to - from) * (double)progress))).With(ease ?? Ease.OutQuad);

    static Tween Between(Node node, double seconds, Ease? ease, Func<Vector2> read, Vector2 to, Action<Vector2> write) => new Tween(node, seconds, () =>
    {
        var from = read();
        return progress => write(from + (to - from) * progress);
    }).With(ease ?? Ease.OutQuad);

    static float Swing(float progress, double seconds, int vibrato, float elasticity)
    {
        var swings = Math.Max(1, MathF.Round((float)(vibrato * seconds)));
        var value = MathF.Sin(progress * swings * MathF.PI) * (1 - progress);
        return value < 0 ? value * elasticity : value;
    }
}
