namespace Brelta.Client;

/// <summary>A member's profile as somebody of the same clan sees it. The leader can promote, demote and remove them here.</summary>
public sealed class OthersProfilePopup_GroupAdminView : OthersProfilePopup
{
    public readonly Button promoteToAdminButton = AdminButton("clan.promote", Tone.Blue, "crown");
    public readonly Button demoteFromAdminButton = AdminButton("clan.demote", Tone.Grey, "minus");
    public readonly Button RemoveMember = AdminButton("clan.remove_member", Tone.Red, "footprints");
    readonly Row adminButtons = new() { Gap = 16, Active = false };

    public OthersProfilePopup_GroupAdminView()
    {
        promoteToAdminButton.PressedAsync = () => Confirm("clan.sure_want_promote_this_member", () => allData.PromoteGroupMemberToAdmin(UserId, DisplayName));
        demoteFromAdminButton.PressedAsync = () => Confirm("clan.sure_want_take_away_this", () => allData.DemoteGroupMemberFromAdmin(UserId, DisplayName), loss: "clan.demote");
        RemoveMember.PressedAsync = () => Confirm("clan.sure_want_remove_this_member", () => allData.RemoveGroupMember(UserId), loss: "clan.remove", failure: "clan.member_not_removed");
        adminButtons.Add(promoteToAdminButton, demoteFromAdminButton, RemoveMember);
        footer.Insert(0, adminButtons);
    }

    string DisplayName => TextFilter.Clean(player?.playerName ?? "");

    public static async Task Show(PlayerInfo member, MemberStatus viewerRole)
    {
        // In a match a clan is only previewed, and the turn's own panels would cover this view.
        if (ClientCoordinator.IsInGameScene)
        {
            await Show(member);
            return;
        }
        Coordinator?.ClosePopup<OthersProfilePopup>();
        var popup = await Open<OthersProfilePopup_GroupAdminView>();
        popup?.SetData(member);
        popup.Live()?.WireAdminButtons(viewerRole);
    }

    /// <summary>Shows what a clan's leader can do to this member, once the viewer's own record says that they lead it.</summary>
    public void WireAdminButtons(MemberStatus viewerRole) => Run(async () =>
    {
        if (viewerRole != MemberStatus.SuperAdmin || player is not { memberStatus: var member })
            return;
        // Nothing tells a game that its player has followed a leader who left, so a record that disagrees may only be old.
        var isOutdated = allData.thisPlayer?.memberStatus != MemberStatus.SuperAdmin;
        var viewer = (await Await(allData.GetThisPlayerData(forceFetch: isOutdated)))?.memberStatus ?? MemberStatus.Member;
        promoteToAdminButton.Active = GroupMemberAdminRules.CanPromoteToAdmin(viewer, member);
        demoteFromAdminButton.Active = GroupMemberAdminRules.CanDemoteFromAdmin(viewer, member);
        adminButtons.Active = RemoveMember.Active = GroupMemberAdminRules.CanRemoveMember(viewer, member);
    });

    static Button AdminButton(string key, Tone tone, string picture) => new(key, tone, picture, ButtonSize.Small) { Grow = 1, Height = 100, Active = false };

    /// <param name="loss">The key of what its yes says when that takes something from the member.</param>
    /// <param name="failure">The key of what a refusal says; null says nothing.</param>
    async Task Confirm(string text, Func<Task<bool>> change, string? loss = null, string? failure = null)
    {
        var question = await Open<ConfirmationPopup>();
        question?.Initialize(LocalizationManager.Get(text), () => Host.Run(() => ServerChange.Do(this, async () =>
        {
            if (await change())
            {
                Coordinator?.ClosePopup<GroupProfilePopup_MemberView>();
                ClosePopup();
            }
            else if (failure is not null)
            {
                Toast.Error(failure);
            }
        })));
        if (loss is not null)
            question?.Warn(loss, "clan.keep_member");
    }
}
