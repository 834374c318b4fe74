namespace Brelta.Client;

/// <summary>A request on its way through the web. Whoever shows its progress can look at it at any time.</summary>
[Spare]
public sealed class WebRequest(HttpMethod method, string address, long? from = null) : IDisposable
{
    volatile float progress;

    /// <summary>From 0 to 1.</summary>
    public float DownloadProgress => progress;

    public bool IsDone { get; private set; }

    public HttpResponseMessage? Response { get; private set; }

    /// <summary>Sends it, and ends when the headers of the answer are there.</summary>
    internal async Task Send()
    {
        var message = new HttpRequestMessage(method, address);
        if (from is not null)
            message.Headers.Range = new(from, null);
        Response = await Host.Current.Own<HttpClient>().SendAsync(message, HttpCompletionOption.ResponseHeadersRead);
        Response.EnsureSuccessStatusCode();
    }

    /// <summary>Writes the body at the end of a file, away from the main thread.</summary>
    public Task SaveTo(FileStream file) => Task.Run(async () =>
    {
        using var body = await Response!.Content.ReadAsStreamAsync();
        var buffer = new byte[81920];
        var received = 0L;
        while (await body.ReadAsync(buffer) is > 0 and var count)
        {
            await file.WriteAsync(buffer.AsMemory(0, count));
            received += count;
            progress = received / (float)Math.Max(received, Response.Content.Headers.ContentLength ?? 0);
        }
    });

    public void Dispose()
    {
        IsDone = true;
        Response?.Dispose();
    }
}
