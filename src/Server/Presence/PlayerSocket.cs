using System.Text;

namespace Brelta.Server;

/// <summary>One open socket. A user can have several.</summary>
public sealed class PlayerSocket
{
    readonly GameServer server;
    readonly ISocketEnd end;

    internal PlayerSocket(GameServer server, ISocketEnd end, string userId, string username, WebCall handshake)
    {
        this.server = server;
        this.end = end;
        UserId = userId;
        Username = username;
        Handshake = handshake;
        SessionId = server.NewId();
    }

    public string UserId { get; }

    /// <summary>As it was when the socket opened.</summary>
    public string Username { get; }

    public string SessionId { get; }

    /// <summary>Null while it doesn't appear online.</summary>
    public string? Status { get; internal set; }

    public bool IsOpen { get; internal set; }

    internal WebCall Handshake { get; }

    /// <summary>What others hear of this socket, in the form of the protocol.</summary>
    public object Presence(string? status = null, bool persistence = false) =>
        new { user_id = UserId, session_id = SessionId, username = Username, persistence = persistence.OrNull(), status };

    /// <summary>Pushes <c>{"kind": body}</c> as it is now, once the transaction is committed. A closed socket gets nothing.</summary>
    public void Send(string kind, object body) => SendFrame($"{{\"{kind}\":{ServerJson.Write(body)}}}");

    internal void SendFrame(object frame)
    {
        var bytes = Encoding.UTF8.GetBytes(ServerJson.Write(frame));
        server.AfterCommit(() =>
        {
            if (IsOpen)
                end.Send(bytes);
        });
    }

    public void Close(int code, string reason) => server.AfterCommit(() =>
    {
        if (IsOpen)
            end.Close(code, reason);
        server.SocketEnded(this);
    });
}
