namespace Brelta.Client;

/// <summary>A member's profile as somebody of the same clan sees it.</summary>
public sealed class OthersProfilePopup_GroupAdminView : OthersProfilePopup
{
    // AWAITS profile: WireAdminButtons for the viewer's role.
    public static async Task Show(PlayerInfo member, MemberStatus viewerRole)
    {
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<OthersProfilePopup_GroupAdminView>())?.SetData(member);
    }
}
