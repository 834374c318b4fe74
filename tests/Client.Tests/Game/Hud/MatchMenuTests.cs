namespace Brelta.Client.Tests;

public sealed class MatchMenuTests
{
    static MenuPanel Menu => GameUIMatchServices.SceneMenuPanel ?? throw new InvalidOperationException("The menu is gone.");

    static long[] Amounts => [.. Menu.FindAll<Counter>().Where(counter => counter.ActiveInTree).Select(counter => counter.Value)];

    [Theory]
    [InlineData(GameMode.FakeOnline4Player, new long[] { 500, 20, 800 })]
    [InlineData(GameMode.OfflineBot, new long[] { 800 })]
    [InlineData(GameMode.OfflinePlayer, new long[0])]
    public void ItShowsWhatCountsInTheMatch(GameMode mode, long[] amounts)
    {
        using var table = new TableFixture(mode);
        TableFixture.Manager.OnMatchFoundSlapDoorFinished();
        table.Play(0.1);
        Assert.Equal(amounts, Amounts);
    }

    [Fact]
    public void ItComesBackWhenSomethingHidesItButNotOnTheWayHome()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        Menu.ForceShowHud(canSpendGemAndCoin: false, showMatchMoneyBar: true);
        Menu.Close();
        Menu.Active = false;
        table.Play(0.1);
        Assert.True(Menu.IsHudActuallyVisible);
        GameUIMatchServices.PrepareLeaveGameScene();
        Menu.Active = false;
        table.Play(0.1);
        Assert.False(Menu.IsHudActuallyVisible);
    }
}
