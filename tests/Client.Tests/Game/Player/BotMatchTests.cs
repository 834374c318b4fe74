/*
 * Lets bots alone play matches in two modes until fewer than two seats are still solvent, and
 * checks that no errors were recorded.
 */
namespace Brelta.Client.Tests;

public sealed class BotMatchTests
{
    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.FakeOnline4Player)]
    public void FourBotsPlayToTheEnd(GameMode mode)
    {
        using var match = new MatchFixture(mode, people: false, bots: true);
        match.Manager.StartTurn();
        match.LeapUntil(() => match.Manager.playerList.Count(seat => !seat.isBroke) < 2, atMost: 20000);
        Assert.Empty(match.Errors);
    }
}
