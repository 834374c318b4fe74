/*
 * Sorts newly arrived chat lines by clan or friend, and by whether the player is on the home
 * scene. OnChatMessage is the entry and passes the line on with the player's own id. At home a
 * clan line can refresh the join requests, set or clear the clan badge, or bring a banner;
 * elsewhere it only leaves its mark in Data. A friend's line is noted here only away from home and
 * while no chat with its sender is open.
 */
namespace Brelta.Client;

// Lines of a chat that arrive while the player looks elsewhere.
public sealed partial class NotificationSerives
{
    /// <summary>
    /// The line concerns its target or, where no target is given, its sender. Without a message or
    /// a local id the answer is false.
    /// </summary>
    public static bool IsClanRoleChangeForLocalPlayer(ChatMessageDto? msg, string? localUserId) =>
        msg is not null && !string.IsNullOrEmpty(localUserId) && (string.IsNullOrEmpty(msg.targetUserId) ? msg.SenderId : msg.targetUserId) == localUserId;

    async Task OnChatMessage(ChatMessageDto message)
    {
        // Only new lines count; one that is taken back or altered must not light a badge again.
        if (message.IsTakenBack || message.IsChange)
            return;
        var myId = (await Data.GetThisPlayerData())?.UserId;
        if (message.IsGroupMessage && IsAtHome)
            await OnClanMessageAtHome(message, myId);
        else if (message.IsGroupMessage)
            OnClanMessageElsewhere(message, myId);
        else if (!IsAtHome && message.SenderId is { } senderId && senderId != myId && ChatWith(senderId) is null)
            OnDirectMessageElsewhere(senderId, message.id);
    }

    static async Task OnClanMessageAtHome(ChatMessageDto message, string? myId)
    {
        var changesMembers = ClanService.IsGroupMembershipChangeMessage(message);
        if (changesMembers)
            await RefreshJoinRequests();

        // The order matters. A kick carries the kicked player as its sender, so it has to be
        // tested before the player's own lines are dropped. An open clan chat clears the badge,
        // whoever wrote.
        if (message.kickedMessage && message.SenderId == myId)
            await OnKicked();
        else if (ClanChat is not null)
            SetClanBadge(false);
        else if (message.SenderId == myId || (message.isPartyMessage && ClientCoordinator.Shown<MatchmakingPopup>() is not null))
            return;
        else if (message.promoteMessage || message.demoteMessage)
            await OnRoleChanged(message, myId);
        else if (message.Content is not null && !changesMembers && !(message.isPartyMessage && Data.HasSeenPartyMessage(message.id)))
            SetClanBadge(true);
    }

    static async Task OnRoleChanged(ChatMessageDto message, string? myId)
    {
        if (!IsClanRoleChangeForLocalPlayer(message, myId))
            return;
        await ShowNotif(LocalizationManager.Get(message.promoteMessage ? "notif.ve_been_promoted_co_leader" : "notif.ve_been_demoted_from_co"), UnlessBanned(OpenClanChat));
        SetClanBadge(true);
    }

    static void OnClanMessageElsewhere(ChatMessageDto message, string? myId)
    {
        // Away from home a kick drops the clan's data without a banner. A change of role lights
        // the badge only for the player it concerns, other lines only if somebody else wrote them.
        if (message.kickedMessage && message.SenderId == myId)
            Data.RemoveGroupDataAfterKick();
        else if (message.promoteMessage || message.demoteMessage ? IsClanRoleChangeForLocalPlayer(message, myId) : message.SenderId != myId)
            SetClanBadge(true);
    }

    static void OnDirectMessageElsewhere(string senderId, string? messageId)
    {
        Data.SetHomeNotif(HomeNotificationType.Friend, true);
        Data.SetNewMessageFromFriend(senderId, messageId);
    }
}
