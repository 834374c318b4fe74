using System.Numerics;

namespace Brelta.Client;

/// <summary>The die itself, seen from above.</summary>
sealed class DiceFace : Node
{
    const int FacesShown = 9;

    public DiceConfig Skin { get; set { field = value; Redraw(); } } = (DiceConfig)CosmeticAssets.Find("Dice1")!;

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

    protected override void Draw(Painter painter) => painter.Kept((Skin, Shown), DrawnArea, () =>
    {
        painter.Shadow(Area, Size.X * Skin.corner / 100, 14, Look.Shadow);
        painter.Picture(Skin.Side(Shown), Area);
    });
}
