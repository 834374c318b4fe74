/*
 * Sends party invitations and the answers to them as notifications through Notify, saves and
 * dismisses the invitations that the server keeps, and puts parties into its queue or takes them
 * out. Failures come back as results with Success false. The notifications go through Act, whose
 * data is text only; saving and dismissing share AskAboutInvitations, which hands back the typed
 * reply.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

// Invitations to a party, and the server's note of those that queue. The party itself lives on the socket.
public partial class ServerHandler
{
    /// <summary>
    /// Sending and declining are both reported to analytics under this one name, so the two counts
    /// belong together.
    /// </summary>
    const string PartyInviteRequest = "partyInvite";

    public Task<ServerResult<string>> SendPartyInviteNotification(string? senderId, string receieverId, string partyId, GameMode gameMode) =>
        Act(FailedTo + "SendPartyInviteNotification :", async () =>
        {
            Log.Info(nameof(ServerHandler), $"party id is:::{partyId}");
            var reply = await Notify("send_party_invitation_notification", senderId, receieverId, "Party Invitation", new { message = partyId, game_mode = $"{gameMode}" });
            // No reply at all fails, and so does an object whose success is there but isn't true,
            // such as {"success":false}. A reply without that key, or one that can't be parsed,
            // passes as sent. The throw makes Act return a failure with this message, and skips
            // the analytics line.
            if (reply is null || (Wire.TryParse(reply) is { } answer && answer["success"] is not null && !SaysSuccess(answer)))
                throw new InvalidOperationException($"The invitation was not sent. {reply}");
            AnalyticsManager.Instance?.LogSendRequest(PartyInviteRequest);
        });

    /// <summary>
    /// Unlike its neighbours, it gives the empty text on failure as well, so only Success tells the
    /// outcomes apart.
    /// </summary>
    public Task<ServerResult<string>> DeclineGameInviteNotification(string? senderId, string receieverId) => Act(FailedTo + "Check DeclineGameInviteNotification :", async () =>
    {
        await Notify("decline_game_invitation_notification", senderId, receieverId, "Decline Game Invitation", new { message = "" });
        AnalyticsManager.Instance?.LogRejectRequest(PartyInviteRequest);
    }, _ => "");

    /// <summary>Tells somebody who was invited that the party has begun without them.</summary>
    public Task<ServerResult<string>> PartyGameStarted(string? senderId, string receieverId) =>
        Act("", () => Notify("accept_game_invitation_notification", senderId, receieverId, "Accept Game Invitation", new { message = "" }));

    /// <summary>
    /// The reply is only logged. A refusal written in it still counts as success here.
    /// </summary>
    public Task<ServerResult<string>> SendPartyJoinRejectedNotification(string? senderId, string receiverId) => Act("Failed to SendPartyJoinRejectedNotification: ", async () =>
    {
        var reply = await Notify("send_party_join_rejected_notification", senderId, receiverId, "Party Join Rejected", new { message = "matchmaking_started" });
        Log.Info(nameof(ServerHandler), $"send_party_join_rejected_notification:        {reply}");
    });

    /// <summary>Tells the server where the party's advert stands in the clan's chat, so that it can close it later.</summary>
    public async Task<ServerResult<SavePartyInvitationResponse>> SavePartyInvitationAsync(
        string? partyId, GameMode gameMode, string? channelId, string? messageId, string? groupId, ChatMessageDto? groupInviteContent)
    {
        // Missing arguments are answered with a fixed code before anything is sent. The party is
        // checked first, so a call that lacks everything reports party_id_required. A missing
        // groupId is no obstacle and goes out as empty text.
        if (string.IsNullOrEmpty(partyId))
            return new(false, null, "party_id_required");
        if (string.IsNullOrEmpty(channelId) || string.IsNullOrEmpty(messageId) || groupInviteContent is null)
            return new(false, null, "group_invite_required");
        var advert = new { channel_id = channelId, message_id = messageId, group_id = groupId ?? "", content = BuildPartyInviteGroupContent(groupInviteContent) };
        return await AskAboutInvitations<SavePartyInvitationResponse>(nameof(SavePartyInvitationAsync), "save_party_invitation",
            new { party_id = partyId, game_mode = $"{gameMode}", group_invite = advert }, reply => reply.success);
    }

    /// <param name="partyId">Null for every invitation that the player left open.</param>
    public Task<ServerResult<DismissPartyInvitationsResponse>> DismissPartyInvitationsAsync(string? partyId = null) =>
        AskAboutInvitations<DismissPartyInvitationsResponse>(nameof(DismissPartyInvitationsAsync), "dismiss_party_invitations",
            Present(("party_id", partyId)), reply => reply.success);

    /// <summary>
    /// There are three outcomes. A reply that satisfies succeeded comes back alone; one that
    /// doesn't is kept as data beside an error made from the id, such as
    /// save_party_invitation_failed; an exception leaves no data, only its message.
    /// </summary>
    Task<ServerResult<T>> AskAboutInvitations<T>(string member, string id, object payload, Func<T, bool> succeeded) where T : class =>
        Guard<ServerResult<T>>($"{FailedTo}{member} :", async () =>
        {
            var reply = await Ask<T>(id, payload);
            return succeeded(reply) ? new(true, reply) : new(false, reply, $"{id}_failed");
        }, error => new(false, null, error.Message));

    /// <summary>
    /// The keys are written out by hand, so a field added to ChatMessageDto reaches the server only
    /// once it is added here too. The game mode is sent as the text of what PartyGameMode.Read
    /// makes of it, not as it stands in the message.
    /// </summary>
    public static JsonObject BuildPartyInviteGroupContent(ChatMessageDto message) => new()
    {
        ["Content"] = message.Content ?? "",
        ["isPartyMessage"] = message.isPartyMessage,
        ["partyCount"] = message.partyCount,
        ["partyGameMode"] = $"{PartyGameMode.Read(message.partyGameMode)}",
        ["IsGroupMessage"] = message.IsGroupMessage,
        ["stickerMassage"] = message.stickerMassage,
        ["joinedMessage"] = message.joinedMessage,
        ["leftMessage"] = message.leftMessage,
    };

    /// <summary>
    /// Present leaves out members and mode when they are missing or empty, so the payload may hold
    /// the party id alone.
    /// </summary>
    public Task<ServerResult<string>> AddToPartyStorage(string partyId, IEnumerable<string>? memberIds = null, string? gameMode = null) =>
        Act(FailedTo + "AddToPartyStorage :", () => Send("party_add_to_queue", Present(("party_id", partyId), ("member_ids", ArrayOf(memberIds)), ("game_mode", gameMode))));

    public async Task<ServerResult<string>> RemoveFromPartyStorage(string partyId)
    {
        try
        {
            await Send("party_remove_from_queue", new { party_id = partyId });
            // The same shape as Act gives: empty text on success, the reason on failure.
            return new(true, "");
        }
        catch (Exception error)
        {
            // This is tidying up after a party that is gone anyway: no warning.
            return new(false, error.Message);
        }
    }

    [Spare]
    public Task<ServerResult<bool>> isPartyInQueue(string partyId) =>
        Attempt(FailedTo + "Check PartyQueue :", async () => (await Ask<InQueueResponse>("is_party_in_queue", new { party_id = partyId })).in_queue);
}
