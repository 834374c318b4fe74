using System.Numerics;

namespace Brelta.Client;

/// <summary>The die itself, seen from above.</summary>
sealed class DiceFace : Node
{
    const int FacesShown = 9;

    /// <summary>Where the pips lie, in thirds of the way from the middle to the edge, for the faces 1 to 6.</summary>
    static readonly Vector2[][] pips =
    [
        [new(0, 0)],
        [new(-1, -1), new(1, 1)],
        [new(-1, -1), new(0, 0), new(1, 1)],
        [new(-1, -1), new(1, -1), new(-1, 1), new(1, 1)],
        [new(-1, -1), new(1, -1), new(0, 0), new(-1, 1), new(1, 1)],
        [new(-1, -1), new(1, -1), new(-1, 0), new(1, 0), new(-1, 1), new(1, 1)],
    ];

    public int Shown { get; set { if (field != value) { field = value; Redraw(); } } } = 1;

    /// <summary>Leaps up, turns over a few times and shows the face as it comes to rest.</summary>
    public void Tumble(int face, double seconds)
    {
        Host.Tweens.Kill(this);
        Tween.Value(this, 0, 1, seconds, progress =>
        {
            var left = (int)((1 - progress) * FacesShown);
            Shown = (face + left * 2 - 1) % 6 + 1;
            Turn = 720 * progress;
            Scale = new Vector2(1 + 0.45f * MathF.Sin(progress * MathF.PI));
        });
    }

    protected override Rect DrawnArea => base.DrawnArea.Grown(14);

    protected override void Draw(Painter painter)
    {
        var corner = Size.X * 0.2f;
        painter.Shadow(Area, corner, 14, Look.Shadow);
        painter.Fill(Area, Look.DarkGold.Fade(0.6f), corner);
        painter.Fill(Area with { Height = Area.Height - 6 }, new Brush(Color.White, Look.Cream), corner);
        foreach (var pip in pips[Shown - 1])
            painter.Circle(Area.Center + pip * Size * 0.25f, Size.X * 0.09f, Look.Red);
    }
}
