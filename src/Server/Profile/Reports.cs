namespace Brelta.Server;

/// <summary>Keeps what players report of each other, and bans whom enough of them agree on.</summary>
public sealed class Reports : Feature
{
    /// <summary>One more than there are others in a match: losers alone lock nobody out.</summary>
    const int ReportersForBan = 4;

    const int Week = 7 * 24 * 3600, BanSeconds = 24 * 3600;
    const string Other = "other";

    /// <param name="Context">A JSON object, such as with the chat message that gave offence.</param>
    public sealed record Report(string ReporterId, string Type, string Reason, string Context, string ClanId, string ClanName);

    // A report that has led to a ban is settled: it stays on file, but never counts towards another.
    public override Schema Tables => new("reports", """
        CREATE TABLE reports (reported_id TEXT NOT NULL, reporter_id TEXT NOT NULL, time INTEGER NOT NULL, is_settled INTEGER NOT NULL, json TEXT NOT NULL);
        CREATE INDEX reports_reported ON reports (reported_id, time);
        """);

    /// <summary>By the type of a report.</summary>
    Dictionary<string, InBothLanguages<string>> BanReasons => Content.Read<Dictionary<string, InBothLanguages<string>>>("ban-reasons");

    /// <summary>Oldest first.</summary>
    public List<Report> About(string userId) => Db.List<Report>($"SELECT json FROM reports WHERE reported_id = {userId} ORDER BY rowid");

    // The client knows the refusals by their wording.
    [Call("report_player")]
    object Take(Request request)
    {
        var reason = request.TextOrNull("reason") ?? "";
        if (Accounts.Find(request.TextOrNull("reportedUserId")) is not { } reported || request.TextOrNull("reportType") is not { Length: > 0 } type)
            throw new Refusal("Missing fields.");
        if (reported.Id == request.UserId)
            throw new Refusal("You cannot report yourself.");
        if (!BanReasons.ContainsKey(type))
            throw new Refusal("Invalid report type.");
        if (type == Other && string.IsNullOrWhiteSpace(reason))
            throw new Refusal("A text report is required for 'Other'.");
        if (request.Account.IsBanned)
            throw new Refusal("Invalid reporter.");

        var report = new Report(
            request.UserId, type, reason, ServerJson.Write(request.Object("context").ToTree()),
            request.TextOrNull("reporterGroupId") ?? "", request.TextOrNull("reporterGroupName") ?? "");
        var earlier = Db.List<Report>($"SELECT json FROM reports WHERE reported_id = {reported.Id} AND time > {UnixNow - Week} AND NOT is_settled");
        Db.Run($"INSERT INTO reports VALUES ({reported.Id}, {request.UserId}, {UnixNow}, 0, {report})");
        var votes = earlier.Append(report).DistinctBy(vote => vote.ReporterId).ToList();
        if (votes.Count >= ReportersForBan)
            Ban(reported, votes.CountBy(vote => vote.Type).MaxBy(type => type.Value).Key);
        return new
        {
            success = true,
            reported = reported.Id,
            by = request.UserId,
            reportType = type,
            distinctReporterCount = votes.Count,
            distinctReporterThreshold = ReportersForBan,
            duplicateReporter = earlier.Exists(vote => vote.ReporterId == request.UserId),
            banned = reported.IsBanned,
            reported.Player.bannedUntil,
        };
    }

    void Ban(Account account, string type)
    {
        account.Player.banned = true;
        account.Player.bannedUntil = Math.Max(account.Player.bannedUntil, UnixNow + BanSeconds);
        account.Player.banReason = BanReasons[type].For(account);
        Db.Run($"UPDATE reports SET is_settled = 1 WHERE reported_id = {account.Id}");
    }
}
