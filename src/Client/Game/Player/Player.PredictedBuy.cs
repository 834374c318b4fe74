namespace Brelta.Client;

// A purchase that the seat shows before the server has confirmed it.
public partial class Player
{
    const int NoTile = -1;

    int pendingPredictedBuyPrice;

    public int PendingPredictedBuyTileId { get; private set; } = NoTile;

    /// <param name="tileId">None for any.</param>
    public bool HasPendingPredictedBuy(int? tileId = null) => PendingPredictedBuyTileId != NoTile && (tileId ?? PendingPredictedBuyTileId) == PendingPredictedBuyTileId;

    public void MarkPredictedBuyPending(int tileId, int pricePaid) => (PendingPredictedBuyTileId, pendingPredictedBuyPrice) = (tileId, pricePaid);

    public void ClearPredictedBuyPending(int? tileId = null)
    {
        if (HasPendingPredictedBuy(tileId))
            PendingPredictedBuyTileId = NoTile;
    }

    /// <summary>The tile is the seat's. It was paid for before, or is by the message that tells of the purchase.</summary>
    public void ConfirmPredictedBuyFromServer(int tileId)
    {
        ClearPredictedBuyPending(tileId);
        if (board.GetTileById(tileId) is { } tile && tile.owner != this)
            tile.BuyTile(this, animateVisual: false);
    }

    /// <summary>The server knows nothing of it: the tile goes, and the money comes back, once.</summary>
    public void RollbackPendingPredictedBuyIfAny()
    {
        if (!HasPendingPredictedBuy())
            return;
        var (tile, price) = (board.GetTileById(PendingPredictedBuyTileId), pendingPredictedBuyPrice);
        ClearPredictedBuyPending();
        if (tile?.owner == this)
            tile.DisOwnTile();
        RecieveMoney(price, isFromBank: true, playFx: false);
    }
}
