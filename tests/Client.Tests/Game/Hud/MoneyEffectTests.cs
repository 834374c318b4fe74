/*
 * Checks the bills that fly when money moves and the amounts that rise beside them. Two tests use
 * a full table and measure where the bills lie and when transfers begin and end; the other two put
 * a single effect into a bare host. Time decides the results, as transfers and amounts queue up
 * and callbacks report when an effect has ended.
 */
using System.Numerics;

namespace Brelta.Client.Tests.Game;

public sealed class MoneyEffectTests
{
    /// <summary>
    /// The number of bills does not depend on the amount: 1 and 700 both send ten.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(700)]
    public void TenBillsPileUpBeforeTheBankAndVanishInIt(int amount)
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        TableFixture.Seat(1).SpendMoney(amount, playFx: true);
        table.Play(1.9);
        var spot = BankHolderBootstrap.Instance!.FourPlayerLayout!.StackSpot.ScreenRect.Center;
        var pile = table.Bills.Select(bill => bill - spot).ToArray();
        // Rows of 4, 3, 2 and 1 make the ten bills, each row 20 units further from the spot.
        Assert.Equal([(0f, 4), (-20f, 3), (-40f, 2), (-60f, 1)], pile.GroupBy(bill => MathF.Round(bill.Y)).Select(row => (row.Key, row.Count())));
        // The first row is centred on the spot, with 50 units between bills.
        Assert.Equal([-75f, -25f, 25f, 75f], pile.Take(4).Select(bill => MathF.Round(bill.X)));
        table.Play(0.8);
        Assert.Empty(table.Bills);
    }

    [Fact]
    public void TransfersWaitForEachOtherAndTellWhenOneHasEnded()
    {
        using var table = new TableFixture(GameMode.FakeOnline2Vs2Player);
        var router = TableFixture.Manager.teamMoneyFxRouter!;
        List<double> idle = [];
        // Registered before any transfer, so its 0 fills idle[0] and the measured time lands in
        // idle[1].
        router.WhenMoneyFxIdle(() => idle.Add(0));
        router.PlayTransfer(1, 2, 100);
        router.PlayTransfer(2, 1, 50);
        var start = table.Clock.Real;
        // An error thrown by one callback must not keep the next from running.
        router.WhenMoneyFxIdle(() => throw new InvalidOperationException("Somebody else's fault."));
        router.WhenMoneyFxIdle(() => idle.Add(table.Clock.Real - start));
        table.Play(0.5);
        // Ten bills and not twenty: the second transfer has not started.
        Assert.Equal(10, table.Bills.Length);
        table.PlayUntil(() => idle.Count == 2);
        Assert.InRange(idle[1], 1.9, 2.6);
        // The callback came after the first transfer while the second still runs, so it waits for
        // what was under way and not for the whole queue.
        Assert.True(router.IsMoneyFxBusy);
        table.PlayUntil(() => !router.IsMoneyFxBusy, atMost: 3);
        table.PlayFrame();
        Assert.Empty(table.Bills);
    }

    [Fact]
    public void WhereNobodyWatchesNothingFliesAndNothingWaits()
    {
        using var host = new HeadlessHost { IsWatched = false };
        var spot = host.Root.Add(new Node());
        var bills = host.Root.Add(new MoneyStackEffect { stackPosition = spot, bankPosition = spot, playerProfilePosition = spot });
        bills.PayToBank();
        bills.TransferProfileToProfile(spot, spot);
        var isIdle = false;
        bills.WhenIdle(() => isIdle = true);
        // Already true without any time played: an unwatched effect calls back at once and creates
        // no bills.
        Assert.True(isIdle);
        Assert.Empty(bills.Children);
    }

    [Fact]
    public void AmountsRiseOneAfterTheOther()
    {
        using var host = new HeadlessHost();
        var popups = host.Root.Add(new PopupScoreManager());
        string[] Shown() => [.. popups.FindAll<PopupScore>().Where(popup => popup.ActiveInTree).Select(popup => LocalizationManager.ToWesternDigits(popup.GetText()))];
        // Zero gets no popup. The others follow each other in order, one more in each 0.2 seconds,
        // and all are gone 1.6 seconds after the start.
        foreach (var amount in new[] { 5, 0, -7, 1200 })
            popups.DisplayScorePopup(amount);
        host.Play(0.1);
        Assert.Equal(["+5"], Shown());
        host.Play(0.2);
        Assert.Equal(["+5", "-7"], Shown());
        host.Play(0.2);
        Assert.Equal(["+5", "-7", "+1,200"], Shown());
        host.Play(1.1);
        Assert.Empty(Shown());
    }
}
