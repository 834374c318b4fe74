namespace Brelta.Client;

// Extras of a match are paid from the seat's own copy of the player's purse: taken at once, settled with the server
// later, and given back when it refuses. The extra itself stays.
public partial class Player
{
    static AllData Data => ServiceLocator.Get<AllData>();

    PlayerInfo Purse => config.playerInfo;

    TicketInventory Tickets => Purse.ticketInventory;

    /// <summary>False, with a word to the player, when there are too few.</summary>
    bool CheckGemsFor(int price)
    {
        if (Data.thisPlayer?.gem >= price)
            return true;
        Data.RereadPlayer();
        Refuse("common.don_t_have_enough_gems");
        return false;
    }

    bool TrySpendGems(int price, Func<int, Task<SpendOperationMatchResult>> spend, string feature)
    {
        if (!CheckGemsFor(price))
            return false;
        Spend(Price_Kind.Gem, price, spend(price));
        AnalyticsManager.Instance?.LogSpendForFeature("gem", price, feature);
        return true;
    }

    void Spend(Price_Kind currency, int price, Task<SpendOperationMatchResult> spend)
    {
        ApplyOptimisticCurrencySpendAndRefreshMenu(currency, price);
        Run(() => ReconcileCurrencySpendWhenServerResponds(spend, currency, price));
    }

    public void ApplyOptimisticCurrencySpendAndRefreshMenu(Price_Kind currency, int price)
    {
        if (currency == Price_Kind.Gem)
            Purse.gem = Math.Max(0, Purse.gem - price);
        else
            Purse.coin = Math.Max(0, Purse.coin - price);
        RefreshMenuCurrencyDisplay(currency);
    }

    async Task ReconcileCurrencySpendWhenServerResponds(Task<SpendOperationMatchResult> spend, Price_Kind currency, int price)
    {
        var answer = await spend;
        if (answer.success)
            SyncSessionCurrencyAfterSpend(answer, currency);
        else
            RevertOptimisticCurrencySpend(currency, price);
    }

    void RevertOptimisticCurrencySpend(Price_Kind currency, int price) => ApplyOptimisticCurrencySpendAndRefreshMenu(currency, -price);

    void SyncSessionCurrencyAfterSpend(SpendOperationMatchResult answer, Price_Kind currency)
    {
        if ((answer.updated_metadata ?? Data.thisPlayer) is not { } now)
            return;
        Purse.gem = now.gem;
        Purse.coin = now.coin;
        RefreshMenuCurrencyDisplay(currency);
    }

    static void RefreshMenuCurrencyDisplay(Price_Kind currency)
    {
        if (GameUICache.TryGet<MenuPanel>(out var menu))
            menu.OnSetNewData(currency, useSound: true);
    }

    bool TryConsumeSessionRerollTicketLocally(out int previousCount) => TryTakeTicket(previousCount = Tickets.reroll, left => Tickets.reroll = left);

    bool TryConsumeSessionRedrawTicketLocally(out int previousCount) => TryTakeTicket(previousCount = Tickets.redraw, left => Tickets.redraw = left);

    bool TryConsumeSessionRealtimeGiftTicketLocally(int giftId, out int previousCount) =>
        TryTakeTicket(previousCount = ThrowTicketsOf(giftId), left => Tickets.realTimeGifts[giftId] = left);

    static bool TryTakeTicket(int held, Action<int> keep)
    {
        if (held >= 1)
            keep(held - 1);
        return held >= 1;
    }

    /// <param name="spend">Tells the server of the ticket that was just taken.</param>
    void SettleTicket(Task<(bool Success, TicketInventory Inventory, string? Error)> spend, Action giveBack, string ticket, string feature)
    {
        AnalyticsManager.Instance?.LogSpendForTicket(ticket, 1, feature);
        Run(Settle);

        async Task Settle()
        {
            if (await spend is (true, { } now, _))
                SyncSessionTicketInventoryFromServer(now);
            else
                giveBack();
            thisPlayerUI.Live()?.UpdateRerollStat(rerollPrice, Tickets.reroll);
            if (board.chanceCardManager.IsLandingChancePanelOpen)
                UpdateChanceReDrawPriceDisplay();
        }
    }

    void SyncSessionTicketInventoryFromServer(TicketInventory now)
    {
        Tickets.reroll = now.reroll;
        Tickets.redraw = now.redraw;
        Tickets.rewheel = now.rewheel;
        foreach (var (gift, count) in now.realTimeGifts)
            Tickets.realTimeGifts[gift] = count;
    }
}
