using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>Posts the message as a form to the address of the settings.</summary>
[Spare]
public sealed class WebSmsSender(HttpClient client) : ISmsSender
{
    public async Task Send(KavenegarSmsConfig config, string receptor, string message, CancellationToken cancel)
    {
        using var form = new FormUrlEncodedContent([new("sender", config.senderLine), new("receptor", receptor), new("message", message)]);
        using var answer = await client.PostAsync(config.address.Replace("{apiKey}", Uri.EscapeDataString(config.apiKey)), form, cancel);
        if (answer.IsSuccessStatusCode)
            return;
        var refusal = Wire.TryParse(await answer.Content.ReadAsStringAsync(cancel));
        var reason = (refusal?["return"] as JsonObject ?? refusal)?["message"];
        throw new HttpRequestException(WireValues.ReadText(reason) ?? answer.ReasonPhrase);
    }
}
