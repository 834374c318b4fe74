namespace Brelta.Client;

public sealed partial class TileDisplay
{
    TileScaleVisual? discountSticker;
    TileScaleVisual? loanSticker;

    public TileScaleVisual? AuctionSticker { get; private set; }

    public TileScaleVisual? TradeSticker { get; private set; }

    public void ShowAuctionSticker(bool show) => (AuctionSticker ??= Add(new TileScaleVisual())).SetVisible(show, animate: false);

    public void ShowTradeSticker(bool show, bool animate, Action? onComplete) =>
        (TradeSticker ??= Add(new TileScaleVisual())).SetVisible(show, animate, onComplete);

    public void ShowDiscountSticker(bool show)
    {
        if (show || discountSticker is not null)
            (discountSticker ??= Add(new TileScaleVisual())).SetVisible(show, animate: false);
    }

    public void ShowLoanSticker(bool show, bool animate)
    {
        if (show || loanSticker is not null)
            (loanSticker ??= Add(new TileScaleVisual())).SetVisible(show, animate);
    }
}
