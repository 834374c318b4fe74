namespace Brelta.Engine;

public abstract partial class Host
{
    const double SmoothFrame = 1 / 60.0;
    const double CalmFrame = 1 / 30.0;
    const double HiddenFrame = 1 / 4.0;

    /// <summary>
    /// How many seconds may lie between the last frame and the next (the frame rate). Endless while nothing moves and no timer is due:
    /// then only the player or another thread can bring something new.
    /// </summary>
    internal double UntilNextFrame
    {
        get
        {
            if (IsPaused)
                return Math.Min(NeedsEveryFrame ? HiddenFrame : double.PositiveInfinity, ToNextTimer(real: true, game: false));
            if (received.Count > 0 || !queue.IsEmpty || (!IsHidden && Display is { IsStale: true }) || Root.NeedsArranging || Frames.Busy || Tweens.AnyLively)
                return SmoothFrame;
            return Math.Clamp(ToNextTimer(real: true, game: true), SmoothFrame, NeedsEveryFrame ? CalmFrame : double.PositiveInfinity);
        }
    }

    /// <summary>Runs what other threads have handed over, between two frames. False when there was nothing.</summary>
    private protected bool RunPostedWork()
    {
        if (queue.IsEmpty || IsPaused)
            return false;
        queue.Drain();
        return true;
    }

    /// <summary>Whether something wants to be called in every single frame.</summary>
    bool NeedsEveryFrame => Tweens.AnyRunning || Frames.Busy || frameStart.Count > 0 || frameEnd.Count > 0 || !queue.IsEmpty;

    double ToNextTimer(bool real, bool game)
    {
        var next = double.PositiveInfinity;
        if (real && realTimers.NextDue is { } realDue)
            next = realDue - Clock.Real;
        if (game && Clock.Scale > 0 && gameTimers.NextDue is { } gameDue)
            next = Math.Min(next, (gameDue - Clock.Game) / Clock.Scale);
        return next;
    }
}
