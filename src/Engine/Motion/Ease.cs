/*
 * Wraps a function from progress to eased progress, which At calls without clamping what goes in
 * or comes out. Mirror and Join derive the Out and InOut curves from those that start slowly.
 * Static fields are set in the order they stand, so a base curve must come before what derives
 * from it, or null would be captured.
 */
namespace Brelta.Engine;

/// <summary>How a motion spends its time: a curve from 0 to 1.</summary>
public sealed class Ease(Func<float, float> curve)
{
    const float Overshoot = 1.70158f;

    public static readonly Ease Linear = new(t => t);
    public static readonly Ease InQuad = new(t => t * t);
    public static readonly Ease OutQuad = Mirror(InQuad);
    public static readonly Ease InOutQuad = Join(InQuad);
    public static readonly Ease InCubic = new(t => t * t * t);
    public static readonly Ease OutCubic = Mirror(InCubic);
    public static readonly Ease InOutCubic = Join(InCubic);
    public static readonly Ease InSine = new(t => 1 - MathF.Cos(t * MathF.PI / 2));
    public static readonly Ease OutSine = Mirror(InSine);
    public static readonly Ease InOutSine = Join(InSine);
    public static readonly Ease InBack = InBackBy(Overshoot);
    public static readonly Ease OutBack = OutBackBy(Overshoot);
    public static readonly Ease InOutBack = Join(InBack);
    public static readonly Ease OutBounce = new(Bounce);

    /// <summary>Draws back before it leaves; the usual overshoot is 1.7.</summary>
    public static Ease InBackBy(float overshoot) => new(t => t * t * ((overshoot + 1) * t - overshoot));

    /// <summary>Goes past its aim and returns; the usual overshoot is 1.7.</summary>
    public static Ease OutBackBy(float overshoot) => Mirror(InBackBy(overshoot));

    public float At(float progress) => curve(progress);

    /// <summary>
    /// Runs the curve backwards and upside down: OutQuad at 0.25 gives 1 - 0.75 * 0.75 = 0.4375.
    /// </summary>
    static Ease Mirror(Ease ease) => new(t => 1 - ease.At(1 - t));

    /// <summary>
    /// The halves meet at 0.5 if the curve ends at 1.
    /// </summary>
    static Ease Join(Ease ease) => new(t => t < 0.5f ? ease.At(t * 2) / 2 : 1 - ease.At(2 - t * 2) / 2);

    static float Bounce(float t)
    {
        const float Size = 7.5625f, Step = 2.75f;
        // The later arms shift t in the left factor, so the right one sees it shifted;
        // neighbouring arcs meet at 1.
        return t switch
        {
            < 1 / Step => Size * t * t,
            < 2 / Step => Size * (t -= 1.5f / Step) * t + 0.75f,
            < 2.5f / Step => Size * (t -= 2.25f / Step) * t + 0.9375f,
            _ => Size * (t -= 2.625f / Step) * t + 0.984375f,
        };
    }
}
