/*
 * Checks the bar of amounts over a match: which counters each mode shows, how match money runs to
 * a new value, and when a hidden bar returns by itself. Menu is fetched anew at each use from
 * GameUIMatchServices, and the tests read either the counters' values or the text on the screen.
 */
namespace Brelta.Client.Tests.Game;

public sealed class MatchMenuTests
{
    static MenuPanel Menu => GameUIMatchServices.SceneMenuPanel ?? throw new InvalidOperationException("The menu is gone.");

    /// <summary>
    /// Only counters that are really visible, in tree order, which the expected arrays depend on.
    /// </summary>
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
    public void MatchMoneyRunsToANewAmountUnlessItIsToBeWritten()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        Menu.ForceShowHud(canSpendGemAndCoin: false, showMatchMoneyBar: true);
        var shown = Menu.FindAll<Counter>().Single(counter => counter.ActiveInTree);
        // Sends an amount, plays 0.4 seconds and returns the number written on the screen, not the
        // value the counter is heading for.
        long SeenAfter(int amount, bool animate = true, bool force = false)
        {
            Menu.UpdateMatchMoney(amount, animate, useSound: false, force);
            table.Play(0.4);
            return long.Parse(LocalizationManager.ToWesternDigits(shown.GetText()));
        }

        Assert.Equal(800, SeenAfter(800));
        // A card of the tutorial holds the game still.
        table.Clock.Scale = 0;
        // Scaled time stands still, so a number between 600 and 800 proves that the counter runs
        // on real time.
        Assert.InRange(SeenAfter(600), 601, 799);
        // Forcing the amount it is already running to must not jump to the end: the number is
        // still on its way.
        Assert.InRange(SeenAfter(600, force: true), 601, 799);
        table.Play(0.4);
        shown.SetText("?");
        // The amount is the same as before, and without force the foreign text could stay. Force
        // writes 600 again.
        Assert.Equal(600, SeenAfter(600, force: true));
        Assert.Equal(100, SeenAfter(100, animate: false));

        Menu.SetMatchMoneyBarVisible(false);
        Assert.False(shown.ActiveInTree);
    }

    [Fact]
    public void ItComesBackWhenSomethingHidesItButNotOnTheWayHome()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        Menu.ForceShowHud(canSpendGemAndCoin: false, showMatchMoneyBar: true);
        // Hidden in two ways at once, by closing and by switching off; a tenth of a second later
        // it must be back.
        Menu.Close();
        Menu.Active = false;
        table.Play(0.1);
        Assert.True(Menu.IsHudActuallyVisible);

        Menu.Active = false;
        // Called after the menu is hidden, since it drops a return that is already pending.
        Menu.CancelPendingHudRestore();
        table.Play(0.1);
        Assert.False(Menu.IsHudActuallyVisible);

        Menu.Open();
        // Called before the menu is hidden: from here on, hiding it no longer brings it back.
        GameUIMatchServices.PrepareLeaveGameScene();
        Menu.Active = false;
        table.Play(0.1);
        Assert.False(Menu.IsHudActuallyVisible);
    }
}
