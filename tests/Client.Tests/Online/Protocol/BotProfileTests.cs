/*
 * Checks the made-up statistics that MatchStateHandler gives to bots. Each test first creates a
 * HeadlessHost with a fixed seed, and the handler's static methods are called while that host is
 * alive.
 */
namespace Brelta.Client.Tests.Online;

public sealed class BotProfileTests
{
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 0, 0)]
    [InlineData(2, 1, 3)]
    [InlineData(10, 88, 107)]
    public void ABotHasPlayedAsMuchAsItsLevelTakes(int level, int least, int most)
    {
        using var host = new HeadlessHost(seed: 1);
        // The least and the greatest of 300 draws must hit both bounds exactly. For level 10 there
        // are 20 possible values, 88 to 107, so that many draws reach both ends almost surely.
        var played = Enumerable.Range(0, 300).Select(_ => MatchStateHandler.CalculateRandomGamesPlayedStatic(level)).ToArray();
        Assert.Equal(least, played.Min());
        Assert.Equal(most, played.Max());
    }

    [Fact]
    public void OnlyWhatIsMissingIsMadeUp()
    {
        using var host = new HeadlessHost(seed: 1);
        // Seven hours behind UTC, so the noon expected below is 19:00 UTC and a time computed in
        // UTC would be noticed.
        host.Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(-7), "test", "test");
        // 39 wins in 40 games lie far above the share given to bots, so an overwritten value would
        // show.
        var known = new PlayerInfo { level = 5, levelUpThreshold = 626, xp = 7, gamesPlayed = 40, gamesWon = 39, entranceTimestamp = 1, invite_code = "AB12" };
        MatchStateHandler.ApplyBotProfileFallbackStats(known);
        Assert.Equal(7, known.xp);
        Assert.Equal(40, known.gamesPlayed);
        Assert.Equal(39, known.gamesWon);
        Assert.Equal(1, known.entranceTimestamp);
        Assert.Equal("AB12", known.invite_code);

        var empty = new PlayerInfo { level = 10, levelUpThreshold = 10001 };
        MatchStateHandler.ApplyBotProfileFallbackStats(empty);
        Assert.InRange(int.Parse(empty.invite_code!), 200_200, 400_400);
        // The casts cut off fractions: 90 games allow 13 to 31 wins.
        Assert.InRange(empty.gamesWon, (int)(empty.gamesPlayed * 0.15), (int)(empty.gamesPlayed * 0.35));
        var joined = host.Clock.ToLocal(DateTimeOffset.FromUnixTimeSeconds(empty.entranceTimestamp));
        Assert.Equal(12, joined.Hour);
        // The upper bound is midnight and the joining hour is noon, so 20 March is the last day
        // that passes.
        Assert.InRange(joined, new DateTime(2025, 6, 22), new DateTime(2026, 3, 21));
    }
}
