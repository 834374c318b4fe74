/*
 * Loads pictures through a fake web and checks that an address is fetched once and that unfit
 * answers give null. Web stands between WebPictures and the network, answers by path and notes the
 * full address of each request. Finish plays frames of the host until a load is done.
 */
using System.Net;
using SkiaSharp;

namespace Brelta.Engine.Tests;

public sealed class WebPicturesTests : IDisposable
{
    sealed class Web(Func<string, byte[]?> answer) : HttpMessageHandler
    {
        public List<string> Asked { get; } = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            Asked.Add(request.RequestUri!.AbsoluteUri);
            var body = answer(request.RequestUri.AbsolutePath);
            return Task.FromResult(new HttpResponseMessage(body is null ? HttpStatusCode.NotFound : HttpStatusCode.OK) { Content = new ByteArrayContent(body ?? []) });
        }
    }

    readonly HeadlessHost host = new(seed: 1);
    /// <summary>
    /// Paths that are not listed give null, which Web turns into "not found". The endless answer is
    /// 9 &lt;&lt; 20 = 9,437,184 bytes long.
    /// </summary>
    readonly Web web = new(path => path switch
    {
        "/cat.png" => Png(30, 20),
        "/huge.png" => Png(5000, 2),
        "/broken.png" => [1, 2, 3],
        "/endless.png" => new byte[9 << 20],
        _ => null,
    });

    public void Dispose() => host.Dispose();

    [Fact]
    public void APictureIsLoadedOnceForItsAddress()
    {
        using var pictures = new WebPictures(web);
        // The second load starts before the first has been awaited, so both must share one
        // request.
        var both = Task.WhenAll(pictures.Load("https://a.test/cat.png"), pictures.Load("https://a.test/cat.png"));
        Assert.Equal(30, Finish(both)[0]!.Size.X);
        Assert.NotNull(pictures.Find("https://a.test/cat.png"));
        // The query makes it another address although the path is the same, hence a second
        // request.
        Finish(pictures.Load("https://a.test/cat.png?2"));
        Assert.Equal(2, web.Asked.Count);
    }

    /// <summary>
    /// Covers a missing file, bytes that are no picture, one 5000 pixels wide, an overlong answer,
    /// a file address and a relative one. Each gives null and exactly one warning.
    /// </summary>
    [Theory]
    [InlineData("https://a.test/none.png")]
    [InlineData("https://a.test/broken.png")]
    [InlineData("https://a.test/huge.png")]
    [InlineData("https://a.test/endless.png")]
    [InlineData("file:///etc/passwd")]
    [InlineData("cat.png")]
    public void WhatIsNoFittingPictureGivesNull(string address)
    {
        using var pictures = new WebPictures(web);
        Assert.Null(Finish(pictures.Load(address)));
        Assert.Null(pictures.Find(address));
        Assert.Single(host.Lines, line => line.Level == LogLevel.Warning);
    }

    /// <summary>
    /// Keeps playing frames while it waits, so a load that needs the host's frames can finish.
    /// Fails after 10 seconds instead of hanging.
    /// </summary>
    T Finish<T>(Task<T> task)
    {
        Assert.True(SpinWait.SpinUntil(() =>
        {
            host.PlayFrame();
            return task.IsCompleted;
        }, 10000));
        return task.Result;
    }

    static byte[] Png(int width, int height)
    {
        using var bitmap = new SKBitmap(width, height);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }
}
