using Nakama;

namespace Brelta.Client;

/// <summary>
/// Sends a request, and gives it up by the game's clock. What timed out may have been carried out, so nothing is repeated but a
/// question that the server was too busy for, or whose connection broke: it goes out once more.
/// </summary>
/// <param name="onSilence">Called when a request got no answer. It hears whether that may have changed something.</param>
/// <param name="logInAnew">Gives new tokens for a session that the server renews no more; null when its player is gone from this device.</param>
sealed class GuardedHttp(IHttpAdapter wire, Action<bool> onSilence, Func<Task<string?>> logInAnew) : IHttpAdapter
{
    const int Unauthorized = 401, TooManyRequests = 429, FirstServerError = 500;
    const double PauseSeconds = 1;
    const string Renewal = "/session/refresh";

    public ILogger? Logger { get; set; }

    public TransientExceptionDelegate TransientExceptionDelegate => static _ => false;

    public async Task<string> SendAsync(
        string method, Uri uri, IDictionary<string, string> headers, byte[] body, int timeoutSec = 3, CancellationToken? userCancelToken = null)
    {
        Task<string> Send() => wire.SendAsync(method, uri, headers, body, timeoutSec, userCancelToken);
        var answer = method == "GET" ? AskTwice(Send, Host.Current.Clock.Real + timeoutSec) : Send();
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

    /// <param name="end">When nobody waits for the answer any more.</param>
    static async Task<string> AskTwice(Func<Task<string>> ask, double end)
    {
        try
        {
            return await ask();
        }
        catch (Exception error) when (MayPass(error) && Host.Current.Clock.Real + PauseSeconds < end)
        {
            await RealTime.Delay(PauseSeconds);
            return await ask();
        }
    }

    static bool MayPass(Exception error) =>
        error is not (OperationCanceledException or ApiResponseException { StatusCode: < FirstServerError and not TooManyRequests });

    static bool IsAboutTokens(Uri uri) => uri.AbsolutePath.EndsWith(Renewal, StringComparison.Ordinal) || uri.AbsolutePath.Contains("/authenticate/");
}
