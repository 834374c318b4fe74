/*
 * Decides from the roles of two clan members which admin actions one may take on the other; only a
 * SuperAdmin may do anything.
 */
namespace Brelta.Client;

/// <summary>What a member of a clan may do to another.</summary>
public static class GroupMemberAdminRules
{
    /// <summary>
    /// Joins the two rules below: a SuperAdmin may remove a Member or an Admin, but not another
    /// SuperAdmin.
    /// </summary>
    public static bool CanRemoveMember(MemberStatus viewer, MemberStatus member) => CanPromoteToAdmin(viewer, member) || CanDemoteFromAdmin(viewer, member);

    public static bool CanPromoteToAdmin(MemberStatus viewer, MemberStatus member) => (viewer, member) is (MemberStatus.SuperAdmin, MemberStatus.Member);

    public static bool CanDemoteFromAdmin(MemberStatus viewer, MemberStatus member) => (viewer, member) is (MemberStatus.SuperAdmin, MemberStatus.Admin);
}
