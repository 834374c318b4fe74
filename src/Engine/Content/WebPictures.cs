using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>
/// Pictures from the web, kept by their exact address for as long as the game runs. Addresses and files come from
/// outside, so only http and https are asked, and what is too large is refused before it is unpacked.
/// </summary>
public sealed class WebPictures : IDisposable
{
    const int MaxBytes = 8 << 20;
    const int MaxSidePixels = 4096;

    readonly HttpClient client;
    readonly Dictionary<string, Task<Picture?>> pictures = [];

    public WebPictures() : this(new SocketsHttpHandler { ConnectTimeout = TimeSpan.FromSeconds(10) }) { }

    public WebPictures(HttpMessageHandler handler) =>
        client = new HttpClient(handler) { Timeout = TimeSpan.FromSeconds(30), MaxResponseContentBufferSize = MaxBytes };

    /// <summary>A game on a hand-moved clock unpacks at once, or its time would run away from the other thread.</summary>
    public bool InBackground { get; init; } = true;

    /// <summary>The picture at this address if it has been loaded before.</summary>
    public Picture? Find(string address) => pictures.GetValueOrDefault(address) is { IsCompletedSuccessfully: true } done ? done.Result : null;

    /// <summary>Loads a picture, or null when that fails, which is logged. The next call then tries again.</summary>
    public Task<Picture?> Load(string address)
    {
        if (pictures.TryGetValue(address, out var known) && !(known.IsCompleted && Find(address) is null))
            return known;
        return pictures[address] = Fetch(address);
    }

    async Task<Picture?> Fetch(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Warning(nameof(WebPictures), $"\"{address}\" is no web address.");
            return null;
        }

        try
        {
            var bytes = await client.GetByteArrayAsync(uri);
            return InBackground ? await Task.Run(() => Decode(bytes)) : Decode(bytes);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or InvalidDataException)
        {
            Log.Warning(nameof(WebPictures), $"{uri.Host} gave no picture: {error.Message}");
            return null;
        }
    }

    static Picture Decode(byte[] bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("unknown format");
        if (Math.Max(codec.Info.Width, codec.Info.Height) > MaxSidePixels)
            throw new InvalidDataException($"{codec.Info.Width} by {codec.Info.Height} is too large");
        using var bitmap = SKBitmap.Decode(codec) ?? throw new InvalidDataException("damaged");
        bitmap.SetImmutable();
        using var image = SKImage.FromBitmap(bitmap);
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(new SKRect(0, 0, image.Width, image.Height))
            .DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
        return new Picture(recorder.EndRecording(), new Vector2(image.Width, image.Height));
    }

    public void Dispose()
    {
        client.Dispose();
        // Their pixels lie where the garbage collector doesn't count them.
        foreach (var address in pictures.Keys)
            Find(address)?.Shapes.Dispose();
    }
}
