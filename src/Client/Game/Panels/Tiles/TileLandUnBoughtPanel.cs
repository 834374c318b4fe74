namespace Brelta.Client;

/// <summary>A seat landed on a tile that nobody holds: buy it, pass, or offer it to everybody.</summary>
public sealed class TileLandUnBoughtPanel : TileFactsPopup
{
    /// <summary>With fewer seconds left nothing can be bought: the purchase would race the end of the turn.</summary>
    const float PayButtonMinTurnSeconds = 1.5f;
    const double ClockLookSeconds = 0.1;

    public readonly Button payButton = new(null, Tone.Green, "money-bag");
    public readonly Button auctionButton = new("game.offer_in_auction", Tone.Gold, "icon-gavel", ButtonSize.Small) { Grow = 1 };
    readonly Button passButton = new("game.pass", Tone.Grey, size: ButtonSize.Small) { Grow = 1 };
    readonly TextPrefab auctionText = new(fontSize: Look.Small) { Align = TextAlign.Center, Color = Look.SoftInk };

    Decision decision = new();
    Timer? clockLook;
    Action? payAction;
    Action? passAction;

    /// <summary>The seat that is asked. A late press must not buy for the next one.</summary>
    Player? seat;

    public TileLandUnBoughtPanel()
    {
        closeButton = passButton;
        facts.Add(new TutorialTarget(TutorialTargetKeys.BuyPanelHighlight));
        payButton.Add(new TutorialTarget(TutorialTargetKeys.BuyPanelBuyButton));
        payButton.Pressed = ClickOnPay;
        auctionButton.Icon!.Tint = Look.Ink;
        sheet.Add(facts, payButton, new Row { Gap = 24, Children = [passButton, auctionButton] }, auctionText);
    }

    /// <param name="auctionEntryCost">The first bid, which the seat makes by starting the auction.</param>
    public void LandOnTile(Tile tile, Action payAction, Action endTurn, Action? auctionAction, bool showAuctionButton, int auctionEntryCost)
    {
        decision = new Decision();
        this.payAction = payAction;
        passAction = endTurn;
        seat = GameManager.Instance?.currentPlayer;
        auctionButton.Pressed = () =>
        {
            if (decision.IsOpen)
                auctionAction?.Invoke();
        };
        auctionButton.Active = auctionText.Active = showAuctionButton && auctionAction is not null;
        auctionText.SetText(LocalizationManager.GetFormatted("game.auction_starting_price_dravo", auctionEntryCost));
        Show(tile);
        SetLandingButtonsInteractable(!IsAwaitingServerAuctionStart);
        clockLook?.Cancel();
        clockLook = Every(ClockLookSeconds, () => RefreshPayButtonForTurnTimer(), ClockKind.Real);
    }

    protected override void Fill(Tile tile)
    {
        facts.ShowForSale(tile);
        payButton.Label.SetText(LocalizationManager.GetFormatted("game.buy_for", tile.GetPrice()));
    }

    /// <summary>The server was asked to put this very tile up for auction.</summary>
    public bool IsAwaitingServerAuctionStart => CurrentTile is { } tile
        && GameManager.Instance?.auctionManager.Live() is { IsAwaitingServerAuctionStart: true } auctions
        && auctions.awaitingServerAuctionStartTileId == tile.GetId();

    public void SetLandingButtonsInteractable(bool enabled)
    {
        auctionButton.Interactable = passButton.Interactable = enabled;
        RefreshPayButtonForTurnTimer(forceDisabled: !enabled);
    }

    public void RefreshPayButtonForTurnTimer(bool forceDisabled = false)
    {
        payButton.Interactable = !forceDisabled && IsAskedNow;
        payButton.Refused = !CanAfford;
    }

    /// <summary>The seat can still answer: it is its turn, with enough time left. In the tutorial there is no limit.</summary>
    bool IsAskedNow => !IsAwaitingServerAuctionStart && seat is { IsMyTurn: true }
        && (seat.isTutorial || seat.HasTurnTimeAtLeast(PayButtonMinTurnSeconds));

    bool CanAfford => CurrentTile is not { } tile || seat?.CanSpendMoney(tile.GetPrice()) == true;

    public bool CanExecutePayAction => IsAskedNow && CanAfford;

    void ClickOnPay()
    {
        if (CanExecutePayAction)
            decision.Take(payAction);
        else if (decision.IsOpen)
            TryToastCantAffordCurrentTile();
    }

    void TryToastCantAffordCurrentTile()
    {
        if (!CanAfford && seat is { IsMyTurn: true, isBroke: false })
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get("common.don_t_have_enough_money"));
    }

    /// <summary>Its cross decides.</summary>
    public override BackKey BackKey => BackKey.PassesBy;

    /// <summary>Closing it by hand means to pass.</summary>
    public override void ClosePopup() => decision.Take(() =>
    {
        Close();
        passAction?.Invoke();
    });

    public override void Close()
    {
        decision.Lapse();
        clockLook?.Cancel();
        base.Close();
    }
}
