namespace Brelta.Client;

/// <summary>Requests whose answers somebody waits for, by the id that the answer repeats.</summary>
sealed class PendingRequests<T> where T : class
{
    readonly Dictionary<string, TaskCompletionSource<T?>> waiters = [];

    /// <summary>Sends, and waits for the answer. Null when it doesn't come in time; a later one finds nobody waiting.</summary>
    /// <exception cref="OperationCanceledException">The match was left meanwhile.</exception>
    public async Task<T?> Ask(string requestId, Func<Task> send, int timeoutMs)
    {
        var answer = waiters[requestId] = new();
        try
        {
            await send();
            return await answer.Task.EndsWithin(timeoutMs / 1000.0) ? await answer.Task : null;
        }
        finally
        {
            waiters.Remove(requestId);
        }
    }

    /// <summary>Hands an answer to whoever waits for it. False when nobody does.</summary>
    public bool TryAnswer(string? requestId, T? answer) => waiters.Remove(requestId ?? "", out var waiter) && waiter.TrySetResult(answer);

    /// <summary>For an answer that can't be read: ends the wait without one, if only one request is waiting.</summary>
    public void EndTheOnlyWait()
    {
        if (waiters.Count == 1)
            TryAnswer(waiters.Keys.First(), null);
    }

    /// <summary>Ends every wait without an answer, since none can come any more.</summary>
    public void EndAll() => waiters.Keys.ToList().ForEach(requestId => TryAnswer(requestId, null));

    public void CancelAll()
    {
        foreach (var waiter in waiters.Values.ToList())
            waiter.TrySetCanceled();
        waiters.Clear();
    }
}
