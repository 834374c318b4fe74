/*
 * Keeps the messages of all channels in one table and serves them in pages. Store and StoreContent
 * write the rows, and every read goes through Select, which turns rows back into messages. History
 * pages by message number rather than by offset, and hands out cursors that carry the channel, the
 * direction and the number to continue from. Messages that were taken back stay in these pages,
 * while Newest and WrittenBy leave them out.
 */
namespace Brelta.Server;

// What has been said.
public sealed partial class Channels
{
    /// <summary>A place in the history. It names a message, so a page stays the same when newer ones arrive.</summary>
    sealed record Place(string Channel, bool Forward, long Number, bool LeadsBack = false);

    /// <summary>
    /// Store inserts and Select reads by position, so a change in the column order has to be made
    /// in both. AUTOINCREMENT never reuses a number, even after a row is deleted, so a cursor can't
    /// come to mean another message.
    /// </summary>
    public override Schema Tables => new("channels", """
        CREATE TABLE channel_messages (
            number INTEGER PRIMARY KEY AUTOINCREMENT, id TEXT NOT NULL UNIQUE, channel TEXT NOT NULL, code INTEGER NOT NULL,
            sender_id TEXT NOT NULL, username TEXT NOT NULL, content TEXT NOT NULL, created INTEGER NOT NULL, updated INTEGER NOT NULL,
            is_servers INTEGER NOT NULL, is_deleted INTEGER NOT NULL);
        CREATE INDEX channel_messages_channel ON channel_messages (channel, number);
        """);

    public ChannelMessage? Find(string? messageId) => Select($"SELECT * FROM channel_messages WHERE id = {messageId}").FirstOrDefault();

    /// <summary>The newest that its writer has not taken back.</summary>
    public ChannelMessage? Newest(ChatChannel channel) =>
        Select($"SELECT * FROM channel_messages WHERE channel = {channel.Id} AND NOT is_deleted ORDER BY number DESC LIMIT 1").FirstOrDefault();

    /// <summary>What somebody has written after a message and not taken back, oldest first.</summary>
    public List<ChannelMessage> WrittenBy(string senderId, ChatChannel channel, long after, int limit = int.MaxValue) => Select(
        $"SELECT * FROM channel_messages WHERE channel = {channel.Id} AND number > {after} AND sender_id = {senderId} AND NOT is_deleted ORDER BY number LIMIT {limit}");

    /// <summary>Ends a channel with all that was said in it. Nobody is told.</summary>
    public void Erase(ChatChannel channel)
    {
        Db.Run($"DELETE FROM channel_messages WHERE channel = {channel.Id}");
        // The rows are gone by now; this also removes the seats of those still in the channel.
        Unseat(seat => seat.Channel == channel);
    }

    [Route("GET /v2/channel/{id}")]
    object History(Request request)
    {
        var channel = ChatChannel.Parse(request.Part("id"));
        if (!Admits(channel, request.UserId))
            throw ApiError.Invalid(channel.IsDirect ? "Channel not found." : "Group not found.");

        var limit = request.Limit();
        var forward = request.QueryFlag("forward", otherwise: true);
        // No cursor means starting at the oldest message, or at the newest when reading backwards.
        // A cursor is refused with another channel or direction than it was written for.
        var from = request.Query("cursor") is not { } cursor ? null
            : Cursor.Read<Place>(cursor) is { } place && place.Channel == channel.Id && place.Forward == forward ? place
            : throw ApiError.Invalid("Cursor is invalid or expired.");
        var leadsBack = from is { LeadsBack: true };
        // Leading back turns the direction round, so rows ascend if exactly one of the two flags
        // is set. One row more than the limit is read to learn whether others follow: with limit 2
        // and messages 5, 7 and 9, the page is 5 and 7, and 9 proves that there is more.
        var found = forward != leadsBack
            ? Select($"SELECT * FROM channel_messages WHERE channel = {channel.Id} AND number > {from?.Number ?? 0} ORDER BY number LIMIT {limit + 1}")
            : Select($"SELECT * FROM channel_messages WHERE channel = {channel.Id} AND number < {from?.Number ?? long.MaxValue} ORDER BY number DESC LIMIT {limit + 1}");
        // The extra row is cut off first, as it is the farthest from the cursor. Only then is a
        // page that leads back reversed, into the order of the other pages: before 9, the rows 7
        // and 5 become 5 and 7.
        List<ChannelMessage> page = [.. leadsBack ? found.Take(limit).Reverse() : found.Take(limit)];
        // Without messages there is no number for a cursor, and the indexing and Max below would
        // throw.
        if (page.Count == 0)
            return "{}";

        // Whoever came back has a page ahead, so there the extra row tells about the way back
        // instead.
        var (goesOn, goesBack) = leadsBack ? (true, found.Count > limit) : (found.Count > limit, from is not null);
        // The cacheable cursor leads forward from the highest number, whichever way the page was
        // read, so it picks up what arrives later.
        return new
        {
            messages = page.Select(message => message.Form(message.Code)),
            next_cursor = goesOn ? Cursor.Write(new Place(channel.Id, forward, page[^1].Number)) : null,
            prev_cursor = goesBack ? Cursor.Write(new Place(channel.Id, forward, page[0].Number, LeadsBack: true)) : null,
            cacheable_cursor = Cursor.Write(new Place(channel.Id, Forward: true, page.Max(message => message.Number))),
        };
    }

    /// <summary>
    /// NULL lets the database assign the number, which goes into the returned copy. The message
    /// passed in keeps its 0, and Ack would report it as not persistent.
    /// </summary>
    ChannelMessage Store(ChannelMessage message) => message with
    {
        Number = Db.One<long>($"""
            INSERT INTO channel_messages VALUES (
                NULL, {message.Id}, {message.Channel.Id}, {message.Code}, {message.SenderId}, {message.Username}, {ServerJson.AsStored(message.Content)},
                {message.Created.ToUnixTimeMilliseconds()}, {message.Updated.ToUnixTimeMilliseconds()}, {message.IsServers}, {message.Read().IsDeleted})
            RETURNING number
            """),
    };

    /// <summary>
    /// Number and creation time stay, so an edited message keeps its place in the history. The
    /// deleted mark is worked out again from the new content, as the queries rely on the column.
    /// </summary>
    void StoreContent(ChannelMessage message) => Db.Run($"""
        UPDATE channel_messages
        SET content = {ServerJson.AsStored(message.Content)}, updated = {message.Updated.ToUnixTimeMilliseconds()}, is_deleted = {message.Read().IsDeleted}
        WHERE id = {message.Id}
        """);

    /// <summary>
    /// Needs all columns in table order, hence SELECT * in the queries. The last one, is_deleted,
    /// serves only for filtering and isn't read.
    /// </summary>
    List<ChannelMessage> Select(FormattableString query) => Db.List(query, row => new ChannelMessage(
        row.Long(0), row.Text(1), ChatChannel.Parse(row.Text(2)), row.Int(3), row.Text(4), row.Text(5), row.Text(6),
        DateTimeOffset.FromUnixTimeMilliseconds(row.Long(7)), DateTimeOffset.FromUnixTimeMilliseconds(row.Long(8)), row.Get<bool>(9)));
}
