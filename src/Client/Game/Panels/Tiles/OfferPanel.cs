/*
 * Lets the viewer choose a price around a tile's original price and offers the tile for it.
 * ShowOffer sets the limits, the starting price and the action to confirm; the plus and minus
 * buttons go through Change to Value, which keeps the limits. Confirming takes the Decision and
 * runs Offer, which tells the seat and closes the panel.
 */
namespace Brelta.Client;

/// <summary>Asks for the price of an offer, in steps around the tile's value.</summary>
public sealed class OfferPanel : TilePopup
{
    const int Step = 10;

    readonly TileSheet sheet = new();
    readonly TextPrefab descriptionText = new() { Wrap = true, Align = TextAlign.Center };
    readonly Counter tilePriceText = new() { FontSize = 110, Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, Grow = 1 };
    public readonly Button okbutton = new(null, Tone.Green, "label");
    public readonly IconButton upButton = new("icon-plus", Tone.Blue, 130);
    public readonly IconButton downButton = new("icon-minus", Tone.Blue, 130);

    Decision decision = new();
    int minPrice;
    int maxPrice;

    /// <summary>How far the price may go below and above the tile's value.</summary>
    public int minDifVal = TileFigures.OfferMargin;
    public int maxDifVal = TileFigures.OfferMargin;

    public OfferPanel()
    {
        closeButton = sheet.AddCloseButton();
        upButton.Pressed = RaisePrice;
        downButton.Pressed = LowerPrice;
        okbutton.Add(new TutorialTarget(TutorialTargetKeys.OfferPanelConfirm));
        var price = new Card { Padding = 16, Children = [new Row { Gap = 20, Children = [downButton, tilePriceText, upButton] }, new TutorialTarget(TutorialTargetKeys.OfferPanelPrice)] };
        sheet.Add(descriptionText, price, okbutton);
        Body = sheet;
    }

    /// <summary>The chosen price.</summary>
    public int Value
    {
        get => (int)tilePriceText.Value;
        private set
        {
            // Both limits must be set before, with minPrice not above maxPrice, or Math.Clamp
            // throws. The buttons then follow the clamped price, not the one asked for.
            tilePriceText.Value = Math.Clamp(value, minPrice, maxPrice);
            upButton.Interactable = Value < maxPrice;
            downButton.Interactable = Value > minPrice;
        }
    }

    public void ShowSellOffer(Tile tile) => ShowOffer(tile, "game.set_sale_price", "game.put_up_for_sale", OfferToSell);

    [Spare]
    public void ShowBuyOffer(Tile tile) => ShowOffer(tile, "game.set_price", "game.offer_price", OfferToBuy);

    void ShowOffer(Tile tile, string questionKey, string confirmKey, Action confirm)
    {
        CurrentTile = tile;
        decision = new Decision();
        okbutton.Label.SetLocalizedText(confirmKey);
        // Reads the decision field at the press, so it takes the one of the latest showing.
        okbutton.Pressed = () => decision.Take(confirm);
        sheet.Show(tile);
        descriptionText.SetText(LocalizationManager.GetFormatted(questionKey, tile.GetName()));
        // Never below zero: a tile of 60 with a margin of 100 gives 0 to 160.
        minPrice = Math.Max(0, tile.GetOriginalPrice() - minDifVal);
        maxPrice = tile.GetOriginalPrice() + maxDifVal;
        Value = tile.GetOriginalPrice();
        Open();
    }

    void RaisePrice() => Change(Step);

    void LowerPrice() => Change(-Step);

    void Change(int by)
    {
        var wanted = Value + by;
        // The setter does the limiting: from 155 with a maximum of 160, a raise asks for 165, is
        // felt as a tap and ends at 160.
        if (wanted < 0 || wanted > maxPrice)
            HapticManager.Haptic(HapticKind.LightImpact);
        Value = wanted;
    }

    void OfferToSell() => Offer(static (seat, tile, price) => seat.OfferToSellTile(tile.GetId(), price));

    [Spare]
    void OfferToBuy() => Offer(static (seat, tile, price) => seat.OfferToBuyTile(tile.GetId(), price));

    void Offer(Action<Player, Tile, int> tell)
    {
        // Without a tile or a viewer nothing is offered and the panel just closes.
        if (CurrentTile is { } tile && Viewer is { } seat)
        {
            // The new price is on the tile while the seat is told, and the old one is kept to be
            // put back if no listing comes of it.
            var before = tile.currentConfig.offerPrice;
            tile.currentConfig.offerPrice = Value;
            tell(seat, tile, Value);
            // A price stands for a listing wherever the board is saved: without one it must not stay.
            if (!IsListedBy(seat, tile))
                tile.currentConfig.offerPrice = before;
        }

        Close();
    }

    /// <summary>
    /// An offer by another seat, or no sale manager at all, counts as not listed, and Offer then
    /// restores the old price.
    /// </summary>
    static bool IsListedBy(Player seat, Tile tile) =>
        TilesForSaleManager.Instance is { } offers && offers.TryGetOffer(tile.GetId(), out var offer) && offer.Seller == seat;

    public override void Close()
    {
        decision.Lapse();
        // Read before the base closes the panel, so that closing one that isn't open triggers no
        // tutorial step.
        var wasOpen = IsOpen;
        base.Close();
        if (wasOpen)
            TutorialManager.instance?.TriggerStep(StepType.CloseSell);
    }
}
