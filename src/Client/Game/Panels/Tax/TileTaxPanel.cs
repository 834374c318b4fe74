/*
 * Shows the tax that is due and runs the given payment once the envelope has been taken away.
 * LandOnTile sets up a new Decision and the debt, then opens the panel; a press leads to
 * FinishedAnimation, which takes the decision only when the closing animation ends. Close lapses
 * that decision, whoever calls it.
 */
namespace Brelta.Client;

/// <summary>A tax is due. The envelope is closed and taken away before the money goes.</summary>
public sealed class TileTaxPanel : GameUIPopup
{
    readonly AnimationTileTaxPanel animationController = new();
    readonly TextPrefab priceText = new(fontSize: Look.Heading) { Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true };
    public readonly Button payButton = new("game.pay", Tone.Green, "money-with-wings");
    readonly Debt debt;
    Decision decision = new();

    public TileTaxPanel()
    {
        debt = new Debt(this, payButton, () => payButton.Label.SetLocalizedText("game.pay"));
        Body = new Sheet("game.tax", Look.Night, "classical-building")
        {
            Width = 820,
            Children = [animationController, priceText, debt.Verdict, payButton],
        };
    }

    internal override Debt Debt => debt;

    public void LandOnTile(Tile tile, Action payAction)
    {
        decision = new Decision();
        priceText.SetText(LocalizationManager.GetFormatted("game.tax_amount", tile.GetPrice()));
        payButton.Interactable = true;
        payButton.Pressed = () => FinishedAnimation(payAction);
        var seat = GameManager.Instance?.currentPlayer;
        // Without a current seat nothing is due.
        debt.Begin(seat, seat?.TaxDueOn(tile) ?? 0);
        Open();
        animationController.PlayOpenAnimation(tile.GetPrice());
    }

    void FinishedAnimation(Action payAction)
    {
        // The decision stays open while the envelope is taken away, so it is the disabled button
        // that stops a second press. The debt is asked last, only for a press that could count.
        if (!decision.IsOpen || !payButton.Interactable || !debt.TakesPress())
            return;
        payButton.Interactable = false;
        // Until the money goes, the end of the turn may still come first and settle the tax itself.
        animationController.PlayCloseAnimation(() => decision.Take(() =>
        {
            // The payment may close the panel itself, hence the check after it.
            payAction();
            if (IsOpen)
                Close();
        }));
    }

    public override void Close()
    {
        decision.Lapse();
        base.Close();
    }
}
