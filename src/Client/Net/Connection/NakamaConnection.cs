namespace Brelta.Client;

/// <summary>The way to the game server. So far nothing answers there: it is never connected.</summary>
public class NakamaConnection
{
    public string Scheme => "http";

    public int Port => 7350;

    public string Host { get; set; } = "";

    public string ServerKey { get; set; } = "";

    public bool IsConnected => false;

    /// <summary>Whoever is logged in; empty for nobody.</summary>
    public string GetUserId => "";

    /// <summary>Asks the server to do something by its name. None when nothing answered.</summary>
    public virtual Task<string?> RPCCall(string id, string payload) => Task.FromResult((string?)null);

    public async Task<string?> RPCCallWithTimeout(string id, string payload, int timeoutMs)
    {
        var (call, over) = (RPCCall(id, payload), new TaskCompletionSource());
        if (!call.IsCompleted)
            Engine.Host.Current.After(timeoutMs / 1000.0, over.SetResult, ClockKind.Real);
        return await Task.WhenAny(call, over.Task) == call ? await call : throw new TimeoutException($"RPC '{id}' timed out after {timeoutMs}ms.");
    }

    /// <summary>Tells the server when the player was last here. Nobody waits for it, and without a session nothing is sent.</summary>
    public void UpdateLastOnlineBestEffort() { }
}
