namespace Brelta.Engine;

/// <summary>
/// A step-by-step process that can be stopped in the middle:
/// <code>
/// blink = Run(async routine =>
/// {
///     await routine.Seconds(0.5);
///     lamp.Active = false;
/// });
/// </code>
/// </summary>
public sealed class Routine
{
    readonly Waits waits = new();

    public bool IsRunning { get; private set; } = true;

    public Wait Seconds(double seconds) => waits.Seconds(seconds);
    public Wait RealSeconds(double seconds) => waits.RealSeconds(seconds);
    public Wait NextFrame() => waits.NextFrame();
    public Wait EndOfFrame() => waits.EndOfFrame();
    public Wait Until(Func<bool> condition) => waits.Until(condition);

    public void Stop()
    {
        IsRunning = false;
        waits.End();
    }

    internal async Task Follow(Func<Routine, Task> steps)
    {
        try
        {
            await steps(this);
        }
        finally
        {
            IsRunning = false;
        }
    }
}
