namespace Brelta.Client;

/// <summary>A running auction: the tile, the clock, and what everybody bids.</summary>
public abstract class AuctionPanel : GameUIPopup
{
    public abstract void ShowPanel(AuctionPanelData data, Action bid, Action giveUp);
    public abstract void UpdateView(AuctionPanelData data);
    public abstract void CloseAuction();

    /// <param name="delaySeconds">How long the stamp stays; below 0 for as long as the panel thinks fit.</param>
    public abstract void PlaySoldStampThenClose(float delaySeconds, Action onComplete);
}
