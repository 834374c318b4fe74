namespace Brelta.Client;

/// <summary>A seat landed on a tile for which it owes rent.</summary>
public sealed class TileLandBoughtPanel : TileFactsPopup
{
    readonly OwnerRow owner = new();
    public readonly Button payButton = new(null, Tone.Green, "money-with-wings");
    readonly Debt debt;

    Decision decision = new();
    Action? payAction;
    int? publicServiceRentDiceRoll;

    /// <summary>The seat that pays. Around one device it is another one each time.</summary>
    Player? visitor;

    public TileLandBoughtPanel()
    {
        debt = new Debt(this, payButton, NameButton);
        payButton.Pressed = () =>
        {
            if (debt.TakesPress())
                decision.Take(payAction);
        };
        facts.Add(new TutorialTarget(TutorialTargetKeys.RentPanelFacts));
        payButton.Add(new TutorialTarget(TutorialTargetKeys.RentPanelPayButton));
        sheet.Add(owner, facts, debt.Verdict, payButton);
    }

    /// <param name="publicServiceRentDiceRoll">The die already rolled for a utility; without one, paying begins with the roll.</param>
    public void LandOnTile(Tile tile, Action payAction, int? publicServiceRentDiceRoll = null)
    {
        decision = new Decision();
        this.payAction = payAction;
        this.publicServiceRentDiceRoll = publicServiceRentDiceRoll;
        visitor = GameManager.Instance?.currentPlayer;
        debt.Begin(seat: null, 0);
        Show(tile);
    }

    internal override Debt Debt => debt;

    /// <summary>Only the die will say how much is due.</summary>
    bool AsksForRoll => CurrentTile?.GetTileType() == TileType.PublicService && publicServiceRentDiceRoll is null && visitor?.OwesRentOn(CurrentTile) != false;

    int Due => CurrentTile is { } tile ? visitor?.RentDueOn(tile) ?? tile.GetRent() : 0;

    protected override void Fill(Tile tile)
    {
        owner.Show(tile);
        facts.ShowOwned(tile, Due);
        NameButton();
        debt.Change(AsksForRoll ? null : visitor, Due);
    }

    void NameButton()
    {
        if (AsksForRoll)
            payButton.Label.SetLocalizedText("game.roll_for_rent");
        else
            payButton.Label.SetText(LocalizationManager.GetFormatted("game.pay_amount", Due));
    }

    public override void Close()
    {
        decision.Lapse();
        base.Close();
    }
}
