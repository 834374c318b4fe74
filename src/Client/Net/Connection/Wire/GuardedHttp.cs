using Nakama;

namespace Brelta.Client;

/// <summary>Sends a request once, and gives it up by the game's clock. What timed out may have been carried out, so nothing is repeated.</summary>
/// <param name="onSilence">Called when a request got no answer. It hears whether that may have changed something.</param>
/// <param name="logInAnew">Gives new tokens for a session that the server renews no more; null when its player is gone from this device.</param>
sealed class GuardedHttp(IHttpAdapter wire, Action<bool> onSilence, Func<Task<string?>> logInAnew) : IHttpAdapter
{
    const int Unauthorized = 401;
    const string Renewal = "/session/refresh";

    public ILogger? Logger { get; set; }

    public TransientExceptionDelegate TransientExceptionDelegate => static _ => false;

    public async Task<string> SendAsync(
        string method, Uri uri, IDictionary<string, string> headers, byte[] body, int timeoutSec = 3, CancellationToken? userCancelToken = null)
    {
        var answer = wire.SendAsync(method, uri, headers, body, timeoutSec, userCancelToken);
        // The wire's own limit ends in a cancellation, which callers would take for their screen having closed.
        if (!await answer.EndsWithin(timeoutSec) || answer.IsCanceled)
        {
            onSilence(method != "GET" && !IsAboutTokens(uri));
            throw new TimeoutException($"No answer to {uri.AbsolutePath} within {timeoutSec} s.");
        }

        try
        {
            return await answer;
        }
        catch (ApiResponseException error) when (error.StatusCode == Unauthorized && uri.AbsolutePath.EndsWith(Renewal, StringComparison.Ordinal))
        {
            if (await logInAnew() is { } tokens)
                return tokens;
            throw;
        }
    }

    static bool IsAboutTokens(Uri uri) => uri.AbsolutePath.EndsWith(Renewal, StringComparison.Ordinal) || uri.AbsolutePath.Contains("/authenticate/");
}
