/*
 * Tracks which users each open socket follows and sends their presence changes to it. A socket's
 * entry is made when it opens and dropped when it closes; follow and unfollow requests edit it in
 * between, so they need it to exist. Opening, updating and closing all pass through Change, which
 * compares old and new status and tells the followers. A null status means not shown; any text,
 * even an empty one, means present.
 */
namespace Brelta.Server;

/// <summary>What each socket says of itself, and who hears it. Anybody can be followed; a follow ends with its socket.</summary>
sealed class Statuses : Feature
{
    /// <summary>In letters; the games send one word. Followers get the text of every socket in one frame, which must not grow too large for theirs.</summary>
    const int MaxStatusLength = 128;

    readonly OrderedDictionary<PlayerSocket, HashSet<string>> followed = [];

    [On]
    void Opened(SocketOpened opened)
    {
        // Entered before Change runs, so that the socket hears of its own joining too.
        followed[opened.Socket] = [opened.Socket.UserId];
        if (opened.AppearsOnline)
            Change(opened.Socket, "");
    }

    [On]
    void Closed(SocketClosed closed)
    {
        // Removed first, so that the closing socket is not sent its own leaving.
        followed.Remove(closed.Socket);
        Change(closed.Socket, null);
    }

    [Message("status_update", "status")]
    void Update(Request request) => Change(request.Socket, request.TextOrNull("status") is { Length: > MaxStatusLength }
        ? throw ApiError.Invalid($"Status must be at most {MaxStatusLength} characters long.")
        : request.TextOrNull("status"));

    [Message("status_follow", "user_ids", "usernames")]
    object Follow(Request request)
    {
        string[] users = [.. UserIds(request).Where(Accounts.Exists).Union(request.Texts("usernames").Select(name => Accounts.WithUsername(name)?.Id).OfType<string>())];
        followed[request.Socket].UnionWith(users);
        var online = users.SelectMany(Sockets.Of).Where(socket => socket.Status is not null);
        return new { status = new { presences = online.Select(socket => socket.Presence(socket.Status)).OrNull() } };
    }

    /// <summary>
    /// The user's own id is skipped, so a socket goes on hearing of its own user.
    /// </summary>
    [Message("status_unfollow", "user_ids")]
    void Unfollow(Request request) => followed[request.Socket].ExceptWith(UserIds(request).Where(id => id != request.UserId));

    static IReadOnlyList<string> UserIds(Request request) =>
        request.Texts("user_ids") is var ids && ids.All(ServerJson.IsUuid) ? ids : throw ApiError.Invalid("Invalid user identifier");

    void Change(PlayerSocket socket, string? status)
    {
        if (socket.Status is null && status is null)
            return;
        // Built before Status is overwritten, since leaves needs the old text. Going from "a" to
        // "b" sends a join with "b" and a leave with "a".
        var change = new { joins = Presences(status), leaves = Presences(socket.Status) };
        socket.Status = status;
        foreach (var (follower, _) in followed.Where(entry => entry.Value.Contains(socket.UserId)))
            follower.Send("status_presence_event", change);

        object[]? Presences(string? text) => text is null ? null : [socket.Presence(text)];
    }
}
