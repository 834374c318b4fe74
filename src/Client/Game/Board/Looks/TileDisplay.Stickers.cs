namespace Brelta.Client;

// The tags beside the tile. They come and go with a motion, and each exists once.
public sealed partial class TileDisplay
{
    TileScaleVisual? auctionSticker;
    TileScaleVisual? discountStickerInstance;
    TileScaleVisual? tradeSticker;
    TileScaleVisual? loanSticker;

    public TileScaleVisual? TradeSticker => tradeSticker;

    TileScaleVisual?[] TagsBeside => [auctionSticker, discountStickerInstance, tradeSticker];

    /// <summary>
    /// The owner's mark and the tags show only while the tile lies on the board. Lifted in front of a popup they would cover it, and it says
    /// the same.
    /// </summary>
    float AlphaOfSignsBeside => Parent == tile ? 1 : 0;

    public void ShowAuctionSticker(bool show) => ShowTag(ref auctionSticker, show, "tile.sticker.auction", Look.Blue, Color.White);

    public void ShowTradeSticker(bool show, bool animate, Action? onComplete) =>
        ShowTag(ref tradeSticker, show, "tile.sticker.for_sale", Look.Gold, Look.Ink, animate, onComplete);

    public void ShowDiscountSticker(bool show)
    {
        ShowTag(ref discountStickerInstance, show, "tile.sticker.discount", Look.Red, Color.White);
        face.Refresh();
    }

    void ShowTag(ref TileScaleVisual? tag, bool show, string key, Color color, Color letters, bool animate = false, Action? onComplete = null)
    {
        if (show)
            tag ??= Add(new TileSticker(key, color, letters) { Alpha = AlphaOfSignsBeside }.Along(side, face.HasBand, AwayFromCorner));
        tag?.SetVisible(show, animate, onComplete);
        // Around the corner of the board, a neighbour's mark would cover it.
        tile.Layer = TagsBeside.Any(beside => beside is { IsVisible: true }) ? 1 : 0;
    }

    /// <summary>Lies across the face, which loses its colour.</summary>
    public void ShowLoanSticker(bool show, bool animate)
    {
        face.Grey = show;
        if (show || loanSticker is not null)
            (loanSticker ??= Add(new TileSticker("tile.sticker.loan", Look.DarkGrey, Color.White) { Place = TileSticker.AcrossTile(side) })).SetVisible(show, animate);
    }
}
