using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.AspNetCore.WebSockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Brelta.Server;

/// <summary>
/// Carries bytes between the network and the server's thread. It is Kestrel without the usual host around it, which would
/// take the process's signals from the game.
/// </summary>
sealed class WebDoor : IHttpApplication<HttpContext>, IDisposable
{
    public const string MarkPath = "/stand-in";

    static readonly string[] signsOfOthers = ["Forwarded", "X-Real-IP", "Via", "Origin"];

    readonly SideThreads sideThreads = new();
    readonly CallerLanes lanes = new();
    readonly ServerThread loop;
    readonly IPEndPoint place;
    readonly KestrelServer kestrel;
    readonly WebSocketMiddleware pipeline;

    public WebDoor(ServerThread loop, IPEndPoint place)
    {
        this.loop = loop;
        this.place = place;
        var options = new KestrelServerOptions { AddServerHeader = false };
        options.Listen(place, listener => listener.Protocols = HttpProtocols.Http1);
        var silent = NullLoggerFactory.Instance;
        kestrel = new KestrelServer(Options.Create(options), new SocketTransportFactory(Options.Create(new SocketTransportOptions()), silent), silent);
        // A line that has died without a word is found by its missing answer to a ping.
        pipeline = new WebSocketMiddleware(Handle, Options.Create(new Microsoft.AspNetCore.Builder.WebSocketOptions
        {
            KeepAliveInterval = TimeSpan.FromSeconds(15),
            KeepAliveTimeout = TimeSpan.FromSeconds(10),
        }), silent);
    }

    /// <summary>Tells this server from whatever else might listen on its port.</summary>
    public string Mark { get; } = Guid.NewGuid().ToString();

    /// <summary>Gives the address under which this machine reaches it.</summary>
    public async Task<Uri> Open()
    {
        try
        {
            await kestrel.StartAsync(this, CancellationToken.None);
        }
        catch (Exception error) when (error is IOException or SocketException)
        {
            throw new PortTakenException(place, error);
        }

        var port = new Uri(kestrel.Features.GetRequiredFeature<IServerAddressesFeature>().Addresses.First()).Port;
        var isEverywhere = place.Address.Equals(IPAddress.Any) || place.Address.Equals(IPAddress.IPv6Any);
        return new Uri($"http://{new IPEndPoint(isEverywhere ? IPAddress.Loopback : place.Address, port)}");
    }

    async Task Handle(HttpContext context)
    {
        var request = context.Request;
        var response = context.Response;
        if (request.Path == MarkPath)
        {
            await response.WriteAsync(Mark);
            return;
        }

        var call = new WebCall(request.Method, new Uri(request.GetEncodedUrl()), request.Headers.Authorization.FirstOrDefault(), await ReadBody(request))
        {
            IsFromAfar = IsFromAfar(context.Connection) || request.Headers.Keys.Any(TellsOfOthers),
        };
        if (call.Path == "/ws" && context.WebSockets.IsWebSocketRequest)
        {
            await new WebSocketEnd(loop, lanes).Serve(context, call);
            return;
        }

        WebStep step;
        // Who is still to log in has no token to be known by.
        using (call.Authorization is { } token && token.StartsWith("Bearer ", StringComparison.Ordinal) ? await lanes.Enter(token) : null)
            step = await loop.Ask(server => server.Begin(call));
        while (step is Aside aside)
        {
            await sideThreads.Do(aside.Work);
            step = await loop.Ask(server => server.GoOn(call, aside));
        }

        var answer = (WebAnswer)step;
        response.StatusCode = answer.Status;
        response.ContentType = answer.ContentType;
        response.ContentLength = answer.Body.Length;
        await response.Body.WriteAsync(answer.Body);
    }

    /// <summary>Who calls from the address that is called is on this machine, whichever of its addresses that is.</summary>
    static bool IsFromAfar(ConnectionInfo line) => line.RemoteIpAddress is not { } caller || !(IPAddress.IsLoopback(caller) || caller.Equals(line.LocalIpAddress));

    /// <summary>A proxy on this machine calls from here, whoever stands behind it, and a browser for any web page that is open in it.</summary>
    static bool TellsOfOthers(string header) => header.StartsWith("X-Forwarded-", StringComparison.OrdinalIgnoreCase)
        || signsOfOthers.Contains(header, StringComparer.OrdinalIgnoreCase);

    /// <summary>Reads no further than the server needs to see that it is too large.</summary>
    static async Task<byte[]> ReadBody(HttpRequest request)
    {
        var read = await request.BodyReader.ReadAtLeastAsync(GameServer.MaxBodyBytes + 1);
        var body = System.Buffers.BuffersExtensions.ToArray(read.Buffer);
        request.BodyReader.AdvanceTo(read.Buffer.End);
        return body;
    }

    HttpContext IHttpApplication<HttpContext>.CreateContext(IFeatureCollection contextFeatures) => new DefaultHttpContext(contextFeatures);

    Task IHttpApplication<HttpContext>.ProcessRequestAsync(HttpContext context) => pipeline.Invoke(context);

    void IHttpApplication<HttpContext>.DisposeContext(HttpContext context, Exception? exception) { }

    /// <summary>Breaks every line at once.</summary>
    public void Dispose() => kestrel.Dispose();
}
