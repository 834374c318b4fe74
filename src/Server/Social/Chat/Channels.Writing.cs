namespace Brelta.Server;

// Messages come from players, checked, and from the server's features, unchecked.
public sealed partial class Channels
{
    static readonly string[] giftKeys = ["friendGiftPackage", "giftState", "rewardsPending", "rewards", "purchaserUserId", "recipientUserId"];

    /// <summary>The server writes. Everybody in the channel gets it, and it stays in the history.</summary>
    /// <param name="senderId">Whom it is from or about; null for the server itself.</param>
    public ChannelMessage Post(ChatChannel channel, string? senderId, object? content = null, int code = ChannelMessage.Chat)
    {
        var username = Accounts.Find(senderId)?.Player.username ?? "";
        var message = new ChannelMessage(0, NewId(), channel, code, senderId ?? $"{Guid.Empty}", username, ServerJson.Write(content ?? "{}"), Now, Now, IsServers: true);
        return Deliver(Store(message), code);
    }

    /// <summary>Changes a message in its place, for those in the channel and in the history.</summary>
    public ChannelMessage Rewrite(ChannelMessage message, object content)
    {
        message = message with { Content = ServerJson.Write(content), Updated = Now };
        StoreContent(message);
        return Deliver(message, ChannelMessage.Update);
    }

    [Message("channel_message_send", "channel_id", "content")]
    object Send(Request request)
    {
        var seat = WritersSeat(request, "sending");
        var content = Checked(request, seat.Channel, replaced: null);
        var message = new ChannelMessage(0, NewId(), seat.Channel, ChannelMessage.Chat, request.UserId, request.Socket.Username, content, Now, Now, IsServers: false);
        return Ack(Deliver(seat.Persists ? Store(message) : message, ChannelMessage.Chat), ChannelMessage.Chat);
    }

    [Message("channel_message_update", "channel_id", "message_id", "content")]
    object Update(Request request)
    {
        var message = OwnMessage(request, WritersSeat(request, "updating"), "update");
        return Ack(Rewrite(message, Checked(request, message.Channel, message)), ChannelMessage.Update);
    }

    [Message("channel_message_remove", "channel_id", "message_id")]
    object Remove(Request request)
    {
        var message = OwnMessage(request, WritersSeat(request, "removing"), "remove");
        Db.Run($"DELETE FROM channel_messages WHERE id = {message.Id}");
        return Ack(Deliver(message with { Content = "{}", Updated = Now }, ChannelMessage.Removal), ChannelMessage.Removal);
    }

    Seat WritersSeat(Request request, string doing) => SeatOf(ChannelOf(request), request.Socket) is { } seat && Admits(seat.Channel, request.UserId)
        ? seat
        : throw ApiError.Invalid($"Must join channel before {doing} messages");

    ChannelMessage OwnMessage(Request request, Seat seat, string verb) =>
        Find(request.TextOrNull("message_id")) is { IsServers: false } message && message.Channel == seat.Channel && message.SenderId == request.UserId
            ? message
            : throw ApiError.Invalid($"Could not find message to {verb} in channel history");

    /// <summary>Gives what is to be stored. Taking a message back is open also to those who may not write.</summary>
    string Checked(Request request, ChatChannel channel, ChannelMessage? replaced)
    {
        var content = ChatContent.Parse(request.TextOrNull("content") ?? "");
        var writer = request.Account;
        var takesBack = replaced is not null && content.IsDeleted;
        var fault = content switch
        {
            _ when content.TextOf("SenderId") is { Length: > 0 } sender && sender != writer.Id => "FOREIGN_SENDER",
            _ when content.Sets(giftKeys) => "FORBIDDEN_CONTENT",
            _ when takesBack => null,
            _ when writer.IsBanned => "PLAYER_BANNED",
            _ when !Get<GameConfiguration>().Switches.chat_available => "CHAT_DISABLED",
            { Text.Length: > TextRules.MaxMessageLength } => "MESSAGE_TOO_LONG",
            { IsSticker: true } when !OwnsPackOf(writer, content.Text) => "STICKER_NOT_OWNED",
            _ => null,
        };
        if (fault is not null)
            throw ApiError.Invalid(fault);
        Raise(new ChannelWriting(channel, writer, content, replaced));
        // The games show the name that stands in the message, so it has to be the writer's own.
        return ServerJson.Write((content.IsDeleted ? content.Emptied() : content).With("SenderName", writer.Player.playerName));
    }

    static bool OwnsPackOf(Account writer, string sticker) =>
        int.TryParse(ChatContent.Parse(sticker).TextOf("Item1"), out var pack) && writer.Inventory.image_sticker_packs.Contains(pack);

    ChannelMessage Deliver(ChannelMessage message, int code)
    {
        Tell(message.Channel, "channel_message", message.Form(code));
        return message;
    }

    static object Ack(ChannelMessage message, int code) => new { channel_message_ack = message.Ack(code) };
}
