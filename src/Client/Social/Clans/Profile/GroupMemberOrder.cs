namespace Brelta.Client;

/// <summary>A clan's members stand by role; within it those who are there first, then by this month's cups.</summary>
public static class GroupMemberOrder
{
    public static List<PlayerInfo> OrderGroupMembers(IEnumerable<PlayerInfo> members, IReadOnlyDictionary<string, int>? cups) =>
        [.. members.OrderBy(GroupMemberListRank).ThenByDescending(member => CountOf(member, cups)).ThenBy(member => member.UserId ?? "", StringComparer.Ordinal)];

    public static int CountOf(PlayerInfo member, IReadOnlyDictionary<string, int>? counts) => counts?.GetValueOrDefault(member.UserId ?? "") ?? 0;

    static int GroupMemberListRank(PlayerInfo member)
    {
        var role = member.memberStatus switch { MemberStatus.SuperAdmin => 0, MemberStatus.Admin => 1, _ => 2 };
        var presence = member.inGame ? 1
            : member.online ? 0
            : 2;
        return 3 * role + presence;
    }
}
