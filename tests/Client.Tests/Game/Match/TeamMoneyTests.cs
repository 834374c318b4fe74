/*
 * Checks the purse that partners share in two against two, and the crown for the richest seat.
 * Both partners' configs show the whole purse, so adding up the seats would count it twice;
 * GetTeamWalletAmount gives it once. Merging adds what the partners hold, while syncing only makes
 * their amounts equal.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TeamMoneyTests
{
    [Fact]
    public void EachTeamStartsWithTwiceTheMoneyOfASeatAndHoldsItOnce()
    {
        using var match = new BotMatch(GameMode.FakeOnline2Vs2Player, seed: 1);
        Assert.All(match.Manager.playerList, seat => Assert.Equal((2000, 2000), (seat.config.money, seat.firstMoney)));
        Assert.Equal(2000, match.Manager.GetTeamWalletAmount(1));
        Assert.Equal(2000, match.Manager.GetTeamWalletAmount(2));
    }

    /// <summary>
    /// The seats hold 1, 2, 3 and 4. Merging sides 1, 2, 1, 2 gives 1+3=4 and 2+4=6, while syncing
    /// gives both partners the larger amount, 3 and 4. Sides may also be numbered 0 and 1. A split
    /// of three to one is no pair of teams, so partners are then those who sit opposite, again 4
    /// and 6.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 2, 1, 2 }, true, new[] { 4, 6, 4, 6 })]
    [InlineData(new[] { 1, 2, 1, 2 }, false, new[] { 3, 4, 3, 4 })]
    [InlineData(new[] { 0, 0, 1, 1 }, true, new[] { 3, 3, 7, 7 })]
    [InlineData(new[] { 1, 1, 1, 2 }, true, new[] { 4, 6, 4, 6 })]
    public void ATeamPoolsWhatItsSeatsHold(int[] sides, bool sums, int[] pooled)
    {
        using var match = new MatchFixture(GameMode.FakeOnline2Vs2Player);
        foreach (var seat in match.Manager.playerList)
        {
            seat.config.side = sides[seat.id];
            seat.config.money = seat.id + 1;
        }
        if (sums)
            match.Manager.MergeTwoVsTwoTeamMoneyPools();
        else
            match.Manager.SyncTwoVsTwoTeamMoneyPools();
        Assert.Equal(pooled, match.Manager.playerList.Select(seat => seat.config.money));
    }

    [Fact]
    public void TheCrownGoesToWhoeverHasMoreThanTheOthers()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        // Leaves three seats level at the top, so nobody is the richest.
        match[2].SpendMoney(10, playFx: false);
        Assert.Null(match.Manager.richestPlayer);
        match[1].RecieveMoney(50, isFromBank: true, playFx: false);
        match[3].RecieveMoney(50, isFromBank: true, playFx: false);
        // Seat 3 has drawn level with seat 1, but a tie doesn't move the crown; one more coin
        // does.
        Assert.Equal(match[1], match.Manager.richestPlayer);
        match[3].RecieveMoney(1, isFromBank: true, playFx: false);
        Assert.Equal(match[3], match.Manager.richestPlayer);
    }

    /// <summary>
    /// A purse of 0 that doesn't come from the server is taken as not set and becomes the usual
    /// 2000; from the server it stands as it is.
    /// </summary>
    [Theory]
    [InlineData(false, 2000)]
    [InlineData(true, 0)]
    public void OnlyTheServerCanStartATeamWithNothing(bool fromServer, int purse)
    {
        using var match = new MatchFixture(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult);
        match[1].config.money = match[3].config.money = 0;
        match.Manager.FinalizeTwoVsTwoTeamWalletsAfterInit(fromServer);

        // The server's side 0 is the red one.
        Assert.Equal(purse, match.Manager.GetTeamWalletAmount(0));
    }
}
