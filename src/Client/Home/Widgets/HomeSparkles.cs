using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Now and then a star glints, here and there. This goes on for as long as the player is at home, so it has to cost next to
/// nothing: one small star at a time, which stays in its place and changes ten times a second.
/// </summary>
sealed class HomeSparkles : Node
{
    const double SecondsPerStar = 1.2;
    const float StarSize = 46;

    /// <summary>The sizes that a star goes through, with a pause before the next.</summary>
    static readonly float[] glint = [0.25f, 0.5f, 0.75f, 0.92f, 1, 0.92f, 0.75f, 0.5f, 0.25f, 0, 0, 0];

    /// <summary>As shares of its area.</summary>
    static readonly Vector2[] places = [new(0.1f, 0.2f), new(0.72f, 0.62f), new(0.36f, 0.04f), new(0.2f, 0.8f), new(0.92f, 0.28f), new(0.42f, 0.52f), new(0.86f, 0.86f), new(0.04f, 0.55f)];

    readonly Star star = new() { Place = Place.Center(StarSize, StarSize), Scale = Vector2.Zero };
    Tween? beat;

    public HomeSparkles() => Add(star);

    protected override void OnCreated() => Every(HomeButtonsAnimation.SecondsBetweenLooks, RestIfCovered);

    protected override void OnDisabled() => Rest();

    protected override void OnPaused() => Rest();

    void RestIfCovered()
    {
        if (!ActiveInTree || HomeButtonsAnimation.IsCovered)
            Rest();
        else
            beat ??= Tween.Value(this, 0, places.Length * glint.Length, places.Length * SecondsPerStar, step => Show((int)step), Ease.Linear).Repeat();
    }

    void Rest()
    {
        beat?.Kill();
        beat = null;
        star.Scale = Vector2.Zero;
    }

    void Show(int step)
    {
        star.Offset = (places[step / glint.Length % places.Length] - new Vector2(0.5f)) * Size;
        star.Scale = new Vector2(glint[step % glint.Length]);
    }

    sealed class Star : Node
    {
        static readonly Shape rays = Shape.Star(new Vector2(StarSize / 2), 4, StarSize / 2, StarSize / 9);

        protected override void Draw(Painter painter) => painter.Fill(rays, Look.Cream);
    }
}
