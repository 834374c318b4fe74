namespace Brelta.Client;

[Spare]
public static class WebRequestExtensions
{
    /// <summary>Sends a request and hands it back as soon as the server has answered it.</summary>
    public static async Task<WebRequest> SendWebRequestAsync(this WebRequest request)
    {
        try
        {
            await request.Send();
            return request;
        }
        // The last two are what an address of another kind leads to.
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or InvalidOperationException or FormatException or NotSupportedException)
        {
            throw new WebRequestException(error.Message);
        }
    }
}
