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
public sealed class Routine : Waits
{
    public bool IsRunning { get; private set; } = true;

    public void Stop()
    {
        IsRunning = false;
        End();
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
