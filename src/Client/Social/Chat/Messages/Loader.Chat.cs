using Nakama;

namespace Brelta.Client;

// Turns the messages of a channel into those of a chat, and back.
public sealed partial class Loader
{
    public string ConvertToMessage(ChatMessageDto message) => Wire.Write(message);

    /// <summary>Null for what no chat shows.</summary>
    public ChatMessageDto? LoadChat(IApiChannelMessage? sent)
    {
        if (sent is null || ((ChannelMessageCode)sent.Code is var code && (code == ChannelMessageCode.Banned || !Enum.IsDefined(code))))
            return null;
        var message = ChatPayload.DeserializeChatPayload(sent.Content);
        ApplyChannelMessageMetadata(message, sent);
        // What a moderator has removed comes without content, and would stay as an empty bubble.
        if (code is ChannelMessageCode.Removed)
        {
            message.deletedMessage = true;
            message.IsGroupMessage = message.IsGroupMessage || !string.IsNullOrEmpty(sent.GroupId);
        }
        message.IsChange = code is ChannelMessageCode.Updated;
        message.joinedMessage |= code is ChannelMessageCode.Joined or ChannelMessageCode.Added;
        message.leftMessage |= code is ChannelMessageCode.Left;
        message.kickedMessage |= code is ChannelMessageCode.Kicked;
        message.promoteMessage |= code is ChannelMessageCode.Promoted;
        message.demoteMessage |= code is ChannelMessageCode.Demoted;
        // Else a friend outside the clan could write into its chat.
        if (!string.IsNullOrEmpty(sent.UserIdOne) && !string.IsNullOrEmpty(sent.UserIdTwo))
            message.DropClanFlags();
        message.IsGroupMessage |= message.HasClanFlag;
        if (message.donation is { channelMessageId: null or "" } donation && !string.IsNullOrEmpty(message.id))
            donation.channelMessageId = message.id;
        return message;
    }

    static void ApplyChannelMessageMetadata(ChatMessageDto message, IApiChannelMessage sent)
    {
        message.id = sent.MessageId;
        message.userId1 = sent.UserIdOne;
        message.userId2 = sent.UserIdTwo;
        message.SenderUsername = sent.Username;
        message.Timestamp = (TryParseCreateTimeToUtc(sent.CreateTime) ?? Host.Current.Clock.Now).UtcDateTime;
        if (string.IsNullOrEmpty(sent.SenderId))
            return;
        // A player can write any sender into the content. Only the server, whose id is all zeros, may speak for somebody else.
        var isByPlayer = (ChannelMessageCode)sent.Code is ChannelMessageCode.Chat or ChannelMessageCode.Updated && sent.SenderId != $"{Guid.Empty}";
        if (isByPlayer || string.IsNullOrEmpty(message.SenderId))
            message.SenderId = sent.SenderId;
    }

    /// <summary>Whether a chat shows it. Of what the server says by itself, that is only who was removed from the clan.</summary>
    public static bool IsInHistory(IApiChannelMessage sent) => (ChannelMessageCode)sent.Code is ChannelMessageCode.Chat or ChannelMessageCode.Updated or ChannelMessageCode.Kicked;

    /// <summary>What was written and not deleted, and who was removed from the clan, in the order given.</summary>
    public async Task<List<ChatMessageDto>> LoadChatHistory(IEnumerable<IApiChannelMessage> page)
    {
        List<ChatMessageDto> history = [.. page.Where(IsInHistory).Select(LoadChat).OfType<ChatMessageDto>().Where(message => !message.deletedMessage)];
        await EnsureSenderNames(history);
        return history;
    }

    /// <summary>Asks for all at once: whoever was removed from the clan stands there without a name, and they may be many.</summary>
    static async Task EnsureSenderNames(List<ChatMessageDto> messages)
    {
        var nameless = messages.Where(message => string.IsNullOrWhiteSpace(message.SenderName) && !string.IsNullOrWhiteSpace(message.SenderUsername))
            .ToLookup(message => message.SenderUsername!.Trim());
        foreach (var user in await ServiceLocator.Get<ServerHandler>().GetUsersByUsername(nameless.Select(sent => sent.Key)))
        {
            foreach (var message in nameless[user.Username])
                message.SenderName = user.DisplayName?.Trim();
        }
    }

    public static async Task EnsureChatSenderNameAsync(ChatMessageDto? message)
    {
        if (message is not null && string.IsNullOrWhiteSpace(message.SenderName))
            message.SenderName = await ResolveDisplayNameFromUsernameAsync(message.SenderUsername) ?? message.SenderName;
    }

    public static async Task<string> ResolveOutgoingChatSenderNameAsync(PlayerInfo? player) =>
        string.IsNullOrWhiteSpace(player?.playerName) ? await ResolveDisplayNameFromUsernameAsync(player?.username) ?? "" : player.playerName.Trim();

    static async Task<string?> ResolveDisplayNameFromUsernameAsync(string? username)
    {
        if (string.IsNullOrWhiteSpace(username))
            return null;
        var server = ServiceLocator.Get<ServerHandler>();
        return (await server.GetUserByUsername(username.Trim())).Data?.DisplayName?.Trim() is { Length: > 0 } name ? name : null;
    }
}
