namespace Brelta.Client;

/// <summary>Waits and limits for work that belongs to no node. They follow the game's real clock, never the system's.</summary>
public static class RealTime
{
    public static Task Delay(double seconds)
    {
        var over = new TaskCompletionSource();
        Host.Current.After(seconds, over.SetResult, ClockKind.Real);
        return over.Task;
    }

    /// <summary>Whether the task ends in time, however it ends. It goes on either way.</summary>
    public static async Task<bool> EndsWithin(this Task task, double seconds)
    {
        if (task.IsCompleted)
            return true;
        var over = new TaskCompletionSource();
        var timer = Host.Current.After(seconds, over.SetResult, ClockKind.Real);
        await Task.WhenAny(task, over.Task);
        timer.Cancel();
        if (task.IsCompleted)
            return true;
        task.IgnoreFailure();
        return false;
    }

    /// <summary>Lets a task go for which nobody waits any more, so that its failure is no crash to be reported.</summary>
    public static void IgnoreFailure(this Task task) => task.ContinueWith(
        static failed => failed.Exception, CancellationToken.None,
        TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
}
