/*
 * Runs what leaders do with the current clan: editing it, raising its member limit, answering
 * requests, removing members and changing roles. The calls go to the server handler through Change
 * or Loading, with the clan's id taken from the current group. Editing and upgrading read the clan
 * again afterwards, so that GetCurrentGroup follows the server. A successful role change also
 * writes a notice into the clan's chat, and whether that arrives doesn't count in the result.
 */
namespace Brelta.Client;

// What leaders and co-leaders do with their clan. Each tells whether the server has done it.
public sealed partial class ClanService
{
    public const string RequestKind = "clanInvite";

    public async Task<bool> EditGroup(string groupName, string? description, int avatarId, bool isPublic, string? groupTag)
    {
        var isEdited = await Change(() => serverHandler.EditGroup(CurrentGroupId, groupName, description, avatarId, isPublic, groupTag));
        // The reading stands left of && so that it also happens after a refused edit. True needs
        // both to succeed.
        return await TryFetchUserGroup() && isEdited;
    }

    /// <summary>
    /// Gives false without trying to buy anything when the clan can't be read first.
    /// </summary>
    public async Task<bool> UpgradeGroupMaxMembers(int maxCount)
    {
        // The call carries the whole record, which another leader may have changed meanwhile.
        if (await RereadGroup() is not { } clan)
            return false;
        var upgraded = await Loading(() =>
            serverHandler.UpgradeGroupMaxCountWithSpend(clan.Id, clan.Name, clan.Description ?? "", clan.AvatarNumber(), clan.Open, clan.LangTag, maxCount));
        // Also after a refusal: somebody else may have bought that step, and the next try must ask for the one after it.
        await TryFetchUserGroup();
        return upgraded.Success;
    }

    public Task<bool> RemoveGroupMember(string memberId) => Change(() => serverHandler.RemoveGroupMember(CurrentGroupId, memberId));

    /// <param name="requestId">The user id of whoever asked.</param>
    public async Task<bool> AcceptGroupRequest(string requestId)
    {
        var isDone = await Change(() => serverHandler.AcceptGroupRequest(CurrentGroupId, requestId));
        if (isDone)
            AnalyticsManager.Instance?.LogAcceptRequest(RequestKind);
        return isDone;
    }

    /// <inheritdoc cref="AcceptGroupRequest"/>
    public Task<bool> DeclineGroupRequest(string requestId) => Loading(async () =>
    {
        // The result of this call is not looked at. The answer, and the analytics entry, depend
        // only on the removal below, which isDeny marks as a refused request.
        await serverHandler.DeclineGroupRequest(MyId, requestId, GetCurrentGroup?.Name, GetCurrentGroup?.AvatarUrl, CurrentGroupId);
        var isDone = (await serverHandler.RemoveGroupMember(CurrentGroupId, requestId, isDeny: true)).Success;
        if (isDone)
            AnalyticsManager.Instance?.LogRejectRequest(RequestKind);
        return isDone;
    });

    public Task<bool> PromoteMemberToAdmin(string userId, string? targetPlayerDisplayName) =>
        ChangeRole(serverHandler.PromoteGroupMemberWithSpend, userId, targetPlayerDisplayName, promote: true);

    public Task<bool> DemoteMemberFromAdmin(string userId, string? targetPlayerDisplayName) =>
        ChangeRole(serverHandler.DemoteGroupMember, userId, targetPlayerDisplayName, promote: false);

    /// <summary>
    /// The delegate decides what the server does, while promote only picks the notice, so a caller
    /// must pass a matching pair. Loading spans both the change and the notice.
    /// </summary>
    Task<bool> ChangeRole(Func<string, string, Task<ServerResult<string>>> call, string userId, string? name, bool promote) => Loading(async () =>
    {
        var isDone = await Change(() => call(CurrentGroupId, userId));
        if (isDone)
            await SendClanRoleNoticeAsync(name, promote, demote: !promote, userId);
        return isDone;
    });

    /// <summary>
    /// Only promote picks the text: true gives the promotion, false the demotion. Both flags travel
    /// in the message, so they should be opposites, as ChangeRole passes them.
    /// </summary>
    public async Task SendClanRoleNoticeAsync(string? subjectDisplayName, bool promote, bool demote, string targetUserId)
    {
        // The name is the subject of the sentence, so without one no notice is written.
        if (string.IsNullOrEmpty(subjectDisplayName))
            return;
        if (!await EnsureGroupChatChannelReady())
        {
            Log.Warning("Clan", "Could not join group chat to send role notice.");
            return;
        }

        await SendGroupChatMessage(new ChatMessageDto
        {
            Content = LocalizationManager.GetFormatted(promote ? "clan.was_promoted_co_leader" : "clan.was_demoted_from_co_leader", subjectDisplayName),
            roleNoticeSubjectName = subjectDisplayName,
            IsGroupMessage = true,
            clanRoleNoticeMessage = true,
            promoteMessage = promote,
            demoteMessage = demote,
            targetUserId = targetUserId,
            Timestamp = Host.Current.Clock.Now.UtcDateTime,
        });
    }
}
