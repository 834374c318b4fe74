/*
 * Changes clans and the player's place in them, by two routes. Direct calls to the Nakama client
 * run inside Act, while RPCs whose reply must be read go through Judge, which hands the text to a
 * function that builds a Verdict. In such a Verdict the data is empty on success and otherwise
 * holds the reason, so callers must look at Success first. Two methods take a second step that
 * depends on the first: UpgradeGroupMaxCountWithSpend tries the plain upgrade only after an
 * exception, and LeaveGroup leaves the chat only once the server has agreed.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

// Founding, running and leaving a clan. A failure's data says why. What costs something is charged by the server in the same call.
public partial class ServerHandler
{
    const string EmptyRpcResponse = "RPC returned empty response.";

    /// <summary>
    /// Unlike CreateGroupWithSpend it gives the whole group and not just its id. After an exception
    /// the data is null, by Attempt's default.
    /// </summary>
    [Spare]
    public Task<ServerResult<ClanGroup>> CreateGroup(string groupName, string? description, int avatarId, bool isPublic, string? groupTag, int maxCount) =>
        Attempt<ClanGroup>(FailedTo + "CreateGroup :", async () => await Api.CreateGroupAsync(Login, groupName, description, $"{avatarId}", groupTag, isPublic, maxCount));

    /// <summary>Gives the id of the new clan.</summary>
    public Task<ServerResult<string>> CreateGroupWithSpend(string groupName, string? description, int avatarId, bool isPublic, string? groupTag, int maxCount) =>
        Guard("CreateGroupWithSpend RPC failed. Falling back. ", async () =>
        {
            // Ask throws when there is no reply or an unreadable one, and Guard then gives a
            // failure without data.
            var reply = await Ask<CreateClanByIdResponse>("create_group_with_spend",
                new { name = groupName, description = description ?? "", avatarUrl = $"{avatarId}", langTag = groupTag ?? "", open = isPublic, maxCount });
            // The id is handed on only with success, so a refusal also has null data: here the
            // caller learns that it failed, but not why.
            return new ServerResult<string>(reply.success, reply.success ? reply.groupId : null);
        }, _ => new(false, null));

    /// <summary>
    /// The avatar's number goes as text in the place of the avatar's URL, and the clan's tag in
    /// that of the language tag, just as CreateGroupWithSpend names them. Whatever reads a clan
    /// must take them from the same fields.
    /// </summary>
    public Task<ServerResult<string>> EditGroup(string groupId, string groupName, string? description, int avatarId, bool isPublic, string? groupTag) =>
        Act(FailedTo + "EditGroup :", () => Api.UpdateGroupAsync(Login, groupId, groupName, isPublic, description, $"{avatarId}", groupTag));

    /// <summary>
    /// Takes two shapes of reply: an object with a success field, or a bare true or false. It is
    /// also the second step of UpgradeGroupMaxCountWithSpend, so its result may be what that
    /// method's caller sees.
    /// </summary>
    public Task<ServerResult<string>> UpgradeGroupMaxCount(
        string groupId, string groupName, string? description, int avatarId, bool isPublic, string? groupTag, int maxCount) =>
        Judge(FailedTo + "UpgradeGroupMaxCount :", "upgrade_group_max_count", new { groupId, maxCount, groupName, description, avatarId, isPublic, groupTag }, text =>
        {
            // A reply of {"success":false,"error":"full"} gives the reason "full"; when no error
            // can be read, the whole text becomes the reason.
            if (Wire.TryParse(text) is { } reply && reply.ContainsKey("success"))
                return Verdict(SaysSuccess(reply), WireValues.ReadText(reply["error"]) ?? text);
            // TryParse leaves flag false when the text is no boolean. So "true" succeeds, "false"
            // fails with the fixed sentence, and anything else, such as an object without a
            // success field, fails with its own text as the reason.
            var isFlag = bool.TryParse(text, out var flag);
            return Verdict(flag, isFlag ? "RPC returned false." : text);
        });

    public async Task<ServerResult<string>> UpgradeGroupMaxCountWithSpend(
        string groupId, string groupName, string? description, int avatarId, bool isPublic, string? groupTag, int maxCount)
    {
        var sent = await Raw("upgrade_group_max_count_with_spend", new { groupId, groupName, description, avatarId, isPublic, groupTag, maxCount },
            "UpgradeGroupMaxCountWithSpend RPC failed. Falling back. ");
        // Raw reports no success only when the work threw, for instance on an error from the
        // connection. A skipped call or a refusal still counts as success here and is judged
        // below.
        if (!sent.Success)
            return await UpgradeGroupMaxCount(groupId, groupName, description, avatarId, isPublic, groupTag, maxCount);
        // Silence or a refusal is final: the call without a price must not be the way around one.
        if (sent.Data is null)
            return Verdict(false, EmptyRpcResponse);
        var reply = Wire.TryParse(sent.Data);
        // The default of true lets a reply without a success field, or one that is no object,
        // count as done. UpgradeGroupMaxCount is stricter and fails on an object without that
        // field.
        return Verdict(WireValues.ReadOptionalBool(reply?["success"], true), WireValues.ReadText(reply?["error"]) ?? sent.Data);
    }

    [Spare]
    public Task<ServerResult<string>> DeleteGroup(string groupId) => Act(FailedTo + "DeleteGroup :", () => Api.DeleteGroupAsync(Login, groupId));

    /// <summary>Enters an open clan, and asks a closed one.</summary>
    public Task<ServerResult<string>> JoinGroup(string groupId) => Act(FailedTo + "JoinGroup :", () => Api.JoinGroupAsync(Login, groupId));

    public Task<ServerResult<string>> SendGroupJoinRequestSuperAdminNotification(string? senderId, string receiverId, string superAdminId) =>
        Act("Failed to SendGroupJoinRequestSuperAdminNotification: ",
            () => Notify("send_group_join_request_superadmin_notification", senderId, receiverId, "Group Join Request Refresh", new { superadmin_id = superAdminId }));

    /// <summary>
    /// In Nakama, adding a user who has asked to join accepts the request, so there is no separate
    /// call for it.
    /// </summary>
    public Task<ServerResult<string>> AcceptGroupRequest(string groupId, string userId) =>
        Act(FailedTo + "Accept User Group :", () => Api.AddGroupUsersAsync(Login, groupId, [userId]));

    /// <summary>Only tells the player who asked. The request itself goes with <see cref="RemoveGroupMember(string, string, bool)"/>.</summary>
    public async Task<bool> DeclineGroupRequest(string? senderId, string receieverId, string? clanName, string? clanAvatar, string? clanId) => (await Act("",
        () => Notify("decline_clan_request_notification", senderId, receieverId, "Decline Clan Join Request", new { clanName, clanAvatar, clanId }))).Success;

    /// <summary>
    /// Kicks through the client's own API, whereas the overload with isDeny uses an RPC under
    /// Demand, which throws when the server says no. Both turn the exception into null instead of a
    /// reason.
    /// </summary>
    public Task<ServerResult<string>> RemoveGroupMember(string groupId, string memberId) =>
        Act(FailedTo + "RemoveGroupMember :", () => Api.KickGroupUsersAsync(Login, groupId, [memberId]), _ => null);

    /// <param name="isDeny">They only asked to join, and are no member yet.</param>
    public Task<ServerResult<string>> RemoveGroupMember(string groupId, string memberId, bool isDeny) =>
        Act(FailedTo + "RemoveGroupMember :", () => Demand("kick_or_deny", new { group_id = groupId, user_ids = new[] { memberId }, is_deny = isDeny }), _ => null);

    [Spare]
    public Task<ServerResult<string>> PromoteGroupMember(string groupId, string userId) =>
        Act(FailedTo + "PromoteGroupMember :", () => Api.PromoteGroupUsersAsync(Login, groupId, [userId]));

    /// <summary>
    /// An object without a success field gives "invalid_rpc_response", and a refusal without an
    /// error field "promote_failed". Text that can't be read as an object throws, and Judge makes
    /// the exception's message the reason.
    /// </summary>
    public Task<ServerResult<string>> PromoteGroupMemberWithSpend(string groupId, string userId) =>
        Judge("PromoteGroupMemberWithSpend RPC failed: ", "promote_group_member_with_spend", new { groupId, userId }, text =>
            Wire.Read<JsonObject>(text) is { } reply && reply.ContainsKey("success") ? Verdict(reply, "promote_failed") : Verdict(false, "invalid_rpc_response"));

    public Task<ServerResult<string>> DemoteGroupMember(string groupId, string userId) =>
        Act(FailedTo + "DemoteGroupMember :", () => Api.DemoteGroupUsersAsync(Login, groupId, [userId]));

    /// <summary>The server chooses who follows a leader, so it is told nothing of roles and members.</summary>
    public async Task<ServerResult<string>> LeaveGroup(
        string groupId, MemberStatus leavingRole, string? leavingUserId, string? chatChannelId, List<PlayerInfo>? currentGroupMembers)
    {
        // A reply of JSON null becomes an empty object, so it is judged like any other reply that
        // lacks its fields.
        var result = await Judge(FailedTo + "leave group :", "leave_group_with_succession", new { groupId },
            text => Verdict(Wire.Read<JsonObject>(text) ?? [], "leave_failed"));
        // The chat is left only after the clan is, so a refused player keeps it. Act's result is
        // dropped: failing to leave the chat does not alter what the caller gets.
        if (result.Success && !string.IsNullOrEmpty(chatChannelId) && IsConnected)
            await Act("LeaveGroup chat leave ignored: ", () => Line.LeaveChatAsync(chatChannelId));
        return result;
    }

    /// <summary>A call whose reply says whether it has succeeded. Without a reply it has failed.</summary>
    Task<ServerResult<string>> Judge(string warning, string id, object payload, Func<string, ServerResult<string>> judge) => Guard(warning, async () =>
    {
        var text = await Send(id, payload);
        // The judge function never sees null or blank text. It runs inside Guard, so it may throw
        // on a malformed reply, and the message then becomes the reason.
        return string.IsNullOrWhiteSpace(text) ? Verdict(false, EmptyRpcResponse) : judge(text);
    }, error => new(false, error.Message));

    /// <summary>
    /// The reason is dropped on success, so callers may pass one without checking first, as the
    /// upgrade does with its raw reply.
    /// </summary>
    static ServerResult<string> Verdict(bool success, string? whyNot) => new(success, success ? "" : whyNot);

    /// <summary>
    /// The presence of the error field decides, not its value: {"success":false,"error":null} does
    /// not get the unexplained text.
    /// </summary>
    static ServerResult<string> Verdict(JsonObject reply, string unexplained) =>
        Verdict(SaysSuccess(reply), reply.ContainsKey("error") ? WireValues.ReadText(reply["error"]) : unexplained);
}
