using Nakama;

namespace Brelta.Client;

/// <summary>Sends a request once, and gives it up by the game's clock. What timed out may have been carried out, so nothing is repeated.</summary>
sealed class GuardedHttp(IHttpAdapter wire) : IHttpAdapter
{
    public ILogger? Logger { get; set; }

    public TransientExceptionDelegate TransientExceptionDelegate => static _ => false;

    public async Task<string> SendAsync(
        string method, Uri uri, IDictionary<string, string> headers, byte[] body, int timeoutSec = 3, CancellationToken? userCancelToken = null)
    {
        var answer = wire.SendAsync(method, uri, headers, body, timeoutSec, userCancelToken);
        // The wire's own limit ends in a cancellation, which callers would take for their screen having closed.
        if (!await answer.EndsWithin(timeoutSec) || answer.IsCanceled)
            throw new TimeoutException($"No answer to {uri.AbsolutePath} within {timeoutSec} s.");
        return await answer;
    }
}
