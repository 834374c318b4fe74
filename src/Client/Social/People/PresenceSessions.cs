using Nakama;

namespace Brelta.Client;

/// <summary>
/// The sockets of the followed players. The server tells of each by itself, and that a lost one has left may come after the
/// new one has joined: a player is away only when none is left.
/// </summary>
public sealed class PresenceSessions
{
    /// <summary>Oldest first.</summary>
    readonly List<IUserPresence> sessions = [];

    /// <summary>The answer to a follow replaces what was known of those who were asked for.</summary>
    public void Followed(IReadOnlyCollection<string> userIds, IStatus? answer)
    {
        sessions.RemoveAll(session => userIds.Contains(session.UserId));
        sessions.AddRange(answer?.Presences ?? []);
    }

    /// <summary>Gives how it now stands with each player of the event. The socket that spoke last says whether in a match.</summary>
    public List<(string UserId, bool IsOnline, bool IsInGame)> Apply(IStatusPresenceEvent change)
    {
        List<IUserPresence> named = [.. change.Leaves, .. change.Joins];
        sessions.RemoveAll(session => named.Exists(other => other.UserId == session.UserId && other.SessionId == session.SessionId));
        sessions.AddRange(change.Joins);
        return
        [
            .. from userId in named.Select(user => user.UserId).Distinct()
               where !string.IsNullOrEmpty(userId)
               let newest = sessions.FindLast(session => session.UserId == userId)
               select (userId, newest is not null, "ingame".Equals(newest?.Status?.Trim(), StringComparison.OrdinalIgnoreCase)),
        ];
    }

    public bool HasAnyOf(string? userId) => sessions.Exists(session => session.UserId == userId);

    /// <summary>The player's own socket is gone, and whom it followed has to be followed again.</summary>
    public void Forget() => sessions.Clear();
}
