namespace Brelta.Client;

// Another roll of the die, or another chance card, for a ticket or gems.
public partial class Player
{
    const string rerollPriceKey = "RerollPrice";
    static readonly int rerollConstPrice = MatchSettings.Shipped.FirstRerollPrice;

    public int chanceReDrawGemCost = MatchSettings.Shipped.RedrawPrice;

    /// <summary>What another roll costs in gems. It doubles each time that it is paid.</summary>
    public int rerollPrice = rerollConstPrice;

    bool isChanceReDrawProcessing;

    /// <summary>The seat has paid for another roll, which takes the place of the one that lies there.</summary>
    public event Action? Rerolled;

    public void TellReroll() => Rerolled?.Invoke();

    /// <summary>Takes up the price of another roll. A new match stores its first one, or coming back to it would bring that of the match before.</summary>
    void LoadRerollPrice(bool isRejoin)
    {
        rerollPrice = GetRerollPrice(isRejoin);
        if (!isRejoin && isThisPlayer && PlaysWithOthers)
            SaveRerollPrice();
    }

    public static int GetRerollPrice(bool isRejoin) => isRejoin ? Preferences.Current.GetInt(rerollPriceKey, rerollConstPrice) : rerollConstPrice;

    void SaveRerollPrice() => Preferences.Current.Set(rerollPriceKey, rerollPrice);

    public void RaiseRerollPrice() => TakeRerollPrice(MatchSettings.Shipped.NextRerollPrice(rerollPrice));

    /// <summary>Changes the price of another roll. After a break it is the server's: the answer that raised it may have been lost.</summary>
    public void TakeRerollPrice(int price)
    {
        rerollPrice = price;
        SaveRerollPrice();
        thisPlayerUI.Live()?.UpdateRerollStat(rerollPrice, Tickets.reroll);
    }

    public void OnRerollClicked() => Run(() => isOnline ? RerollOnServer() : Reroll());

    async Task Reroll()
    {
        await Data.GetThisPlayerData();
        // The pawn may have set off meanwhile.
        if (!awaitingPlayerPawnMoveStart || !PayForReroll())
            return;
        ClearPawnMoveReadyAfterLanding();
        ResetTurnTimer();
        TossDice();
        thisPlayerUI.Live()?.UpdateRerollStat(rerollPrice, Tickets.reroll);
    }

    bool PayForReroll()
    {
        if (TryConsumeSessionRerollTicketLocally(out var before))
        {
            SettleTicket(Data.UpdateRerollTickets(-1), () => Tickets.reroll = before, "reroll", "Reroll");
            return true;
        }

        if (!TrySpendGems(rerollPrice, gems => Data.SpendGemForInMatchReroll(gems), "Reroll"))
            return false;
        RaiseRerollPrice();
        return true;
    }

    /// <param name="drawCardAction">Draws another card and shows it.</param>
    public void OnChanceReDrawClicked(Action drawCardAction) => Run(() => Redraw(drawCardAction));

    async Task Redraw(Action drawCardAction)
    {
        if (isChanceReDrawProcessing)
            return;
        isChanceReDrawProcessing = true;
        board.chanceCardManager.SetRedrawInteractable(false);
        try
        {
            await Data.GetThisPlayerData();
            // The player may have taken the card meanwhile.
            if (!IsMyTurn || !IsChancePanelOpen)
                return;
            if (isOnline)
                await RedrawOnServer(drawCardAction);
            else if (PayForRedraw())
                drawCardAction();
        }
        finally
        {
            FinishChanceRedrawUi();
        }
    }

    void FinishChanceRedrawUi()
    {
        isChanceReDrawProcessing = false;
        // Another card that may still come isn't paid for again, but nobody has to wait for it.
        if (pendingChanceRedrawDrawAction is null)
            board.chanceCardManager.SetRedrawInteractable(true);
        else
            board.chanceCardManager.GetChanceCardPanel()?.LetCardBeTaken();
        UpdateChanceReDrawPriceDisplay();
    }

    bool PayForRedraw()
    {
        if (!TryConsumeSessionRedrawTicketLocally(out var before))
            return TrySpendGems(chanceReDrawGemCost, gems => Data.SpendGemForChanceRedraw(gems), "ChanceReDraw");
        SettleTicket(Data.UpdateRedrawTickets(-1), () => Tickets.redraw = before, "redraw", "ChanceReDraw");
        return true;
    }

    public void UpdateChanceReDrawPriceDisplay() => board.chanceCardManager.SetReDrawCurrency(chanceReDrawGemCost, Tickets.redraw);
}
