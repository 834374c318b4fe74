using System.Numerics;

namespace Brelta.Client;

/// <summary>A die that hops and turns while the player waits. Hidden, it stops, and goes on from there the next time.</summary>
sealed class LoadingSpinner : Node
{
    const float Hop = 110;
    const double HopTime = 0.62;

    readonly Image die = new("die") { Place = Place.Center(150, 150) };
    Tween? motion;
    float height;

    public LoadingSpinner()
    {
        Width = 260;
        Height = 320;
        Add(die);
    }

    protected override void OnEnabled()
    {
        motion ??= Tween.Value(this, 0, 1, HopTime, Show, Ease.Linear).Repeat().OnRealTime();
        motion.Resume();
    }

    protected override void OnDisabled() => motion?.Pause();

    void Show(float progress)
    {
        height = 4 * progress * (1 - progress);
        die.Offset = new Vector2(0, 60 - height * Hop);
        die.Turn = 180 * Ease.InOutSine.At(progress) - 90;
        // It lands softly: a little flat at first.
        var flat = 0.1f * Math.Max(0, 1 - height * 5);
        die.Scale = new Vector2(1 + flat, 1 - flat);
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        var width = 150 - 60 * height;
        painter.Fill(Rect.Around(new Vector2(Size.X / 2, Size.Y / 2 + 142), new Vector2(width, 20)), Look.DeepNight.Fade(0.5f - 0.25f * height), 10);
    }
}
