namespace Brelta.Server;

/// <summary>Tells players what happened: at once when they are there, and in their inbox where it is worth keeping.</summary>
public sealed class Notices : Feature
{
    public sealed record Kept(long Number, string Id, int Code, string Subject, string Content, string? SenderId, long Time);

    /// <summary>The game remembers a hundred entries of the inbox as seen, and the news are among them.</summary>
    public const int MaxKept = 90;

    static readonly TimeSpan ReceiptLife = TimeSpan.FromDays(30);

    public override Schema Tables => new("notices", """
        CREATE TABLE notices (
            number INTEGER PRIMARY KEY AUTOINCREMENT, id TEXT NOT NULL UNIQUE, user_id TEXT NOT NULL,
            code INTEGER NOT NULL, subject TEXT NOT NULL, content TEXT NOT NULL, sender_id TEXT, time INTEGER NOT NULL);
        CREATE INDEX notices_user ON notices (user_id, number);
        """);

    /// <summary>The built-in ones, and those that the inbox shows. The client would delete any other at its next listing.</summary>
    static bool IsWorthKeeping(int code) => code is < 0 or 104 or 107 or 111 or (>= 200 and <= 202) or 300 or 1002;

    /// <summary>Gives the notice's id; null when it was held back.</summary>
    /// <param name="senderId">Null for the server itself.</param>
    /// <param name="store">Left alone, the code decides.</param>
    public string? Send(string userId, int code, string subject, object? content = null, string? senderId = null, bool? store = null, bool push = true)
    {
        if (Raise(new NoticeLeaving(userId, code, senderId)).IsHeldBack)
            return null;
        var notice = new Kept(0, NewId(), code, subject, ServerJson.Write(content ?? "{}"), senderId, UnixNow);
        var isStored = store ?? IsWorthKeeping(code);
        if (isStored)
        {
            Db.Run($"INSERT INTO notices VALUES (NULL, {notice.Id}, {userId}, {code}, {subject}, {ServerJson.AsStored(notice.Content)}, {senderId}, {notice.Time})");
            Tidy(userId);
        }

        if (push)
            Sockets.Send(userId, "notifications", new { notifications = new[] { Form(notice with { SenderId = senderId ?? Guid.Empty.ToString() }, isStored) } });
        return notice.Id;
    }

    /// <summary>Oldest first.</summary>
    public List<Kept> Of(string userId, long after = 0, int limit = int.MaxValue) => Db.List(
        $"SELECT number, id, code, subject, content, sender_id, time FROM notices WHERE user_id = {userId} AND number > {after} ORDER BY number LIMIT {limit}",
        row => new Kept(row.Long(0), row.Text(1), row.Int(2), row.Text(3), row.Text(4), row.Get<string?>(5), row.Long(6)));

    public void Delete(string userId, string noticeId) => Db.Run($"DELETE FROM notices WHERE user_id = {userId} AND id = {noticeId}");

    /// <summary>Takes back a user's notices of one code, when their cause has gone.</summary>
    /// <param name="senderId">Null for those of every sender.</param>
    public void Withdraw(string userId, int code, string? senderId = null) =>
        Db.Run($"DELETE FROM notices WHERE user_id = {userId} AND code = {code} AND ({senderId} IS NULL OR sender_id = {senderId})");

    /// <summary>
    /// What only tells of a reward that was paid may never be read, and then expires. Beyond the limit the oldest go:
    /// first those that no inbox shows, and a prize that waits to be claimed never.
    /// </summary>
    void Tidy(string userId)
    {
        Db.Run($"DELETE FROM notices WHERE user_id = {userId} AND code IN (107, 300) AND time <= {(Now - ReceiptLife).ToUnixTimeSeconds()}");
        Db.Run($"""
            DELETE FROM notices WHERE number IN (
                SELECT number FROM notices WHERE user_id = {userId} AND code NOT BETWEEN 200 AND 202
                ORDER BY code IN (-2, 104, 107, 111, 300, 1002), number
                LIMIT max(0, (SELECT count(*) FROM notices WHERE user_id = {userId}) - {MaxKept}))
            """);
    }

    [Route("GET /v2/notification")]
    object List(Request request)
    {
        var limit = request.Limit();
        var after = request.Query("cacheable_cursor") is not { } cursor ? 0 : Cursor.Read<long?>(cursor) ?? throw ApiError.Internal("Error retrieving notifications.");
        Tidy(request.UserId);
        var page = Of(request.UserId, after, limit)
            .ConvertAll(notice => notice.Code == PersonalMessages.Code ? notice with { Content = PersonalMessages.WithAddresses(notice.Content, request) } : notice);
        return new { notifications = page.Select(notice => Form(notice, persistent: true)).OrNull(), cacheable_cursor = Cursor.Write(page.LastOrDefault()?.Number ?? after) };
    }

    [Route("DELETE /v2/notification")]
    void DeleteOwn(Request request)
    {
        foreach (var id in request.Queries("ids"))
            Delete(request.UserId, ServerJson.IsUuid(id) ? id : throw ApiError.Internal("Error while deleting notifications."));
    }

    static object Form(Kept notice, bool persistent) => new
    {
        id = notice.Id,
        subject = notice.Subject.OrNull(),
        content = notice.Content,
        code = notice.Code,
        sender_id = notice.SenderId,
        create_time = ServerJson.Time(notice.Time),
        persistent = persistent.OrNull(),
    };
}
