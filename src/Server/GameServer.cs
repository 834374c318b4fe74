using System.Net;
using System.Net.Sockets;

namespace Brelta.Server;

/// <summary>
/// Stands in for the operator's game server and speaks its protocol, so that games and tests need no other. A call that it
/// doesn't know fails and is reported.
/// </summary>
public sealed class GameServer : IDisposable
{
    readonly HttpListener listener = new();
    readonly Action<string> report;

    /// <param name="report">Receives what went wrong, on any thread.</param>
    public GameServer(Action<string> report)
    {
        this.report = report;
        Address = new Uri($"http://localhost:{FreePort()}/");
        listener.Prefixes.Add(Address.AbsoluteUri);
        listener.Start();
        _ = Listen();
    }

    /// <summary>Only programs on this machine can reach it.</summary>
    public Uri Address { get; }

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    async Task Listen()
    {
        while (listener.IsListening)
        {
            try
            {
                Answer(await listener.GetContextAsync());
            }
            catch (Exception) when (!listener.IsListening)
            {
                // It was closed while it waited.
            }
            catch (Exception error)
            {
                report(error.Message);
            }
        }
    }

    void Answer(HttpListenerContext call)
    {
        using var response = call.Response;
        response.ContentType = "application/json";
        switch (call.Request.HttpMethod, call.Request.Url!.AbsolutePath)
        {
            case ("GET", "/healthcheck"):
                response.OutputStream.Write("{}"u8);
                break;
            case var (method, path):
                report($"Nobody answers {method} {path}.");
                response.StatusCode = (int)HttpStatusCode.NotFound;
                response.OutputStream.Write("""{"error":"Not Found","code":5,"message":"Not Found"}"""u8);
                break;
        }
    }

    public void Dispose() => listener.Close();
}
