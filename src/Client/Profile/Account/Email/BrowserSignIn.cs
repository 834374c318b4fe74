using System.Net;
using System.Net.Sockets;
using System.Text;
using Duende.IdentityModel.OidcClient;

namespace Brelta.Client;

/// <summary>
/// Signs in on the provider's own page, in the system's browser, which comes back to a port of this machine. The package adds
/// PKCE and checks the state. Tokens never leave <see cref="SignIn"/>.
/// </summary>
public sealed class BrowserSignIn(BuildConfig config, Action<string> browse) : IEmailSignIn
{
    /// <summary>What carries the requests to the provider; null for the network.</summary>
    public HttpMessageHandler? Backchannel { get; init; }

    public async Task<string?> SignIn(CancellationToken abandoned)
    {
        var lastPage = LocalizationManager.Get("account.back_to_game");
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var client = new OidcClient(new OidcClientOptions
        {
            Authority = config.GoogleSignInAuthority,
            ClientId = config.GoogleWebClientId,
            ClientSecret = config.GoogleClientSecret,
            Scope = "openid email",
            RedirectUri = $"http://{listener.LocalEndpoint}/",
            BackchannelHandler = Backchannel,
            // The provider's endpoints lie on several hosts. Its token comes straight from one of them, so TLS vouches for it.
            Policy = { RequireIdentityTokenSignature = false, Discovery = { ValidateEndpoints = false } },
        });
        var login = await client.PrepareLoginAsync(cancellationToken: abandoned);
        if (login.IsError)
            throw new InvalidOperationException(login.Error);
        browse(login.StartUrl);

        var result = await client.ProcessResponseAsync(await AwaitReturn(listener, lastPage, abandoned), login, cancellationToken: abandoned);
        if (result.IsError)
            return result.Error == "access_denied" ? null : throw new InvalidOperationException("The provider's answer was not accepted.");
        return bool.TryParse(result.User.FindFirst("email_verified")?.Value, out var isVerified) && isVerified && result.User.FindFirst("email") is { } email
            ? email.Value
            : throw new InvalidOperationException("The account has no verified e-mail address.");
    }

    /// <summary>Gives the query with which the browser comes back. Browsers also open lines that stay silent, so each is read on its own.</summary>
    static async Task<string> AwaitReturn(TcpListener listener, string page, CancellationToken abandoned)
    {
        using var waiting = CancellationTokenSource.CreateLinkedTokenSource(abandoned);
        var query = new TaskCompletionSource<string>();
        try
        {
            while (listener.AcceptTcpClientAsync(waiting.Token).AsTask() is var next && await Task.WhenAny(query.Task, next) == next)
                Answer(await next, page, query, waiting.Token).IgnoreFailure();
            return await query.Task;
        }
        finally
        {
            waiting.Cancel();
        }
    }

    static async Task Answer(TcpClient browser, string page, TaskCompletionSource<string> query, CancellationToken ended)
    {
        using (browser)
        {
            using var reader = new StreamReader(browser.GetStream());
            if ((await reader.ReadLineAsync(ended))?.Split(' ') is not ["GET", ['/', '?', ..] target, _])
                return;
            while (await reader.ReadLineAsync(ended) is { Length: > 0 }) { }
            var head = $"HTTP/1.1 200 OK\r\nContent-Type: text/plain; charset=utf-8\r\nContent-Length: {Encoding.UTF8.GetByteCount(page)}\r\nConnection: close\r\n\r\n";
            await browser.GetStream().WriteAsync(Encoding.UTF8.GetBytes(head + page), ended);
            query.TrySetResult(target[1..]);
        }
    }
}
