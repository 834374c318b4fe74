using System.Numerics;

namespace Brelta.Client;

/// <summary>The die itself, seen from above.</summary>
sealed class DiceFace : Node
{
    const int FacesShown = 9;
    const float Leap = 0.45f;

    /// <summary>Whoever waits longer for a face doesn't get it from this toss.</summary>
    const float MaxSpinSeconds = 4;

    Tween? spin;

    public DiceConfig Skin { get; set { field = value; Redraw(); } } = (DiceConfig)CosmeticAssets.Find("Dice1")!;

    public int Shown { get; set { if (field != value) { field = value; Redraw(); } } } = 1;

    public bool IsSpinning => spin is { IsRunning: true };

    /// <summary>Turns in the air until it is told a face.</summary>
    public void Spin()
    {
        const float Rise = 0.12f, Height = 0.7f;
        const float TurnsInSecond = 3, FacesInSecond = 14;
        AudioManager.Play("Dice");
        var before = Shown;
        Host.Tweens.Kill(this);
        spin = Tween.Value(this, 0, MaxSpinSeconds, MaxSpinSeconds, seconds =>
        {
            Shown = (before + (int)(seconds * FacesInSecond) - 1) % 6 + 1;
            Turn = 360 * TurnsInSecond * seconds;
            Scale = new Vector2(1 + Leap * Height * Math.Min(1, seconds / Rise));
        }, Ease.Linear).Then(() => Fall(before, 0.5));
    }

    /// <summary>Ends the spinning at once, without a face to come to rest on.</summary>
    public void StopSpinning()
    {
        if (!IsSpinning)
            return;
        spin!.Kill();
        Turn = 0;
        Scale = Vector2.One;
    }

    /// <summary>Leaps up, turns over a few times and shows the face as it comes to rest. What turns in the air already goes on from there.</summary>
    public void Tumble(int face, double seconds)
    {
        if (!IsSpinning)
            AudioManager.Play("Dice");
        Fall(face, seconds);
    }

    void Fall(int face, double seconds)
    {
        Host.Tweens.Kill(this);
        var turned = Turn % 360;
        var way = turned > 0 ? 1080 - turned : 720;
        var risen = MathF.Asin(Math.Clamp((Scale.X - 1) / Leap, 0, 1)) / MathF.PI;
        Tween.Value(this, 0, 1, seconds, progress =>
        {
            var left = (int)((1 - progress) * FacesShown);
            Shown = (face + left * 2 - 1) % 6 + 1;
            Turn = turned + way * progress;
            Scale = new Vector2(1 + Leap * MathF.Sin((risen + (1 - risen) * progress) * MathF.PI));
        });
    }

    protected override Rect DrawnArea => base.DrawnArea.Grown(14);

    protected override void Draw(Painter painter) => painter.Kept((Skin, Shown), DrawnArea, () =>
    {
        painter.Shadow(Area, Size.X * Skin.corner / 100, 14, Look.Shadow);
        painter.Picture(Skin.Side(Shown), Area);
    });
}
