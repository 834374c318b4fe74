/*
 * Shows an owned tile with its owner, figures, loan notice and sale listing, and the actions open
 * to the viewer. Fill decides what is visible from ownership, listing, loan and game mode. A
 * button whose action is refused stays visible and pressable: the refusal methods give a text key
 * or null, Fill uses them to mark the button, and Try asks again at the press to report the reason
 * or act. The actions close this panel before they open the next one.
 */
namespace Brelta.Client;

/// <summary>The details of a tile that somebody holds, with what its owner and others can do.</summary>
public sealed partial class TileDetailBoughtPanel : TileFactsPopup
{
    readonly OwnerRow owner = new();
    readonly TextPrefab loanInfoText = new(fontSize: Look.Small) { Wrap = true, Grow = 1 };
    readonly RowCard loanSectionRoot;
    public readonly Button sellbutton = new("game.offer_for_sale", Tone.Gold, size: ButtonSize.Small) { Grow = 1 };
    public readonly Button buildButton = new("game.build", Tone.Green, size: ButtonSize.Small) { Grow = 1 };
    public readonly Button loanButton = new("game.loan", Tone.Blue, size: ButtonSize.Small) { Grow = 1 };
    readonly Row actions;

    public TileDetailBoughtPanel()
    {
        closeButton = sheet.AddCloseButton();
        loanSectionRoot = new RowCard(new Image("bank") { Width = 54, Height = 54 }, loanInfoText);
        actions = new Row { Gap = 16, Children = [sellbutton, buildButton, loanButton] };
        forSaleContainer.Add(forSaleStatusText, forSaleBuyButton, forSaleCancelButton);
        sheet.Add(owner, facts, loanSectionRoot, forSaleContainer, actions);
        facts.Add(new TutorialTarget(TutorialTargetKeys.OwnedTileFacts));
        sellbutton.Add(new TutorialTarget(TutorialTargetKeys.OwnedTileSellButton));
        buildButton.Add(new TutorialTarget(TutorialTargetKeys.OwnedTileBuildButton));
        sellbutton.Pressed = () => Try(SellRefusal, OfferToSell);
        buildButton.Pressed = () => Try(BuildRefusal, OpenBuilding);
        // A loan has no reason for refusal here; Fill hides the button where it isn't offered.
        loanButton.Pressed = () => Try(static _ => null, OpenLoan);
        forSaleBuyButton.Pressed = Buy;
        forSaleCancelButton.Pressed = () => Try(static _ => null, CancelListing);
    }

    static GameManager? Manager => GameManager.Instance;

    /// <summary>
    /// Without a manager the mode is None, which also turns the marketplace off.
    /// </summary>
    static GameMode Mode => Manager?.gameState.gameMode ?? GameMode.None;

    /// <summary>People around one device trade by word of mouth.</summary>
    static bool HasMarketplace => Mode is not (GameMode.None or GameMode.OfflinePlayer);

    public void ShowTile(Tile tile)
    {
        Show(tile);
        // Whether the tile is listed is known only once ShowListing has set the container, so this
        // follows Show.
        if (tile.IsOwnedByPlayerOrTeammate(Viewer) && !forSaleContainer.Active)
            TutorialManager.instance?.TriggerStep(StepType.ClickOnBoughTile);
    }

    protected override void Fill(Tile tile)
    {
        var isOwn = tile.IsOwnedByPlayerOrTeammate(Viewer);
        owner.Show(tile);
        facts.ShowOwned(tile);
        ShowListing(tile, isOwn);
        // ShowListing has just set this, so it can't be read any earlier. The loan notice and two
        // of the buttons depend on it.
        var isListed = forSaleContainer.Active;

        // Not shown in a game against bots or around one device, nor while the listing takes its
        // place.
        loanSectionRoot.Active = !isListed && tile.IsInLoan && HasMarketplace && Mode != GameMode.OfflineBot;
        loanInfoText.SetLocalizedText(isOwn ? "game.pay_off_debt_bank_unmortgage" : "game.this_property_mortgaged_bank_so");

        // Whoever is out receives nothing any more, even where the partner plays on, and so has nothing to trade.
        var isInPlay = isOwn && Viewer is { isBroke: false };
        sellbutton.Active = isInPlay && !isListed && HasMarketplace;
        sellbutton.Refused = SellRefusal(tile) is not null;
        // Unlike the other two, this button stays while the tile is listed; BuildRefusal then asks
        // to cancel the sale first.
        buildButton.Active = isInPlay && HasMarketplace && tile.GetTileType() == TileType.Street;
        buildButton.Refused = BuildRefusal(tile) is not null;
        // Doesn't ask for a marketplace, so people around one device can take loans too, in
        // difficult mode.
        loanButton.Active = isInPlay && !isListed && Manager is { IsDifficultMode: true };
        loanButton.Label.SetLocalizedText(tile.IsInLoan ? "game.pay_back" : "game.loan");
        actions.Active = sellbutton.Active || buildButton.Active || loanButton.Active;
    }

    static string? SellRefusal(Tile tile) => Viewer?.SaleRefusal(tile);

    /// <summary>
    /// Gives the first reason that holds, or null if building is allowed. The tile's own loan is
    /// checked before loans in the whole color, so that the message speaks of this tile where it
    /// can. Fill calls this for tiles of other types too, so boardManager must be set even where
    /// the button stays hidden.
    /// </summary>
    static string? BuildRefusal(Tile tile)
    {
        var board = tile.boardManager!;
        var color = tile.GetTileColor();
        if (board.AnyOwnedStreetInColorListedForSale(color, Viewer))
            return "game.cancel_sale";
        if (tile.IsInLoan)
            return "game.this_property_mortgaged_bank_pay";
        if (board.AnyOwnedStreetInColorInLoan(color, Viewer))
            return "game.one_this_color_s_properties";
        return board.IsColorFullyOwned(color, Viewer) ? null : "game.need_all_properties_this_color";
    }

    /// <summary>Does it, or says why not. A closed panel, which can still be seen for a moment, does nothing.</summary>
    void Try(Func<Tile, string?> refusal, Action<Tile> act)
    {
        if (CurrentTile is not { } tile)
            return;
        if (refusal(tile) is { } reason)
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get(reason));
        else
            act(tile);
    }

    public void OfferToSell(Tile tile)
    {
        // The tile comes as an argument, so the next panel doesn't depend on what Close leaves in
        // CurrentTile.
        Close();
        tile.boardManager?.offerPanel?.ShowSellOffer(tile);
        TutorialManager.instance?.TriggerStep(StepType.OfferToSell);
    }

    [Spare]
    public void OfferToBuy(Tile tile)
    {
        Close();
        tile.boardManager?.offerPanel?.ShowBuyOffer(tile);
    }

    void OpenBuilding(Tile tile)
    {
        Close();
        // Without a viewer the panel only closes.
        if (Viewer is { } viewer)
            tile.boardManager?.ShowColorSetPanel(tile.GetTileColor(), viewer);
    }

    void OpenLoan(Tile tile)
    {
        Close();
        tile.boardManager?.tileLoanPanel?.ShowForTile(tile);
    }

    public void CloseWithOfferPanel()
    {
        GameUICache.CloseIfOpen<OfferPanel>();
        Close();
    }

    public override void Close()
    {
        // Stops the wait for an answer, which would otherwise run out and refresh a panel that is
        // already closed. It doesn't take back a purchase already sent.
        marketplaceAnswer?.Cancel();
        base.Close();
        Viewer?.TryRestorePawnMoveHintsAfterTileInspection();
    }
}
