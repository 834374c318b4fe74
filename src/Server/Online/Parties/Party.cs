namespace Brelta.Server;

/// <summary>Sockets that look for a match together.</summary>
public sealed class Party(string id, bool isOpen, int maxSize)
{
    public string Id => id;

    /// <summary>Anybody may enter without the leader's yes.</summary>
    public bool IsOpen => isOpen;

    /// <summary>In the order in which they joined. The one who has been there longest leads.</summary>
    public List<PlayerSocket> Members { get; } = [];

    public List<PlayerSocket> Applicants { get; } = [];

    /// <summary>The users whom the leader has turned away, and may tell so once.</summary>
    public HashSet<string> Refused { get; } = [];

    public PlayerSocket Leader => Members[0];

    /// <summary>Somebody who is in it already needs no further place.</summary>
    public bool IsFullFor(string userId) => Members.Count(member => member.UserId != userId) >= maxSize;

    /// <summary>As one of its members sees it.</summary>
    public object Form(PlayerSocket self) => new
    {
        party_id = id,
        open = isOpen.OrNull(),
        max_size = maxSize,
        self = self.Presence(),
        leader = Leader.Presence(),
        // The real server promises no order, so nobody may rely on that of joining.
        presences = Members.Select(member => member.Presence()).Reverse(),
    };

    public void Tell(string kind, object body, PlayerSocket? except = null)
    {
        foreach (var member in Members.Where(member => member != except))
            member.Send(kind, body);
    }
}

/// <summary>The party has ended, or goes on without the one who has led it.</summary>
public sealed record PartyAbandoned(string PartyId, string LeaderId);
