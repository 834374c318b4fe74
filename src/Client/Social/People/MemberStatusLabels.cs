/*
 * Gives a clan role its localized label and tells whether it moderates; a role other than
 * SuperAdmin and Admin reads as plain member.
 */
namespace Brelta.Client;

public static class MemberStatusLabels
{
    public static string StatusLine(MemberStatus role) =>
        LocalizationManager.Get(role switch { MemberStatus.SuperAdmin => "clan.leader", MemberStatus.Admin => "clan.co_leader", _ => "clan.member" });
}

public static class MemberStatusExtensions
{
    public static bool IsModerator(this MemberStatus role) => role is MemberStatus.SuperAdmin or MemberStatus.Admin;
}
