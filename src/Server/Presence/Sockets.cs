/*
 * Keeps the open sockets of each user. Add and Remove put a new array in place instead of changing
 * the old, so a list got from Of stays as it was while sockets come and go.
 */
namespace Brelta.Server;

/// <summary>Who is connected.</summary>
public sealed class Sockets : Feature
{
    readonly Dictionary<string, PlayerSocket[]> byUser = [];

    /// <summary>Oldest first.</summary>
    public IReadOnlyList<PlayerSocket> Of(string userId) => byUser.GetValueOrDefault(userId, []);

    /// <summary>
    /// Remove leaves an empty array behind for a user without sockets, hence the filter.
    /// </summary>
    public IEnumerable<string> UserIds => byUser.Where(entry => entry.Value.Length > 0).Select(entry => entry.Key);

    public bool IsOnline(string userId) => Of(userId).Any(socket => socket.Status is not null);

    /// <summary>To every socket of the user.</summary>
    public void Send(string userId, string kind, object body)
    {
        foreach (var socket in Of(userId))
            socket.Send(kind, body);
    }

    internal void Add(PlayerSocket socket)
    {
        socket.IsOpen = true;
        byUser[socket.UserId] = [.. Of(socket.UserId), socket];
    }

    internal bool Remove(PlayerSocket socket)
    {
        // Only the first removal of a socket returns true.
        if (!socket.IsOpen)
            return false;
        socket.IsOpen = false;
        byUser[socket.UserId] = [.. Of(socket.UserId).Where(other => other != socket)];
        return true;
    }
}
