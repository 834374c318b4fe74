/*
 * Runs a browser sign-in from start to end without a real browser or provider. The callback handed
 * to BrowserSignIn plays the browser: it stores the query of the sign-in address in Provider.Asked
 * and sends the row's answer to the redirect address found there. Provider then serves the back
 * channel, and its token reply depends on the challenge kept in Asked, so the callback has to run
 * before the code is exchanged. What comes of it is reduced to one word or an email address for
 * comparison.
 */
using System.Buffers.Text;
using System.Collections.Specialized;
using System.Net;
using System.Net.Http.Json;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Web;

namespace Brelta.Client.Tests.Profile;

public sealed class BrowserSignInTests
{
    const string Authority = "https://provider.invalid";

    /// <param name="answer">What the browser brings back; a question mark stands for the state that it was given.</param>
    [Theory]
    [InlineData("code=good&state=?", true, "sara@example.org")]
    [InlineData("error=access_denied&state=?", true, "cancelled")]
    [InlineData("code=good&state=forged", true, "failed")]
    [InlineData("code=stolen&state=?", true, "failed")]
    [InlineData("code=good&state=?", false, "failed")]
    public void OnlyTheProvidersOwnAnswerSignsIn(string answer, bool isVerified, string expected)
    {
        using var host = new HeadlessHost();
        using var provider = new Provider(isVerified);
        // Without a proxy the request goes straight to the redirect address, whatever the
        // machine's proxy settings are.
        using var browser = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(30));
        var config = new BuildConfig { GoogleWebClientId = "game", GoogleSignInAuthority = Authority };
        var signIn = new BrowserSignIn(config, address =>
        {
            provider.Asked = HttpUtility.ParseQueryString(new Uri(address).Query);
            // The request is not awaited, so the callback returns while sign-in still has to
            // receive the answer. With state "abc", "code=good&state=?" becomes
            // "code=good&state=abc"; "state=forged" has no question mark and goes out unchanged.
            browser.GetAsync($"{provider.Asked["redirect_uri"]}?{answer.Replace("?", provider.Asked["state"])}").IgnoreFailure();
        })
        { Backchannel = provider };

        var signingIn = signIn.SignIn(patience.Token);
        // Frames are played on this thread while the task runs; blocking on the task here would
        // stop the host's frames.
        while (!signingIn.IsCompleted)
            host.PlayFrame();

        // Checked before the outcome, so that running out of the thirty seconds is not taken for
        // an expected "failed".
        Assert.False(patience.IsCancellationRequested);
        Assert.Equal(expected, Outcome(signingIn));
    }

    /// <summary>
    /// A fault counts as failed and a null result as cancelled. A task that ended as cancelled is
    /// not faulted, so reading its Result would throw.
    /// </summary>
    static string Outcome(Task<string?> ended) => ended.IsFaulted ? "failed" : ended.Result ?? "cancelled";

    sealed class Provider(bool isVerified) : HttpMessageHandler
    {
        public NameValueCollection Asked { get; set; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var form = HttpUtility.ParseQueryString(request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancellationToken));
            // The code is accepted only together with the verifier whose SHA-256 hash, in
            // Base64Url, equals the challenge sent at the start. A missing verifier is hashed as
            // empty text.
            var isProved = form["code"] == "good" && Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(form["code_verifier"] ?? ""))) == Asked["code_challenge"];
            var user = new { sub = "7", email = "sara@example.org", email_verified = isVerified };
            // A token request without that proof falls through its guard to null, which is
            // answered with 400 and "invalid_grant". That is how "code=stolen" fails.
            object? reply = request.RequestUri!.AbsolutePath switch
            {
                "/.well-known/openid-configuration" => new
                {
                    issuer = Authority,
                    authorization_endpoint = $"{Authority}/auth",
                    token_endpoint = $"{Authority}/token",
                    userinfo_endpoint = $"{Authority}/user",
                    jwks_uri = $"{Authority}/keys",
                },
                "/keys" => new { keys = Array.Empty<object>() },
                "/token" when isProved => new { access_token = "access", id_token = $"e30.{Base64Url.EncodeToString(JsonSerializer.SerializeToUtf8Bytes(user))}.", expires_in = 60 },
                "/user" => user,
                _ => null,
            };
            return new(reply is null ? HttpStatusCode.BadRequest : HttpStatusCode.OK) { Content = JsonContent.Create(reply ?? new { error = "invalid_grant" }) };
        }
    }
}
