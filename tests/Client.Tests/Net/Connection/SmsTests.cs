/*
 * Drives the sending of a verification code against a fake HTTP handler that notes each request
 * and answers with a chosen status. One test walks through the refusals that need no request, then
 * a success, then a server error, so the order of its steps matters to what the handler has noted.
 */
using System.Net;

namespace Brelta.Client.Tests.Net;

public sealed class SmsTests : CallFixture
{
    readonly Service service = new();

    KavenegarSendOutcome Send(string senderLine = "1000", bool cancelled = false) =>
        Send(new KavenegarSmsConfig { address = "http://127.0.0.1/{apiKey}/send", apiKey = "secret", senderLine = senderLine }, cancelled);

    /// <summary>
    /// A token made with true is cancelled from the start, so the call meets the cancellation
    /// before it could send.
    /// </summary>
    KavenegarSendOutcome Send(KavenegarSmsConfig? config, bool cancelled = false) => Finish(KavenegarSmsService.SendVerificationCodeAsync(
        config, "09121234567", "4711", new CancellationToken(cancelled), new WebSmsSender(new HttpClient(service))));

    [Fact]
    public void ACodeIsSentOnlyWhenItCanBeAndARefusalKeepsTheKeyToItself()
    {
        Assert.Equal(LocalizationManager.Get("sms.config_incomplete"), Send(senderLine: "").ErrorMessage);
        // A build leaves the settings out, for a player could read the key.
        Assert.Null(KavenegarSmsConfig.Load());
        Assert.Equal(LocalizationManager.Get("sms.config_incomplete"), Send(config: null).ErrorMessage);
        Assert.Equal(LocalizationManager.Get("sms.cancelled"), Send(cancelled: true).ErrorMessage);
        // Neither the two incomplete configurations nor the cancelled call reached the handler, so
        // the single request expected below is that of the successful send.
        Assert.Empty(service.Asked);
        Assert.True(Send().Success);
        Assert.Matches("^/secret/send .*receptor=09121234567.*4711", service.Asked.Single());
        service.Status = HttpStatusCode.Forbidden;
        // The handler's message holds the key "secret", and the outcome must show it as ***.
        Assert.Equal(new KavenegarSendOutcome(false, "The key *** is locked."), Send());
    }

    sealed class Service : HttpMessageHandler
    {
        public readonly List<string> Asked = [];
        public HttpStatusCode Status = HttpStatusCode.OK;

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Asked.Add($"{request.RequestUri!.AbsolutePath} {await request.Content!.ReadAsStringAsync(cancellationToken)}");
            return new HttpResponseMessage(Status) { Content = new StringContent("""{"message":"The key secret is locked."}""") };
        }
    }
}
