/*
 * Moves a magnifier in a circle over the globe by a tween that runs only while the node is
 * enabled.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Circles over the globe for as long as the search runs.</summary>
sealed class MagnifyingGlass : LobbySeal
{
    const float Orbit = 26;

    readonly Image glass = new("magnifier") { Place = Place.Center(150, 150) };

    public MagnifyingGlass() : base("globe", 220)
    {
        Icon.Place = Place.Fill(28);
        Add(glass);
    }

    /// <summary>
    /// A full turn at even speed ends where it began, so the repeat shows no jump. The added 0.6
    /// shifts the circle's middle by 15.6 both ways.
    /// </summary>
    protected override void OnEnabled() =>
        Tween.Value(glass, 0, MathF.Tau, 1.8, angle => glass.Offset = new Vector2(MathF.Cos(angle) + 0.6f, MathF.Sin(angle) + 0.6f) * Orbit, Ease.Linear).Repeat();

    /// <summary>
    /// The tween repeats without end, so it has to be stopped here.
    /// </summary>
    protected override void OnDisabled() => Host.Tweens.Kill(glass);
}
