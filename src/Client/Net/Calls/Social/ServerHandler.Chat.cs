using System.Text.Json;
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Client;

// The channels of friends and clans, and the server's note of each friendship's last message.
public partial class ServerHandler
{
    const string LastMessageRpc = "get_friend_last_message";
    const int PreviewPage = 50;

    /// <summary>As many messages as the server gives at once.</summary>
    const int LargestPage = 100;

    const int RequestsForHistory = 4;

    /// <summary>Gives the id of the channel.</summary>
    public Task<ServerResult<string>> JoinDirectChat(string friendId) => Attempt(FailedTo + "join DirectChat :",
        () => IsConnected ? JoinChat(friendId, ChannelType.DirectMessage) : throw new InvalidOperationException("socket not connected"), failure: "");

    /// <inheritdoc cref="JoinDirectChat"/>
    public Task<ServerResult<string>> JoinGroupChat(string groupID) => Attempt(FailedTo + "join GroupChat :", () => JoinChat(groupID, ChannelType.Group));

    async Task<string?> JoinChat(string target, ChannelType type) => (await Line.JoinChatAsync(target, type, persistence: true, hidden: false)).Id;

    /// <summary>Gives the id of the new message.</summary>
    public Task<ServerResult<string>> SendMessage(string content, string channelID) => Attempt(FailedTo + "send message :", async () =>
    {
        var line = Line;
        var written = WithoutName(content);
        string? echo = null;
        line.ReceivedChannelMessage += Hear;
        try
        {
            return (await line.WriteChatMessageAsync(channelID, content)).MessageId;
        }
        catch (Exception) when (echo is not null)
        {
            // The channel has brought the message back. Only the answer was lost.
            return echo;
        }
        finally
        {
            line.ReceivedChannelMessage -= Hear;
        }

        void Hear(IApiChannelMessage message)
        {
            if (message.ChannelId == channelID && message.SenderId == GetMyId && JsonNode.DeepEquals(WithoutName(message.Content), written))
                echo = message.MessageId;
        }
    }, failure: "");

    /// <summary>What was written but for the sender's name, which the server writes anew.</summary>
    static JsonObject? WithoutName(string content)
    {
        var message = Wire.TryParse(content);
        message?.Remove(nameof(ChatMessageDto.SenderName));
        return message;
    }

    public Task<ServerResult<bool>> UpdateChatMessage(string content, string channelID, string messageId) => Attempt(FailedTo + "update chat message :", async () =>
    {
        await Line.UpdateChatMessageAsync(channelID, messageId, content);
        return true;
    });

    public Task<ServerResult<bool>> SaveChannelMessage(string friendId, string? message, bool updatedMessage = false, string? messageId = null, bool deletedMessage = false)
    {
        var payload = new JsonObject { ["friendId"] = friendId, ["message"] = message, ["updatedMessage"] = updatedMessage };
        if (!string.IsNullOrEmpty(messageId))
            payload["messageId"] = messageId;
        if (deletedMessage)
            payload["deletedMessage"] = true;
        return AskForFlag("save_channel_message", payload, FailedTo + "save channel message: ");
    }

    public Task<ServerResult<bool>> MarkFriendMessageSeen(string friendId) => AskForFlag(NakamaConnection.SeenRpc, new { friendId }, "MarkFriendMessageSeen failed: ");

    Task<ServerResult<bool>> AskForFlag(string id, object payload, string warning) => Guard(warning, async () =>
    {
        var success = (await Ask<JsonObject>(id, payload))["success"]?.GetValue<bool>() ?? false;
        return new ServerResult<bool>(success, success);
    }, _ => new(false, false));

    public Task<ServerResult<FriendsMessagesResponse>> GetFriendsLastMessages() => Attempt(FailedTo + "get friends last messages: ",
        async () => await Ask<FriendsMessagesResponse>("get_friends_last_messages") is { success: true } reply ? reply : null);

    public Task<ServerResult<FriendLastMessageResponse>> GetFriendLastMessage(string? friendId) => Guard("GetFriendLastMessage failed: ", async () =>
    {
        var reply = string.IsNullOrEmpty(friendId) ? null : await Ask<FriendLastMessageResponse>(LastMessageRpc, new { friendId });
        return new ServerResult<FriendLastMessageResponse>(reply is { success: true }, reply);
    }, _ => new(false, null));

    /// <summary>The channel's newest message, if it has any.</summary>
    public Task<ServerResult<List<IApiChannelMessage>>> GetLastMessage(string channel) => GetLastMessages(channel, limit: 1);

    /// <summary>The channel's newest messages, newest first.</summary>
    public Task<ServerResult<List<IApiChannelMessage>>> GetLastMessages(string channel, int limit = LargestPage) =>
        Attempt<List<IApiChannelMessage>>(FailedTo + "GetLastCursor :", async () => [.. (await NewestFirst(channel, limit)).Messages]);

    /// <summary>The line that stands for the newest message that is still there; empty without one.</summary>
    public Task<ServerResult<string>> GetLastNonDeletedChannelMessagePreview(string channelId) => Attempt("GetLastNonDeletedChannelMessagePreview failed: ", async () =>
    {
        var written = (await NewestFirst(channelId, PreviewPage)).Messages.Where(IsWritten).Select(TryReadChat);
        return BuildDirectMessagePreviewLine(written.FirstOrDefault(message => message is { deletedMessage: false }));
    }, failure: "");

    static ChatMessageDto? TryReadChat(IApiChannelMessage message)
    {
        try
        {
            return Wire.Read<ChatMessageDto>(message.Content);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static string BuildDirectMessagePreviewLine(ChatMessageDto? message) => FriendDirectMessagePreview.GetPreview(message);

    /// <summary>
    /// Goes back until it has enough messages that the chat shows, or has asked often enough: hundreds of joins and leaves may lie
    /// in between, and those it passes in large steps. The first page comes oldest first, later ones newest first.
    /// </summary>
    /// <param name="savedCursor">Empty for the first page; null, after the last, gives nothing.</param>
    public Task<ServerResult<ChatHistoryResult>> GetChatHistory(string channel, string? savedCursor) => Attempt<ChatHistoryResult>(FailedTo + "get chat messages :", async () =>
    {
        if (savedCursor is not { } cursor)
            return null;
        List<IApiChannelMessage> messages = [];
        var limit = staticData.ChatMessageCountLimit;
        var requests = 0;
        do
        {
            var answer = await NewestFirst(channel, limit, cursor);
            List<IApiChannelMessage> page = [.. answer.Messages];
            messages.AddRange(page);
            cursor = answer.NextCursor ?? "";
            limit = page.Count(Loader.IsInHistory) < page.Count / 2.0 ? LargestPage : staticData.ChatMessageCountLimit;
        }
        while (cursor != "" && ++requests < RequestsForHistory && messages.Count(Loader.IsInHistory) < staticData.ChatMessageCountLimit);

        if (savedCursor == "")
            messages.Reverse();
        return new(cursor == "" ? null : cursor, messages);
    });

    Task<IApiChannelMessageList> NewestFirst(string channel, int limit, string? cursor = null) => Api.ListChannelMessagesAsync(Login, channel, limit, forward: false, cursor);

    static bool IsWritten(IApiChannelMessage message) => message.Code == (int)ChannelMessageCode.Chat;
}
