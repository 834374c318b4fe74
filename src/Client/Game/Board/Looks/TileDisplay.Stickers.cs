namespace Brelta.Client;

/// <summary>The tags beside the tile. They come and go with a motion, and each exists once.</summary>
public sealed partial class TileDisplay
{
    TileScaleVisual? auctionSticker;
    TileScaleVisual? discountSticker;
    TileScaleVisual? loanSticker;

    public TileScaleVisual? TradeSticker { get; private set; }

    TileScaleVisual?[] TagsBeside => [auctionSticker, discountSticker, TradeSticker];

    /// <summary>In front of a popup they would cover it, and it says the same.</summary>
    float AlphaOfTagsBeside => Parent == tile ? 1 : 0;

    TileScaleVisual NewSticker(string key, Color color, Color letters) =>
        Add(new TileSticker(key, color, letters) { Place = TileSticker.BesideTile(side), Alpha = AlphaOfTagsBeside });

    public void ShowAuctionSticker(bool show) =>
        (auctionSticker ??= NewSticker("tile.sticker.auction", Look.Blue, Color.White)).SetVisible(show, animate: false);

    public void ShowTradeSticker(bool show, bool animate, Action? onComplete) =>
        (TradeSticker ??= NewSticker("tile.sticker.for_sale", Look.Gold, Look.Ink)).SetVisible(show, animate, onComplete);

    public void ShowDiscountSticker(bool show)
    {
        if (!show && discountSticker is null)
            return;
        (discountSticker ??= NewSticker("tile.sticker.discount", Look.Red, Color.White)).SetVisible(show, animate: false);
        face.Refresh();
    }

    /// <summary>Lies across the face, which loses its colour.</summary>
    public void ShowLoanSticker(bool show, bool animate)
    {
        face.Grey = show;
        if (show || loanSticker is not null)
            (loanSticker ??= Add(new TileSticker("tile.sticker.loan", Look.DarkGrey, Color.White) { Place = TileSticker.AcrossTile(side) })).SetVisible(show, animate);
    }
}
