/*
 * Joins a client's socket adapter to the server's PlayerSocket by way of the line's delays and
 * breaks. Frames go up through SendAsync, wait until the server is free, and reach it in Handle;
 * what it sends comes down through Send to Arrive. The near end lives in opening and IsConnected,
 * the far end in far, and the two may end at different moments. Near-side events are raised in the
 * client's turn, except when the client itself closes.
 */
using System.Net.WebSockets;
using Nakama;

namespace Brelta.Testbed;

/// <summary>Both ends of one socket on a <see cref="MemoryLine"/>.</summary>
sealed class MemorySocket(MemoryLine line, World world) : ISocketAdapter, ISocketEnd
{
    /// <summary>What the server takes for a remote call. It answers those of one socket one after another.</summary>
    const double CallSeconds = 0.03;

    TaskCompletionSource? opening;
    (GameServer Server, PlayerSocket Socket)? far;
    /// <summary>
    /// The first is set only while Handle runs, the second is when the server is done with the
    /// calls that have arrived.
    /// </summary>
    double lateness, freeAt;

    public event Action? Connected;
    public event Action<string>? Closed;
    public event Action<ArraySegment<byte>>? Received;
    public event Action<Exception>? ReceivedError { add { } remove { } }

    public bool IsConnected { get; private set; }

    public bool IsConnecting => opening is not null;

    public Task ConnectAsync(Uri uri, int timeout)
    {
        var handshake = new WebCall("GET", new Uri(World.Address, uri.PathAndQuery), null, []) { IsFromAfar = line.IsFromAfar };
        opening = new TaskCompletionSource();
        line.Up(() =>
        {
            // The handshake's answer goes ahead of the first event.
            line.Down(() => Opened(far is not null));
            if (line.Server is { } server && server.OpenSocket(handshake, this) is { } socket)
                far = (server, socket);
        });
        return opening.Task;
    }

    /// <summary>
    /// Both the handshake's answer and a break lead here. The first to come settles the attempt,
    /// and the other finds opening empty.
    /// </summary>
    void Opened(bool accepted)
    {
        if (opening is not { } waiting)
            return;
        opening = null;
        IsConnected = accepted;
        if (accepted)
        {
            Connected?.Invoke();
            waiting.SetResult();
        }
        else
        {
            waiting.SetException(new WebSocketException("The server did not open the socket."));
        }
    }

    public Task SendAsync(ArraySegment<byte> buffer, bool reliable = true, CancellationToken canceller = default)
    {
        if (!IsConnected)
            return Task.FromException(new WebSocketException("The socket is not connected."));
        // Copied, as the caller may reuse its buffer while the frame is under way.
        var frame = buffer.ToArray();
        line.Up(() =>
        {
            var packet = line.Record(toServer: true, null, frame);
            // Two calls that arrive at 10.00 are handled at 10.03 and 10.06. Another frame that
            // arrives at 10.01 takes no time itself, but waits until 10.06 too.
            freeAt = Math.Max(freeAt, world.Seconds) + (packet.Is("rpc") ? CallSeconds : 0);
            var itsLateness = line.LatenessOfAnswer(packet);
            world.At(freeAt, () => Handle(frame, itsLateness));
        });
        return Task.CompletedTask;
    }

    void Handle(byte[] frame, double itsLateness)
    {
        // Send has no request to look at, so it reads the lateness from here. Only what the server
        // sends before Receive returns is affected.
        lateness = itsLateness;
        far?.Server.Receive(far.Value.Socket, frame);
        lateness = 0;
    }

    public Task CloseAsync()
    {
        // The end travels behind the frames already sent and waits for their calls, while the
        // client's own end closes at once.
        line.Up(() => world.At(freeAt, EndFarSide));
        EndNearSide("");
        return Task.CompletedTask;
    }

    /// <summary>
    /// As on a real line, the client's end is dead at once, but tells so only a moment later. In half of the breaks the game asks something
    /// meanwhile.
    /// </summary>
    public void Break()
    {
        EndFarSide();
        line.Post(() =>
        {
            // Fails an attempt still under way, which then leaves by the next check without a
            // Closed.
            Opened(accepted: false);
            if (!IsConnected)
                return;
            IsConnected = false;
            var toldAfter = 0.05 + 0.1 * world.Random.NextDouble();
            if (world.Random.Next(2) == 0)
                world.At(world.Seconds + toldAfter / 2, () => line.Post(() => line.DiedUnheard?.Invoke()));
            world.At(world.Seconds + toldAfter, () => line.Post(() => Closed?.Invoke("The line broke.")));
        });
    }

    void EndFarSide()
    {
        // A server that was stopped hears nothing any more.
        if (far is var (server, socket) && server == world.ServerOrNull)
            server.SocketEnded(socket);
        far = null;
    }

    /// <summary>
    /// Does nothing on an end that is already closed, so Closed is not raised twice for one
    /// connection.
    /// </summary>
    void EndNearSide(string reason)
    {
        if (!IsConnected)
            return;
        IsConnected = false;
        Closed?.Invoke(reason);
    }

    void ISocketEnd.Send(byte[] frame)
    {
        // A late answer leaves the ordered way, or it would hold up all frames behind it. With
        // infinite lateness, Carry drops it. Frames that don't start with a cid keep their order.
        if (lateness > 0 && frame.AsSpan().StartsWith("{\"cid\":"u8))
            line.Carry(() => line.Post(() => Arrive(frame)), lateness);
        else
            line.Down(() => Arrive(frame));
    }

    void Arrive(byte[] frame)
    {
        if (!IsConnected)
            return;
        line.Record(toServer: false, null, frame);
        Received?.Invoke(frame);
    }

    void ISocketEnd.Close(int code, string reason) => line.Down(() => EndNearSide(reason));
}
