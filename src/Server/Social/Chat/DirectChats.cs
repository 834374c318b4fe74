namespace Brelta.Server;

/// <summary>The chat of two friends. Its last message and what is unread are worked out from the channel, never from what a game says.</summary>
sealed class DirectChats : Feature
{
    const int NewMessage = 114;

    /// <summary>How many messages are announced in one go. A thousand would fill the friend's socket faster than it can be read, and so cut it off.</summary>
    const int MaxAnnounced = 20;

    static readonly string[] clanKeys =
    [
        "IsGroupMessage", "GroupId", "joinedMessage", "requestDenied", "leftMessage", "kickedMessage", "clanRoleNoticeMessage", "isPartyMessage",
        "promoteMessage", "demoteMessage", "isDonationMessage", "donation", "donationRequestId",
    ];

    /// <summary>How far a player's chats with friends were read and announced: numbers of messages, by the friend's id.</summary>
    [StoredAs("chat_marks")]
    sealed class Marks
    {
        /// <summary>The newest that the player has read.</summary>
        public Dictionary<string, long> seen = [];

        /// <summary>The newest from the player of which the friend was told by a notice.</summary>
        public Dictionary<string, long> announced = [];
    }

    Channels Channels => Get<Channels>();

    [On]
    void Admit(ChannelEntering entering) =>
        entering.IsAllowed |= entering.Channel.PartnerOf(entering.UserId) is { } partner && Get<Friendships>().AreFriends(entering.UserId, partner);

    [On]
    static void Check(ChannelWriting writing)
    {
        if (writing.Channel.IsDirect && writing.Content.Sets(clanKeys))
            throw ApiError.Invalid("FORBIDDEN_CONTENT");
    }

    [On]
    void Part(FriendshipEnded ended)
    {
        var channel = ChatChannel.Between(ended.ById, ended.OtherId);
        Channels.Evict(channel, ended.ById);
        Channels.Evict(channel, ended.OtherId);
    }

    /// <summary>Tells the friend, who need not be in the channel, of what the caller has really written or taken back.</summary>
    [Call("save_channel_message")]
    void Announce(Request request)
    {
        var friendId = FriendOf(request);
        var channel = ChatChannel.Between(request.UserId, friendId);
        if (request.Flag("deletedMessage"))
        {
            Tell(Channels.Find(request.Text("messageId")) is { } gone && gone.Channel == channel && gone.SenderId == request.UserId && gone.Read().IsDeleted
                ? gone
                : throw new Refusal("MESSAGE_NOT_FOUND"));
            return;
        }

        var announced = request.Account.Own<Marks>().announced;
        foreach (var message in Channels.WrittenBy(request.UserId, channel, announced.GetValueOrDefault(friendId), MaxAnnounced))
        {
            announced[friendId] = message.Number;
            if (!message.IsServers)
                Tell(message);
        }

        void Tell(ChannelMessage message) => Notices.Send(friendId, NewMessage, "New message", senderId: request.UserId, content: new
        {
            deleted = message.Read().IsDeleted,
            message_id = message.Id,
            message = LineOf(message),
            sender_id = request.UserId,
            sender_username = message.Username,
        });
    }

    [Call("mark_friend_message_seen")]
    void MarkSeen(Request request)
    {
        var friendId = FriendOf(request);
        if (Channels.Newest(ChatChannel.Between(request.UserId, friendId)) is { } newest)
            request.Account.Own<Marks>().seen[friendId] = newest.Number;
    }

    [Call("get_friends_last_messages")]
    object LastOfAll(Request request) => new
    {
        success = true,
        messages = Get<Friendships>().FriendsOf(request.UserId).Select(id => (id, last: Last(request.Account, id))).Where(chat => chat.last is not null).ToDictionary(),
    };

    [Call("get_friend_last_message")]
    object LastOfOne(Request request) => new { success = true, message = Last(request.Account, FriendOf(request)) };

    object? Last(Account reader, string friendId)
    {
        var channel = ChatChannel.Between(reader.Id, friendId);
        if (Channels.Newest(channel) is not { } newest)
            return null;
        var hasNewMessage = Channels.WrittenBy(friendId, channel, reader.Own<Marks>().seen.GetValueOrDefault(friendId), limit: 1).Count > 0;
        return new { lastMessage = LineOf(newest), timestamp = newest.Created.ToUnixTimeSeconds(), seen = !hasNewMessage, hasNewMessage, senderId = newest.SenderId };
    }

    static string? LineOf(ChannelMessage message) => message.Read() is var content && content.IsGift ? content.TextOf("message") : content.Text;

    string FriendOf(Request request) => request.Text("friendId") is var id && Get<Friendships>().AreFriends(request.UserId, id) ? id : throw new Refusal("NOT_FRIENDS");
}
