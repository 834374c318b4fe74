namespace Brelta.Client.Tests;

/// <summary>
/// Plays the seat of the person at this device by pressing what is on the screen, and notes what it decided. Where there is
/// a choice, it takes what it has not tried yet.
/// </summary>
sealed class PersonAtTable(HeadlessHost host)
{
    public readonly HashSet<string> Decisions = [];

    static GameManager Match => GameManager.Instance!;

    /// <summary>The seat that this person plays. Around one device that is whoever's turn it is.</summary>
    static Player Me => Match.currentPlayer is { isPlayablePlayer: true } current ? current : Match.thisPlayer!;

    static T? Open<T>() where T : GameUIPopup => GameUICache.TryGet<T>(out var panel) && panel.IsOpen ? panel : null;

    /// <summary>Presses one thing, if there is anything to press.</summary>
    public void Act()
    {
        if (Open<AuctionPanel>() is { } auction)
            Bid(auction);
        else if (Me.HasToRaiseMoney && Me.TilesThatBringMoney.FirstOrDefault(tile => tile.HasAnyDevelopment) is { } built)
            Choose((Open<TileColorSetPanel>()?.sellButton, "sell"), (Open<TileDetailBoughtPanel>()?.buildButton, "plan"), (built.tileUI, "raise"));
        else if (Open<TileLandUnBoughtPanel>() is { } offer)
            Choose((offer.auctionButton, "auction"), (offer.closeButton!, "pass"), (offer.payButton, "buy"));
        else if (Open<TileLandBoughtPanel>() is { } rent)
            Choose((rent.payButton, "rent"));
        else if (Open<TileTaxPanel>() is { } tax)
            Choose((tax.payButton, "tax"));
        else if (Open<ChanceCardPanel>() is { } chance)
            Choose((chance.reDrawButton, "redraw"), (chance.okButton, "card"));
        else if (Open<BreakJail>() is { } jail)
            Choose((jail.useCardScapeWay.okButton, "escape card"), (jail.tryChanceScapeWay.okButton, "luck"));
        else if (Open<TileColorSetPanel>() is { } building)
            Choose((building.buildButton, "build"), (building.closeButton!, "look-up"));
        else if (Open<TileDetailBoughtPanel>() is { } details)
            Choose((details.buildButton, "plan"), (details.closeButton!, "look-away"));
        else if (Me.dice.IsClickable && !Decisions.Contains("look-at-tile") && GroupToBuildOn()?.tileUI is { } street)
            Choose((street, "look-at-tile"));
        else if (Me.dice.IsClickable)
            Choose((Me.dice, "roll"));
        else if (Me.pawn.Pressed is not null)
            Choose((Me.pawn, "walk"));
    }

    static Tile? GroupToBuildOn() => Match.boardManager!.GetStreetTiles().FirstOrDefault(street =>
        street.owner == Me && street.CanBuildHouse(Me) && !Match.boardManager.AnyOwnedStreetInColorInLoan(street.GetTileColor(), Me));

    void Bid(AuctionPanel auction) =>
        Choose((auction.bidButton, "bid"), (auction.giveUpButton, "give-up"));

    void Choose(params (Node? Button, string Name)[] ways)
    {
        var open = ways.Where(way => CanPress(way.Button)).ToArray();
        if (open.Length == 0)
            return;
        var (button, name) = open.FirstOrDefault(way => !Decisions.Contains(way.Name), open[^1]);
        host.Press(button!);
        Decisions.Add(name);
    }

    /// <summary>Whether a person sees the button, can reach it, and would try it.</summary>
    bool CanPress(Node? button)
    {
        if (button is not { ActiveInTree: true } || button is Button { Refused: true } or Button { Interactable: false })
            return false;
        var reached = host.Input.NodeAt(button.ScreenRect.Center);
        return reached is not null && (reached.IsWithin(button) || button.IsWithin(reached));
    }
}
