namespace Brelta.Client;

/// <summary>A seat landed on a tile for which it owes rent.</summary>
public sealed class TileLandBoughtPanel : TileFactsPopup
{
    readonly OwnerRow owner = new();
    public readonly Button payButton = new(null, Tone.Green, "money-with-wings");

    Decision decision = new();
    Action? payAction;
    int? publicServiceRentDiceRoll;

    /// <summary>The seat that pays. Around one device it is another one each time.</summary>
    Player? visitor;

    public TileLandBoughtPanel()
    {
        payButton.Pressed = () => decision.Take(payAction);
        facts.Add(new TutorialTarget(TutorialTargetKeys.RentPanelFacts));
        payButton.Add(new TutorialTarget(TutorialTargetKeys.RentPanelPayButton));
        sheet.Add(owner, facts, payButton);
    }

    /// <param name="publicServiceRentDiceRoll">The die already rolled for a utility; without one, paying begins with the roll.</param>
    public void LandOnTile(Tile tile, Action payAction, int? publicServiceRentDiceRoll = null)
    {
        decision = new Decision();
        this.payAction = payAction;
        this.publicServiceRentDiceRoll = publicServiceRentDiceRoll;
        visitor = GameManager.Instance?.currentPlayer;
        Show(tile);
    }

    protected override void Fill(Tile tile)
    {
        var due = visitor?.RentDueOn(tile) ?? tile.GetRent();
        owner.Show(tile);
        facts.ShowOwned(tile, due);
        if (tile.GetTileType() == TileType.PublicService && publicServiceRentDiceRoll is null && visitor?.OwesRentOn(tile) != false)
            payButton.Label.SetLocalizedText("game.roll_for_rent");
        else
            payButton.Label.SetText(LocalizationManager.GetFormatted("game.pay_amount", due));
    }

    public override void Close()
    {
        decision.Lapse();
        base.Close();
    }
}
