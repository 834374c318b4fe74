using System.Net;
using System.Net.Sockets;

namespace Brelta.Server;

/// <summary>
/// The UDP port of the voice rooms. While nobody is there it is only a bell, a plain socket without a thread or a timer. The
/// first datagram rings it, and a <see cref="VoiceExchange"/> takes the port over until the last caller has gone.
/// </summary>
sealed class VoiceDoor : IDisposable
{
    static readonly TimeSpan linger = TimeSpan.FromSeconds(5);

    readonly CancellationTokenSource closing = new();
    readonly IPEndPoint place;
    Socket bell;
    Task serving = Task.CompletedTask;

    /// <param name="wanted">Where its port is taken, any that is free will do.</param>
    public VoiceDoor(IPEndPoint wanted)
    {
        try
        {
            bell = Bind(wanted);
        }
        catch (SocketException)
        {
            bell = Bind(new IPEndPoint(wanted.Address, 0));
        }

        place = (IPEndPoint)bell.LocalEndPoint!;
    }

    public int Port => place.Port;

    public void Open(ServerThread loop, Action<string> report) => serving = Task.Run(async () =>
    {
        try
        {
            while (true)
                await ServeOnce(loop);
        }
        catch (OperationCanceledException)
        {
            // The server ends.
        }
        catch (SocketException error)
        {
            await loop.Do(_ => report($"The voice rooms have lost {place}: {error.Message}"));
        }
    });

    async Task ServeOnce(ServerThread loop)
    {
        // What rang is lost, and its sender tries again.
        await bell.ReceiveAsync(new byte[ushort.MaxValue], closing.Token);
        bell.Dispose();
        using (var exchange = new VoiceExchange(loop, place))
        {
            do
                await Task.Delay(linger, closing.Token);
            while (exchange.HasCallers);
        }

        bell = Bind(place);
    }

    static Socket Bind(IPEndPoint place)
    {
        var socket = new Socket(place.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
        try
        {
            if (place.Address.Equals(IPAddress.IPv6Any))
                socket.DualMode = true;
            socket.Bind(place);
            return socket;
        }
        catch (SocketException)
        {
            socket.Dispose();
            throw;
        }
    }

    public void Dispose()
    {
        closing.Cancel();
        serving.Wait();
        bell.Dispose();
        closing.Dispose();
    }
}
