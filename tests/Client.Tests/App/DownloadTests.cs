/*
 * Tests that a downloaded file ends up whole, whatever was on disk before and wherever the
 * transfer broke off. A fake message handler stands in for the network: it serves ten bytes, can
 * ignore ranges or stop early, and notes every request. Download starts the task and plays host
 * frames until it ends, so the tests can treat it as an ordinary call.
 */
using System.Net;

namespace Brelta.Client.Tests.App;

public sealed class DownloadTests : IDisposable
{
    /// <summary>A server with one file of ten bytes.</summary>
    sealed class Server : HttpMessageHandler
    {
        const string File = "0123456789";

        /// <summary>
        /// When false, a range request gets the whole file with status 200, as from a server that
        /// doesn't support ranges.
        /// </summary>
        public bool KnowsRanges = true;
        public int BreaksAfter = File.Length;
        public readonly List<string> Asked = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            // Trimmed because a request without a range would otherwise end in a space.
            Asked.Add($"{request.Method} {request.Headers.Range}".Trim());
            var from = KnowsRanges ? (int)(request.Headers.Range?.Ranges.Single().From ?? 0) : 0;
            // The cut is applied before the skip, so BreaksAfter counts from the start of the
            // file: with 7 and a range from 3, the bytes 3 to 6 are sent.
            var content = new ByteArrayContent(File.Take(BreaksAfter).Skip(from).Select(letter => (byte)letter).ToArray());
            // A HEAD request always tells the full length, even if the body will be cut. That lets
            // the client notice a short transfer.
            if (request.Method == HttpMethod.Head)
                content.Headers.ContentLength = File.Length;
            var status = request.RequestUri!.AbsolutePath != "/file" ? HttpStatusCode.NotFound : from > 0 ? HttpStatusCode.PartialContent : HttpStatusCode.OK;
            return Task.FromResult(new HttpResponseMessage(status) { Content = content });
        }
    }

    readonly HeadlessHost host = new(seed: 1);
    readonly Server server = new();
    readonly List<string> errors = [];

    public DownloadTests()
    {
        host.Own(new HttpClient(server));
        DownloadManager.OnError = errors.Add;
    }

    public void Dispose() => host.Dispose();

    string Saved => Path.Combine(host.DataFolder, "boards", "file");

    /// <summary>
    /// Frames have to go on while the task runs, for ten seconds at most. GetResult rethrows the
    /// task's own exception unwrapped, which the test of bad addresses relies on.
    /// </summary>
    string Download(string folder = "boards", string file = "file", string address = "https://a.test/file")
    {
        var task = new DownloadData().DownloadAsync(folder, file, address);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            host.PlayFrame();
            return task.IsCompleted;
        }, 10000));
        return task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Four bytes present lead to a request from byte 4. If the server then sends all ten, they
    /// must replace the four instead of following them. A file of ten bytes needs only the HEAD
    /// request, and one of 14 is too long to be continued and is fetched anew.
    /// </summary>
    [Theory]
    [InlineData(null, true, "HEAD,GET")]
    [InlineData("0123", true, "HEAD,GET bytes=4-")]
    [InlineData("0123", false, "HEAD,GET bytes=4-")]
    [InlineData("0123456789", true, "HEAD")]
    [InlineData("01230123456789", true, "HEAD,GET")]
    public void AFileIsWholeWhateverWasThereBefore(string? present, bool knowsRanges, string asked)
    {
        server.KnowsRanges = knowsRanges;
        Directory.CreateDirectory(Path.GetDirectoryName(Saved)!);
        if (present is not null)
            File.WriteAllText(Saved, present);
        Assert.Equal(Saved, Download());
        Assert.Equal("0123456789", File.ReadAllText(Saved));
        Assert.Equal(asked.Split(','), server.Asked);
        Assert.Equal(1, DownloadManager.DownloadProgress);
    }

    [Fact]
    public void APartIsNeverTakenForTheWholeAndIsGoneOnWith()
    {
        server.BreaksAfter = 3;
        Assert.Equal("", Download());
        server.BreaksAfter = 7;
        Assert.Equal("", Download());
        // The counts are lengths reached in the file: 7 stands even when a resumed request brought
        // only the last four of them.
        Assert.Equal(["3 of 10 bytes arrived.", "7 of 10 bytes arrived."], errors);
        server.BreaksAfter = 10;
        Assert.Equal("0123456789", File.ReadAllText(Download()));
    }

    /// <summary>
    /// Paths that climb out, an absolute path and two empty names are refused before any request is
    /// made. Two empty names would point at the data folder itself.
    /// </summary>
    [Theory]
    [InlineData("../elsewhere", "file")]
    [InlineData("boards", "../../file")]
    [InlineData("/tmp", "file")]
    [InlineData("", "")]
    public void NothingIsWrittenOutsideTheDataFolder(string folder, string file)
    {
        Assert.Equal("", Download(folder, file));
        Assert.Empty(server.Asked);
    }

    /// <summary>
    /// These throw, unlike a broken transfer, which returns an empty path and reports through
    /// OnError. The three cases are a 404 answer, a scheme other than HTTP, and an address without
    /// a host.
    /// </summary>
    [Theory]
    [InlineData("https://a.test/none")]
    [InlineData("file:///etc/passwd")]
    [InlineData("http://")]
    public void AnAddressThatGivesNothingIsAnError(string address) =>
        Assert.StartsWith("Request failed: ", Assert.Throws<WebRequestException>(() => Download(address: address)).Message);
}
