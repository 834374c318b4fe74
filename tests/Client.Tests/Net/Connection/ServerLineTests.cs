/*
 * Plays an HTTP server by hand on a loopback port to check that the client's HTTP adapter offers
 * gzip and hands back the unpacked text. The request is started first and awaited last, because
 * the test has to serve it in between.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Brelta.Client.Tests.Net;

public sealed class ServerLineTests
{
    [Fact]
    public async Task AServerMayPackItsAnswers()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var answer = new ServerLine().MakeHttp().SendAsync("GET", new($"http://{server.LocalEndpoint}/v2/friend"), new Dictionary<string, string>(), [], timeoutSec: 20);

        using var caller = await server.AcceptTcpClientAsync();
        using var request = new StreamReader(caller.GetStream());
        List<string> head = [];
        while (await request.ReadLineAsync() is { Length: > 0 } line)
            head.Add(line);
        Assert.Contains("Accept-Encoding: gzip", head);

        using var packed = new MemoryStream();
        // The block must end before the bytes are read, since the zip stream writes its last data
        // and its footer only when it is disposed.
        using (var zip = new GZipStream(packed, CompressionMode.Compress))
            zip.Write("the friends"u8);
        await caller.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: {packed.ToArray().Length}\r\n\r\n"));
        await caller.GetStream().WriteAsync(packed.ToArray());
        Assert.Equal("the friends", await answer);
    }
}
