namespace Brelta.Client;

// Extras of a match are paid from the seat's own copy of the player's purse: taken at once, settled with the server
// later, and given back when it refuses. The extra itself stays. Once no payment waits for its answer any more, the copy is
// what the player's record says.
public partial class Player
{
    static AllData Data => ServiceLocator.Get<AllData>();

    PlayerInfo Purse => config.playerInfo;

    TicketInventory Tickets => Purse.ticketInventory;

    int paymentsUnderWay;

    /// <summary>A payment of this seat waits for its answer, so the player's record may still hold what was just paid.</summary>
    public bool IsPaying => paymentsUnderWay > 0;

    /// <summary>False, with a word to the player, when there are too few.</summary>
    bool CheckGemsFor(int price)
    {
        if (Data.HaveEnoughCurrency(Price_Kind.Gem, price))
            return true;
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
        // With too little left, only that much is taken, and given back.
        var taken = Math.Min(price, currency == Price_Kind.Gem ? Purse.gem : Purse.coin);
        ApplyOptimisticCurrencySpendAndRefreshMenu(currency, taken);
        Run(() => Settle(spend, answer =>
        {
            if (!answer.success)
                RevertOptimisticCurrencySpend(currency, taken);
        }));
    }

    public void ApplyOptimisticCurrencySpendAndRefreshMenu(Price_Kind currency, int price)
    {
        if (currency == Price_Kind.Gem)
            Purse.gem = Math.Max(0, Purse.gem - price);
        else
            Purse.coin = Math.Max(0, Purse.coin - price);
        ShowPurse(useSound: true);
    }

    /// <summary>Waits for the answer to a payment, and then brings the purse up to date.</summary>
    async Task<T> Settle<T>(Task<T> payment, Action<T>? onAnswer = null)
    {
        paymentsUnderWay++;
        try
        {
            var answer = await payment;
            onAnswer?.Invoke(answer);
            return answer;
        }
        finally
        {
            paymentsUnderWay--;
            Driver.ApplyCachedWalletToLocalPlayerBestEffort();
            ShowPurse(useSound: true);
        }
    }

    void RevertOptimisticCurrencySpend(Price_Kind currency, int price) => ApplyOptimisticCurrencySpendAndRefreshMenu(currency, -price);

    /// <summary>Shows the purse wherever the match names it: in the menu, and on what another roll or another card costs.</summary>
    public void ShowPurse(bool useSound)
    {
        if (GameUICache.TryGet<MenuPanel>(out var menu))
            menu.OnSetNewData(useSound);
        thisPlayerUI.Live()?.UpdateRerollStat(rerollPrice, Tickets.reroll);
        if (board.chanceCardManager.IsLandingChancePanelOpen)
            UpdateChanceReDrawPriceDisplay();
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
        Run(() => Settle(spend, answer =>
        {
            if (!answer.Success)
                giveBack();
        }));
    }
}
