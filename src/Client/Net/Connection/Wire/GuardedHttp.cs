using Nakama;

namespace Brelta.Client;

/// <summary>Sends a request once, and gives it up by the game's clock. What timed out may have been carried out, so nothing is repeated.</summary>
/// <param name="socket">The present one, which is put to the test when a request got no answer.</param>
sealed class GuardedHttp(IHttpAdapter wire, Func<GuardedSocket?> socket) : IHttpAdapter
{
    public ILogger? Logger { get; set; }

    public TransientExceptionDelegate TransientExceptionDelegate => static _ => false;

    public async Task<string> SendAsync(
        string method, Uri uri, IDictionary<string, string> headers, byte[] body, int timeoutSec = 3, CancellationToken? userCancelToken = null)
    {
        var doubt = socket()?.DoubtUnlessHeardFromNowOn();
        var answer = wire.SendAsync(method, uri, headers, body, timeoutSec, userCancelToken);
        // The wire's own limit ends in a cancellation, which callers would take for their screen having closed.
        if (!await answer.EndsWithin(timeoutSec) || answer.IsCanceled)
        {
            doubt?.Invoke();
            throw new TimeoutException($"No answer to {uri.AbsolutePath} within {timeoutSec} s.");
        }

        return await answer;
    }
}
