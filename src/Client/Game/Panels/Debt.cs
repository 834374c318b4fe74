namespace Brelta.Client;

/// <summary>
/// What a card asks a seat to pay. Who has the money sees the card as ever. Who would have to raise some first finds the button closed, and
/// their tiles in reach beside the card (<see cref="BoardManager.ArrangeCards"/>). Whom it puts out of the match reads that before they press.
/// </summary>
/// <param name="nameButton">Writes on the button what it says to whoever can pay.</param>
sealed class Debt(GameUIPopup card, Button button, Action nameButton)
{
    int due;
    Means means;
    bool isExplained;

    public Player? Seat { get; private set; }

    /// <summary>Says on the card what its button does, for as long as the player thinks about it.</summary>
    public Verdict Verdict { get; } = new() { Active = false };

    /// <summary>The seat has to raise money first.</summary>
    public bool IsInReach => means == Means.InReach;

    /// <summary>Asks anew. To be called before the card opens.</summary>
    /// <param name="seat">Null when the card asks for nothing, or doesn't know yet for how much.</param>
    public void Begin(Player? seat, int due)
    {
        isExplained = false;
        Change(seat, due);
    }

    /// <summary>Something else is due on the same card.</summary>
    public void Change(Player? seat, int due)
    {
        (Seat, this.due) = (seat, due);
        Refresh();
    }

    /// <summary>The seat's money may have changed, or what its tiles would bring.</summary>
    public void Refresh()
    {
        var before = means;
        means = Seat?.MeansFor(due) ?? Means.InHand;
        if (means == Means.InHand && before == Means.InHand)
            return;
        ShowOnButton();
        if (means != before || !isExplained)
            Host.Current.After(0, SayWhy, ClockKind.Real, card);
        isExplained = true;
        if (!card.IsOpen)
            return;
        GameUIPopup.ArrangeCards();
        if (means == before)
            return;
        // Whoever has just sold a house, and goes on pressing there, doesn't mean the button that comes to light.
        PressGuard.Distrust(card);
        PressGuard.AwaitCalm();
    }

    void ShowOnButton()
    {
        Verdict.Active = means == Means.OutOfReach;
        button.Refused = IsInReach;
        button.Recolor(means == Means.OutOfReach ? Tone.Red : Tone.Green);
        if (means == Means.OutOfReach)
            button.Label.SetLocalizedText("game.bankrupt");
        else
            nameButton();
    }

    /// <summary>Whether a press on the button counts. It may come in the moment in which the money changes.</summary>
    public bool TakesPress()
    {
        var before = means;
        Refresh();
        if (IsInReach && before == means)
            SayWhy();
        return means == Means.InHand || (means == Means.OutOfReach && before == means);
    }

    void SayWhy()
    {
        if (card.IsOpen && IsInReach)
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get(Seat!.WayToRaiseMoney));
    }
}
