/*
 * Draws two still sparkles and, at intervals, a slanted band of light that crosses the node. The
 * timer calls Pass, Pass runs Progress from 0 to 1, and each new value asks for a redraw. The
 * timer is made when the node is enabled and cancelled when it is disabled.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A gleam that passes over something legendary now and then. In between, nothing is drawn anew.</summary>
sealed class Shine : Node
{
    const double Pause = 2.6, Passage = 0.8;

    Timer? rhythm;

    float Progress { get; set { field = value; Redraw(); } }

    protected override void OnEnabled()
    {
        rhythm = Every(Pause, Pass);
        Pass();
    }

    protected override void OnDisabled() => rhythm?.Cancel();

    void Pass() => Tween.Value(this, 0, 1, Passage, value => Progress = value, Ease.InOutSine);

    protected override void Draw(Painter painter)
    {
        Ornaments.Draw(painter, Ornament.Sparkle, Size * new Vector2(0.12f, 0.16f), 16, Color.White);
        Ornaments.Draw(painter, Ornament.Sparkle, Size * new Vector2(0.89f, 0.7f), 12, Color.White);
        if (Progress is <= 0 or >= 1)
            return;
        var width = Size.Y * 0.3f;
        var slant = Size.Y * 0.5f;
        // The band starts and ends just out of sight. At a height of 100 it is 30 wide and leans
        // by 50, so x runs from -80, where its top right corner is at 0, to the full width.
        var x = float.Lerp(-width - slant, Size.X, Progress);
        painter.Clip(Area, Look.RowRadius);
        painter.Fill(Shape.Polygon(new(x + slant, 0), new(x + slant + width, 0), new(x + width, Size.Y), new(x, Size.Y)), Color.White.Fade(0.4f));
        painter.EndClip();
    }
}
