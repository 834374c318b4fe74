namespace Brelta.Server;

/// <summary>The protocol's states of a user in a group. A player's <c>memberStatus</c> has the first three.</summary>
public enum ClanRole { Leader, CoLeader, Member, Applicant }

public sealed record ClanMember(string ClanId, string UserId, ClanRole Role);

/// <summary>A clan without its members. A change is kept by <see cref="Clans.Save"/>.</summary>
public sealed class Clan
{
    public string id = "", creatorId = "", name = "", description = "", avatar = "0", city = "en";
    public bool open;
    public int maxCount = ClanRules.FirstMemberLimit;
    public long createdAt, updatedAt;

    /// <summary>Whoever was thrown out. They have to ask, also where the door is open to all others.</summary>
    public SortedSet<string> removed = [];

    /// <summary>How often it was first, second and third of a month.</summary>
    public int gold, silver, bronze;

    public bool IsOpenTo(string userId) => open && !removed.Contains(userId);

    public ChatChannel Channel() => ChatChannel.OfGroup(id);

    public object Metadata() => new { clan_trophies_gold = gold, clan_trophies_silver = silver, clan_trophies_bronze = bronze };
}
