namespace Brelta.Server;

/// <summary>One search: of a single player, or of a party, which is never split.</summary>
/// <param name="Members">In the order in which they joined the party.</param>
/// <param name="Properties">As the searching device gave them; they are only told to everybody at the table.</param>
public sealed record MatchTicket(string Id, GameMode Mode, IReadOnlyList<PlayerSocket> Members, string? PartyId, IReadOnlyDictionary<string, string> Properties, DateTimeOffset Since)
{
    public bool Holds(string userId) => Members.Any(member => member.UserId == userId);

    public bool SharesPlayerWith(MatchTicket other) => Members.Any(member => other.Holds(member.UserId));
}
