namespace Brelta.Client;

/// <summary>Tells a clan's leader to look at the join requests again.</summary>
public sealed class GroupJoinRequestSuperAdminNotifContent
{
    public string? superadmin_id;
}
