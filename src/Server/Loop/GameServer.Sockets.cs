/*
 * Leads a player's socket from handshake to end: a door opens it with OpenSocket, hands its frames
 * to Receive and reports its end to SocketEnded. Receive closes the socket on a frame that is too
 * long, can't be read or finds no handler. Otherwise Answer runs the handler as one transaction
 * and replies once that has ended; a handler that fails yields an error frame instead.
 */
using System.Text.Json;

namespace Brelta.Server;

public sealed partial class GameServer
{
    public const int MaxFrameBytes = 4096;

    const int NormalClosure = 1000, MessageTooBig = 1009;

    /// <summary>Enough for all devices of a player and for lines that have died without a word. Who follows a player hears of every socket in one frame.</summary>
    const int MaxSocketsOfAUser = 8;

    /// <summary>Null when the handshake has to be refused with 401.</summary>
    public PlayerSocket? OpenSocket(WebCall handshake, ISocketEnd end)
    {
        if (Do(() => Accounts.Find(UserOfToken(handshake.Query["token"]))) is not { } account)
            return null;
        var socket = new PlayerSocket(this, end, account.Id, account.Player.username, handshake);
        Sockets.Add(socket);
        // The new socket is counted already, so a ninth one closes the first in the list and stays
        // open itself.
        if (Sockets.Of(account.Id) is { Count: > MaxSocketsOfAUser } open)
            open[0].Close(NormalClosure, "too many sockets");
        Announce(new SocketOpened(socket, AppearsOnline: bool.TryParse(handshake.Query["status"], out var appears) && appears));
        return socket;
    }

    /// <summary>The other side has closed it, or the line broke.</summary>
    public void SocketEnded(PlayerSocket socket)
    {
        // A socket that is no longer listed is not announced again.
        if (Sockets.Remove(socket))
            Announce(new SocketClosed(socket));
    }

    public void Receive(PlayerSocket socket, byte[] frame)
    {
        if (!socket.IsOpen)
            return;
        if (frame.Length > MaxFrameBytes)
            socket.Close(MessageTooBig, "");
        else if (Envelope.Read(frame) is not { } envelope || FindHandler(envelope) is not { } handler)
            socket.Close(NormalClosure, "received malformed payload");
        else
            Answer(socket, envelope, handler);
    }

    Func<Request, object?>? FindHandler(Envelope envelope)
    {
        // A kind without keys takes any field. With keys, one other field makes the result null,
        // so an "rpc" body with "id" and "foo" closes the socket.
        if (Handlers.FindMessage(envelope.Kind) is var (keys, handler))
            return keys.Length == 0 || envelope.Body.EnumerateObject().All(field => keys.Contains(field.Name)) ? handler : null;
        ReportUnknown($"the message {envelope.Kind}");
        return null;
    }

    void Answer(PlayerSocket socket, Envelope envelope, Func<Request, object?> handler)
    {
        object? answer;
        try
        {
            // Actions put off until the commit run before Do returns, so messages sent that way go
            // out ahead of the reply.
            answer = Do(() => handler(new Request(this, socket.UserId, envelope.Body, socket.Handshake) { SocketOrNull = socket }));
        }
        catch (Exception error)
        {
            if (error is not (ApiError or Refusal))
                Report($"The message {envelope.Kind}", error);
            var told = error as ApiError ?? (error is Refusal ? ApiError.Invalid(error.Message) : ApiError.OnSocket(0, ApiError.Internal().Message));
            answer = new { error = new { code = told.SocketCode.OrNull(), message = told.Message } };
        }

        // With a cid, a handler that returns nothing is still answered, by a frame that holds just
        // the cid.
        if (answer is null && envelope.Cid is null)
            return;
        var frame = answer is null ? [] : ServerJson.Tree(answer);
        if (envelope.Cid is not null)
            frame.Insert(0, "cid", envelope.Cid);
        socket.SendFrame(frame);
    }

    /// <summary>A frame holds one message, and the number by which its sender will know the answer.</summary>
    sealed record Envelope(string? Cid, string Kind, JsonElement Body)
    {
        public static Envelope? Read(byte[] frame)
        {
            if (Fields.TryParse(frame) is not { ValueKind: JsonValueKind.Object } all)
                return null;
            var hasCid = all.TryGetProperty("cid", out var cid);
            // Beside the cid there must be exactly one field, an object, and its name is the kind:
            // {"cid":"7","rpc":{}} gives "rpc". A second message or a numeric cid gives null.
            return (!hasCid || cid.ValueKind == JsonValueKind.String)
                && all.EnumerateObject().Where(field => field.Name != "cid").ToArray() is [{ Value.ValueKind: JsonValueKind.Object } message]
                    ? new Envelope(hasCid ? cid.GetString().OrNull() : null, message.Name, message.Value)
                    : null;
        }
    }
}
