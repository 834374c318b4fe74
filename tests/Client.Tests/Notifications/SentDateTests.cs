/*
 * Checks how dates sent by the server are read, sorted and shown. Times without an offset count as
 * Tehran's when they are parsed for display, but as UTC when messages are sorted. The host's clock
 * gets a zone of its own, so the expected local times don't depend on the machine.
 */
namespace Brelta.Client.Tests.Notifications;

public sealed class SentDateTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    /// <summary>
    /// Two hours ahead of UTC and without summer time: 20:00 in Tehran is 16:30 UTC and so 18:30
    /// here.
    /// </summary>
    public SentDateTests() => host.Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(2), "test", "test");

    public void Dispose() => host.Dispose();

    /// <summary>
    /// A year such as 1404 selects the Persian calendar, where 31/02 exists and is 21 May 2025.
    /// Fractions and unreadable seconds are dropped. A date alone means midnight in Tehran, here
    /// 22:30 of the day before. A 13th month or a missing date fails.
    /// </summary>
    [Theory]
    [InlineData("2025-04-04T20:00:07.9", "2025-04-04 18:30:07")]
    [InlineData("2025-04-04T20:00:00+03:30", "2025-04-04 18:30:00")]
    [InlineData("2025/04/04 20:00", "2025-04-04 18:30:00")]
    [InlineData("1404/01/15 20:00", "2025-04-04 18:30:00")]
    [InlineData("1404-02-31 20:00:x", "2025-05-21 18:30:00")]
    [InlineData("1404.01.15", "2025-04-03 22:30:00")]
    [InlineData("1404/13/01 20:00", null)]
    [InlineData("20:00", null)]
    [InlineData(" ", null)]
    public void ATimeInTehranIsReadInEitherCalendar(string text, string? local)
    {
        Assert.Equal(local is not null, NotificationSentDateUtility.TryParseTehranDateTimeToLocal(text, out var time));
        Assert.Equal(local is null ? DateTime.MinValue : DateTime.Parse(local), time);
    }

    /// <summary>
    /// Seconds and milliseconds since 1970 are both understood. What can't be used falls back to
    /// the message's number as seconds, so 42 becomes 00:00:42 and sorts before the dated messages.
    /// </summary>
    [Theory]
    [InlineData("1743784200", "2025-04-04 16:30:00")]
    [InlineData("1743784200000", "2025-04-04 16:30:00")]
    [InlineData("2025-04-04T20:00:00+03:30", "2025-04-04 16:30:00")]
    [InlineData("2025-04-04 16:30", "2025-04-04 16:30:00")]
    [InlineData("900000000000", "1970-01-01 00:00:42")]
    [InlineData("soon", "1970-01-01 00:00:42")]
    public void MessagesAreSortedByTheirDateOrElseByTheirNumber(string sent, string utc) =>
        Assert.Equal(DateTime.Parse(utc), NotificationSentDateUtility.GetSortUtcFromMessageSentDate(sent, messageId: 42));

    [Fact]
    public void PlayersReadTheDateOfTehran() =>
        Assert.Equal("15/01/1404 - 20:00", NotificationSentDateUtility.FormatUtcAsTehranDisplay(new DateTime(2025, 4, 4, 16, 30, 0, DateTimeKind.Utc)));

    [Fact]
    public void AnUnreadableDateIsShownAsNothing() =>
        Assert.Empty(NotificationSentDateUtility.FormatUtcAsTehranDisplay(NotificationSentDateUtility.GetSortUtcFromSentDate("soon")));
}
