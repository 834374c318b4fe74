namespace Brelta.Server;

/// <summary>The throttle: the server's thread gets one request of each caller at a time, so a hundred at once hold up nobody else.</summary>
sealed class CallerLanes
{
    /// <summary>Callers who happen to share one only wait a little longer.</summary>
    readonly SemaphoreSlim[] lanes = [.. Enumerable.Range(0, 1024).Select(_ => new SemaphoreSlim(1))];

    sealed class Turn(SemaphoreSlim lane) : IDisposable
    {
        public void Dispose() => lane.Release();
    }

    /// <summary>Waits for the caller's earlier requests. The turn lasts until it is disposed of.</summary>
    public async Task<IDisposable> Enter(string caller)
    {
        var lane = lanes[(uint)caller.GetHashCode() % lanes.Length];
        await lane.WaitAsync();
        return new Turn(lane);
    }
}
