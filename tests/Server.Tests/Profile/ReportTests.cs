/*
 * Checks when reports by players lead to a ban, and what a ban forbids and how it ends. Reports go
 * through the client call, and Jump ages them past the week in which they count. Reporters connect
 * again after each jump.
 */
namespace Brelta.Server.Tests;

public sealed class ReportTests
{
    /// <summary>
    /// The reason is blank, which is enough for the named types but not for "other".
    /// </summary>
    static string? Report(BareClient by, string? reportedUserId, string reportType = "cheating_in_game") =>
        (string?)by.Call("report_player", new { reportedUserId, reportType, reason = " " })["error"];

    [Fact]
    public void FourDifferentReportersWithinAWeekBanForADayForWhatMostOfThemSay()
    {
        using var world = new World();
        var cheat = world.NewClient();
        var early = world.NewClient();
        var sara = world.NewClient();
        var tom = world.NewClient();
        var kian = world.NewClient();
        var ben = world.NewClient();
        Assert.Equal<string?[]>(
            ["Missing fields.", "You cannot report yourself.", "Invalid report type.", "A text report is required for 'Other'."],
            new[] { Report(sara, null), Report(sara, sara.UserId), Report(sara, cheat.UserId, "ugly"), Report(sara, cheat.UserId, "other") });
        // Eight days old by the time the others report, so it no longer counts.
        Report(early, cheat.UserId);
        world.Jump(TimeSpan.FromDays(8));
        foreach (var (reporter, type) in new[] { (sara, "cheating_in_game"), (sara, "cheating_in_game"), (tom, "insult_and_abuse"), (kian, "inappropriate_name") })
            Report(reporter.Connect(), cheat.UserId, type);
        // Four reports in this week, but two are by the same player. That makes three different
        // reporters, one too few.
        Assert.False(cheat.Account.IsBanned);

        Report(ben.Connect(), cheat.UserId, "insult_and_abuse");
        // Two of the four reporters chose insult and abuse, against one each for cheating and the
        // name, so the ban gives that reason.
        Assert.Equal("توهین و بددهنی", (string?)cheat.Connect().Call("get_my_ban_status")["ban"]!["reason"]);
        Assert.Equal("Invalid reporter.", Report(cheat, sara.UserId));
        Assert.Equal("PLAYER_BANNED", (string?)cheat.Call("send_friend_request", new { targetUserId = sara.UserId })["error"]);

        world.Jump(TimeSpan.FromDays(1));
        // The earlier reports are less than a week old, yet together with this one they bring no
        // second ban.
        Report(sara.Connect(), cheat.UserId);
        Assert.False(cheat.Account.IsBanned);
    }
}
