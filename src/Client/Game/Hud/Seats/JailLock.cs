/*
 * Drops bars over a picture and pops a padlock in front of them, then takes both away again. Close
 * and Open first stop what is running, then drive Down between 0 and 1; each change redraws, and
 * Draw turns it into the length of the bars.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Bars and a padlock before the picture of a seat in jail.</summary>
sealed class JailLock : Node
{
    const int Bars = 4;

    readonly Image padlock = new("lock") { Place = Place.BottomCenter(72, 72, y: -6) };

    /// <summary>How far the bars have come down.</summary>
    float Down { get; set { field = value; Redraw(); } }

    public JailLock() => Add(padlock);

    public void Close()
    {
        AudioManager.Play("Lock", 0.1);
        AudioManager.Play("Chain", 0.4);
        // An opening still under way would otherwise switch the node off at its end, though it has
        // just been closed.
        Stop();
        padlock.Picture = Host.Content.Picture("lock");
        Active = true;
        // Open leaves the padlock lowered and transparent, so both are put back.
        padlock.Offset = Vector2.Zero;
        padlock.Alpha = 1;
        padlock.Scale = Vector2.Zero;
        Tween.Value(this, 0, 1, 0.45, down => Down = down, Ease.OutBounce);
        padlock.ScaleTo(1, 0.3, Ease.OutBack).After(0.3);
    }

    public void Open()
    {
        AudioManager.Play("UnLock");
        Stop();
        padlock.Picture = Host.Content.Picture("unlock");
        padlock.MoveTo(new Vector2(0, 60), 0.45, Ease.InBack);
        padlock.FadeTo(0, 0.45, Ease.InCubic);
        // Begins at the present Down, so that bars caught halfway don't jump.
        Tween.Value(this, Down, 0, 0.3, down => Down = down, Ease.InCubic).After(0.2).Then(() => Active = false);
    }

    void Stop()
    {
        Host.Tweens.Kill(this);
        Host.Tweens.Kill(padlock);
    }

    protected override void Draw(Painter painter)
    {
        var middle = Size / 2;
        var radius = Size.X * 0.39f;
        for (var i = 0; i < Bars; i++)
        {
            // Four bars give factors of -1.5, -0.5, 0.5 and 1.5, so the outer ones stand at 0.78
            // of the radius and the root below stays real.
            var x = (i - (Bars - 1) / 2f) * radius * 0.52f;
            var half = MathF.Sqrt(radius * radius - x * x);
            var top = middle + new Vector2(x, -half);
            var end = top + new Vector2(0, half * 2 * Down);
            painter.Line(top, end, Look.DeepNight, 13);
            painter.Line(top, end, Color.Parse("#7D8FA8"), 8);
        }
    }
}
