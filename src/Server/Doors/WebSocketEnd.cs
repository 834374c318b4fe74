using System.Net.WebSockets;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http;

namespace Brelta.Server;

/// <summary>One real socket. The server's thread never waits for it: a client that doesn't read is cut off.</summary>
sealed class WebSocketEnd(ServerThread loop, CallerLanes lanes) : ISocketEnd
{
    /// <summary>Many times what a game ever leaves unread, even on a slow line.</summary>
    const int MaxBytesWaiting = 1024 * 1024;

    static readonly TimeSpan farewell = TimeSpan.FromSeconds(2);

    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>();
    readonly CancellationTokenSource givenUp = new();
    (int Code, string Reason) closing = ((int)WebSocketCloseStatus.NormalClosure, "");
    int waiting;

    public void Send(byte[] frame)
    {
        if (Interlocked.Add(ref waiting, frame.Length) > MaxBytesWaiting)
            Finish(TimeSpan.Zero);
        else
            outgoing.Writer.TryWrite(frame);
    }

    public void Close(int code, string reason)
    {
        closing = (code, reason);
        Finish(farewell);
    }

    /// <param name="grace">For what is still to be sent.</param>
    void Finish(TimeSpan grace)
    {
        if (outgoing.Writer.TryComplete())
            givenUp.CancelAfter(grace);
    }

    public async Task Serve(HttpContext context, WebCall handshake)
    {
        if (await loop.Ask(server => server.OpenSocket(handshake, this)) is not { } player)
        {
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }

        WebSocket? socket = null;
        var writing = Task.CompletedTask;
        try
        {
            socket = await context.WebSockets.AcceptWebSocketAsync();
            writing = UntilItBreaks(Write(socket));
            await UntilItBreaks(Read(socket, player));
        }
        finally
        {
            await loop.Do(server => server.SocketEnded(player));
            Finish(farewell);
            await writing;
            socket?.Dispose();
        }
    }

    async Task Read(WebSocket socket, PlayerSocket player)
    {
        // One byte more than is allowed shows the server that a frame is too large.
        var buffer = new byte[GameServer.MaxFrameBytes + 1];
        for (var length = 0; await socket.ReceiveAsync(buffer.AsMemory(length), givenUp.Token) is { MessageType: not WebSocketMessageType.Close } piece;)
        {
            length += piece.Count;
            if (!piece.EndOfMessage && length < buffer.Length)
                continue;
            var frame = buffer[..length];
            length = 0;
            using (await lanes.Enter(player.UserId))
                await loop.Do(server => server.Receive(player, frame));
        }
    }

    async Task Write(WebSocket socket)
    {
        await foreach (var frame in outgoing.Reader.ReadAllAsync())
        {
            await socket.SendAsync(frame, WebSocketMessageType.Text, endOfMessage: true, givenUp.Token);
            Interlocked.Add(ref waiting, -frame.Length);
        }

        await socket.CloseOutputAsync((WebSocketCloseStatus)closing.Code, closing.Reason, givenUp.Token);
    }

    static async Task UntilItBreaks(Task work)
    {
        try
        {
            await work;
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException)
        {
            // That is one of the ways in which a socket ends.
        }
    }
}
