namespace Brelta.Client;

/// <summary>A time limit on the real clock that can stand still. Started anew, the earlier run never fires.</summary>
sealed class Countdown
{
    Timer? timer;
    Action? whenOver;
    double left;
    double since;

    static double Now => Host.Current.Clock.Real;

    public void Start(double seconds, Action over)
    {
        Cancel();
        left = seconds;
        whenOver = over;
        Resume();
    }

    public void Cancel()
    {
        Pause();
        whenOver = null;
    }

    public void Pause()
    {
        if (timer is null)
            return;
        timer.Cancel();
        timer = null;
        left -= Now - since;
    }

    public void Resume()
    {
        if (timer is not null || whenOver is not { } over)
            return;
        since = Now;
        timer = Host.Current.After(Math.Max(0, left), () =>
        {
            Cancel();
            over();
        }, ClockKind.Real);
    }
}
