namespace Brelta.Client.Tests;

public sealed class WholeMatchTests
{
    [Theory]
    [InlineData(GameMode.OfflineTutorial)]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.FakeOnline4Player)]
    [InlineData(GameMode.FakeOnline2Vs2Player)]
    public void FourBotsPlayToTheEndAndEveryCoinIsAccountedFor(GameMode mode) => Parallel.For(1, 11, seed =>
    {
        using var match = new BotMatch(mode, seed);
        match.PlayToTheEnd();
    });

    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.OfflinePlayer)]
    [InlineData(GameMode.FakeOnline4Player)]
    [InlineData(GameMode.FakeOnline2Vs2Player)]
    public void PeopleWhoLetTheirTimeRunOutHoldNobodyUp(GameMode mode) => Parallel.For(1, 6, seed =>
    {
        using var match = new BotMatch(mode, seed, hasIdlePerson: true);
        match.PlayToTheEnd();
    });
}
