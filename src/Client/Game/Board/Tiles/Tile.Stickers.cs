/*
 * Keeps the auction mark as a flag on the tile, but reads the for-sale state back from the sticker
 * on its display, so a tile without a display reports no sale sticker.
 */
namespace Brelta.Client;

public partial class Tile
{
    /// <summary>Can be put up for auction instead of being bought.</summary>
    bool isAuctionCandidate;

    public bool IsAuctionCandidate => isAuctionCandidate;

    public void SetAuctionCandidate(bool value)
    {
        if (isAuctionCandidate == value)
            return;
        isAuctionCandidate = value;
        tileUI?.ShowAuctionSticker(value);
    }

    public bool IsForSaleTagShowing => tileUI?.TradeSticker is { IsFullyVisible: true };

    public bool IsForSaleStickerVisible => tileUI?.TradeSticker is { IsVisible: true };

    public void SetForSale(bool value)
    {
        // Showing is passed on each time, hiding only while a sticker is visible.
        if (value || IsForSaleStickerVisible)
            tileUI?.ShowTradeSticker(value, animate: true, onComplete: null);
    }

    /// <summary>Tells when the sticker is gone; at once when there is none.</summary>
    public void FadeForSaleSticker(Action onComplete)
    {
        // Without a display this is false, so the `!` holds and onComplete still runs.
        if (IsForSaleStickerVisible)
            tileUI!.ShowTradeSticker(false, animate: true, onComplete);
        else
            onComplete();
    }

    public void HideForSaleStickerImmediate()
    {
        if (IsForSaleStickerVisible)
            tileUI!.ShowTradeSticker(false, animate: false, onComplete: null);
    }
}
