/*
 * Joins the clan's chat channel if no id for it is held, then fills in the sender, serializes the
 * message and sends it. A party invitation goes further once it is sent: its new message id is
 * handed to PartyDataHandler and saved through AllData.
 */
namespace Brelta.Client;

// Writing into the clan's chat.
public sealed partial class ClanService
{
    /// <summary>The server takes messages only for a channel that this socket has joined.</summary>
    public async Task<bool> EnsureGroupChatChannelReady()
    {
        // A held id skips the join; ResetChannelState clears it when the socket is lost.
        if (string.IsNullOrEmpty(joinedGroupChannelId) && GetCurrentGroup is { } clan && await serverHandler.JoinGroupChat(clan.Id) is { Success: true } joined)
            joinedGroupChannelId = joined.Data;
        return !string.IsNullOrEmpty(joinedGroupChannelId);
    }

    /// <summary>Gives the id of the new message.</summary>
    public async Task<ServerResult<string>> SendGroupChatMessage(ChatMessageDto message)
    {
        if (!await EnsureGroupChatChannelReady() || (joinedGroupChannelId, GetCurrentGroup) is not ({ } channelId, { } clan))
        {
            Log.Warning("Clan", "Could not join group chat to send message.");
            return new(false, "", "group_channel_unavailable");
        }

        message.SenderId = MyId ?? message.SenderId;
        message.SenderName = await Loader.ResolveOutgoingChatSenderNameAsync(allData.thisPlayer);
        // The sender must be filled in before this line to be part of the text. The GroupId set
        // below it reaches only the object that is later saved with an invitation.
        var json = Wire.Write(message);
        message.GroupId = clan.Id;
        var sent = await serverHandler.SendMessage(json, channelId);
        if (sent is not { Success: true, Data: { } messageId } || message is not { isPartyMessage: true, Content: { } partyId })
            return sent;

        var mode = PartyGameMode.Read(message.partyGameMode);
        ServiceLocator.Get<PartyDataHandler>().SetData(partyId, messageId, clan.Id, channelId, mode);
        // The message is already in the chat by now, so a failed save is only logged and the
        // caller still gets the successful result.
        if (await allData.SaveGroupPartyInvitationAsync(partyId, mode, channelId, messageId, clan.Id, message) is { Success: false } failed)
            Log.Warning("Clan", $"save_party_invitation failed: {failed.Error}");
        return sent;
    }
}
