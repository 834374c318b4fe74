/*
 * Checks the account settings, passes the code's message to the given sender or a web one, and
 * turns the result, a cancellation or an exception into an outcome.
 */
namespace Brelta.Client;

/// <summary>Sends a verification code as a text message. It never throws.</summary>
[Spare]
public static class KavenegarSmsService
{
    /// <param name="sender">Null for the web.</param>
    public static async Task<KavenegarSendOutcome> SendVerificationCodeAsync(
        KavenegarSmsConfig? config, string receptorNormalized, string code, CancellationToken cancel = default, ISmsSender? sender = null)
    {
        if (config is not { address.Length: > 0, apiKey.Length: > 0, senderLine.Length: > 0 })
            return KavenegarSendOutcome.Fail(LocalizationManager.Get("sms.config_incomplete"));
        try
        {
            // Cancelled beforehand, nothing is handed to the sender.
            cancel.ThrowIfCancellationRequested();
            sender ??= new WebSmsSender(Host.Current.Own<HttpClient>());
            // The service delivers to Iranian numbers only.
            await sender.Send(config, receptorNormalized, $"کد تایید: {code} \nبازی ولاکور", cancel);
            return KavenegarSendOutcome.Ok();
        }
        catch (OperationCanceledException) when (cancel.IsCancellationRequested)
        {
            return KavenegarSendOutcome.Fail(LocalizationManager.Get("sms.cancelled"));
        }
        catch (Exception error)
        {
            // The address contains the key, so an error may quote it, plain or escaped ("a/b" as
            // "a%2Fb"). Replace throws on an empty search text; the length check above rules that
            // out.
            return KavenegarSendOutcome.Fail(error.Message.Replace(config.apiKey, "***").Replace(Uri.EscapeDataString(config.apiKey), "***"));
        }
    }
}
