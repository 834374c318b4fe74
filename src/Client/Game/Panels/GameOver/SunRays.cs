/*
 * Paints a wheel of light wedges around its own middle. The shapes are computed once and shared,
 * and Shine shows them by fading in and turning the whole node, which stays hidden until then.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Broad rays behind a winner. They turn for a while and come to rest.</summary>
public sealed class SunRays : Node
{
    const int Count = 14;
    const float Length = 2600;
    const double TurningSeconds = 9;

    static readonly Color light = Color.Parse("#FFE08A").Fade(0.15f);
    static readonly Shape[] rays = [.. Enumerable.Range(0, Count).Select(Ray)];

    public SunRays()
    {
        Place = Place.Center(0, 0);
        Active = false;
    }

    /// <summary>
    /// A wedge fills half of its step: with 14 rays a step is about 25.7 degrees, so light and gap
    /// are about 12.9 each.
    /// </summary>
    static Shape Ray(int number)
    {
        var from = MathF.Tau * number / Count;
        var to = MathF.Tau * (number + 0.5f) / Count;
        return Shape.Polygon(Vector2.Zero, new Vector2(MathF.Cos(from), MathF.Sin(from)) * Length, new Vector2(MathF.Cos(to), MathF.Sin(to)) * Length);
    }

    public void Shine()
    {
        Active = true;
        Alpha = 0;
        Turn = 0;
        this.FadeTo(1, 0.6).OnRealTime();
        this.TurnTo(70, TurningSeconds, Ease.OutSine).OnRealTime();
    }

    protected override void Draw(Painter painter)
    {
        foreach (var ray in rays)
            painter.Fill(ray, light);
    }

    /// <summary>
    /// The node itself has no size, so the reach of the rays has to be told: 2600 to each side,
    /// 5200 across.
    /// </summary>
    protected override Rect DrawnArea => Rect.Around(Vector2.Zero, new Vector2(Length * 2));
}
