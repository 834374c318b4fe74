/*
 * Offers one of two buttons, depending on whether the tile is in loan, and takes a press through
 * Request: check for a refusal, start the wait, lock both buttons, ask the seat. The running timer
 * is the only record that an answer is due. The wait ends when the timer runs out, when
 * ClearLoanRequestPending or Close cancels it, or when another tile is shown. Refreshes are
 * skipped while it lasts, so the card keeps its locked buttons.
 */
namespace Brelta.Client;

/// <summary>Puts a tile in loan, or pays the loan back. While the bank has not answered, the player can't close it.</summary>
public sealed class TileLoanPanel : TilePopup
{
    readonly TileSheet sheet = new();
    readonly FigureRow loanReceive = new("money-bag", "game.loan_received_from_bank");
    readonly FigureRow loanRepay = new("bank", "game.debt_bank") { Pale = true };
    public readonly Button putInLoanButton = new("game.take_loan", Tone.Green, "bank");
    public readonly Button payLoanButton = new("game.pay_loan_back", Tone.Green, "money-with-wings");
    Timer? answer;

    public TileLoanPanel()
    {
        closeButton = sheet.AddCloseButton();
        putInLoanButton.Pressed = () => Request(LoanRefusal, static (seat, tile) => seat.PutCityInLoan(tile));
        payLoanButton.Pressed = () => Request(PaymentRefusal, static (seat, tile) => seat.PayLoan(tile));
        sheet.Add(new InfoToggleWidget { Floats = true, Place = Place.TopStart(80, 80, 24, 24) }.SetLocalizedText("game.loan_hint"));
        sheet.Add(loanReceive, loanRepay, putInLoanButton, payLoanButton);
        Body = sheet;
    }

    public bool IsLoanRequestPending => answer is { IsPending: true };

    public bool IsLoanRequestPendingFor(int tileId) => IsLoanRequestPending && CurrentTile?.GetId() == tileId;

    public void ShowForTile(Tile? tile)
    {
        if (tile is null)
            return;
        // A wait left from the tile before would make Request ignore presses for this one.
        answer?.Cancel();
        CurrentTile = tile;
        Fill(tile);
        Open();
    }

    void Fill(Tile tile)
    {
        sheet.Show(tile);
        loanReceive.Number = tile.GetLoanPrincipal();
        loanRepay.Number = tile.GetLoanRepayAmount();
        loanReceive.Pointed = !tile.IsInLoan;
        loanRepay.Pointed = tile.IsInLoan;
        putInLoanButton.Active = !tile.IsInLoan;
        payLoanButton.Active = tile.IsInLoan;
        putInLoanButton.Interactable = payLoanButton.Interactable = true;
        // A refused button stays interactable, so that a press still reaches Request, which tells
        // the reason.
        putInLoanButton.Refused = LoanRefusal(tile) is not null;
        RefreshForMoney();
    }

    /// <summary>The partner may have borrowed, built or sold something meanwhile.</summary>
    public void RefreshIfOpen()
    {
        if (IsLoanRequestPending)
            return;
        // Closing clears CurrentTile, so the check below then stops the refill.
        CloseIfTileIsLost();
        if (!IsOpen || CurrentTile is not { } tile)
            return;
        var offersLoan = putInLoanButton.Active;
        Fill(tile);
        // The buttons have swapped, for instance because a partner took the loan: a press meant
        // for one could now land on the other.
        if (putInLoanButton.Active != offersLoan)
            PressGuard.Distrust(sheet);
    }

    public override void RefreshForMoney() => payLoanButton.Refused = CurrentTile is { } tile && PaymentRefusal(tile) is not null;

    /// <summary>
    /// Gives the text key of the first obstacle, or null if the loan may be asked for. A sale in
    /// the tile's colour group comes before buildings, and those before another loan.
    /// </summary>
    static string? LoanRefusal(Tile tile)
    {
        if (TilesForSaleManager.IsOfferedByTeamOf(Viewer, tile) || tile.boardManager!.AnyOwnedStreetInColorListedForSale(tile.GetTileColor(), Viewer))
            return "game.cancel_sale";
        if (tile.HasAnyDevelopment)
            return "game.need_sell_this_property_s";
        return Viewer?.HasAnyCityInLoan == true ? "game.can_only_have_one_mortgaged" : null;
    }

    /// <summary>
    /// Without a viewer the comparison with true fails, so the payment counts as refused.
    /// </summary>
    static string? PaymentRefusal(Tile tile) => Viewer?.CanSpendMoney(tile.GetLoanRepayAmount()) == true ? null : "game.don_t_have_enough_money_3";

    /// <param name="ask">False when nothing will come of it.</param>
    void Request(Func<Tile, string?> refusal, Func<Player, int, bool> ask)
    {
        if (IsLoanRequestPending || CurrentTile is not { } tile || Viewer is not { } seat)
            return;
        if (refusal(tile) is { } reason)
        {
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get(reason));
            return;
        }

        // The wait starts before the seat is asked, because the call itself may already settle the
        // loan.
        answer = After(MaxWaitSeconds, ClearLoanRequestPending, ClockKind.Real);
        putInLoanButton.Interactable = payLoanButton.Interactable = false;
        var wasInLoan = tile.IsInLoan;
        // If IsInLoan went from false to true during the call, the loan is settled and the panel
        // closes; if it is unchanged, the wait goes on.
        if (!ask(seat, tile.GetId()))
            ClearLoanRequestPending();
        else if (tile.IsInLoan != wasInLoan)
            CompleteLoanRequestAndClose();
    }

    /// <summary>The bank has answered, whatever it said.</summary>
    public void CompleteLoanRequestAndClose()
    {
        if (IsOpen)
            CloseByItself();
    }

    /// <summary>Ends the wait without an answer: the player may try again, or leave it.</summary>
    public void ClearLoanRequestPending()
    {
        // Cancelled first, since RefreshIfOpen does nothing during a wait and the buttons would
        // stay locked.
        answer?.Cancel();
        RefreshIfOpen();
    }

    public override void ClosePopup()
    {
        if (!IsLoanRequestPending)
            Close();
    }

    /// <summary>Closes the panel and ends the wait for the bank: a turn or a match that is over doesn't stand still for a loan.</summary>
    public override void Close()
    {
        answer?.Cancel();
        base.Close();
    }
}
