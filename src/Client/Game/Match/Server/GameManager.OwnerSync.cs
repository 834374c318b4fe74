namespace Brelta.Client;

// Whose tile it is, as the server says.
public partial class GameManager
{
    /// <summary>Takes over new owners and the bank's tiles, and nothing else: the server tells of purchases as they happen.</summary>
    public void ApplyLiveOwnershipDeltaFromSnapshot(BoardSnapshot snapshot)
    {
        if (boardManager is not { } board)
            return;
        var owners = new BoardSnapshot
        {
            tilesWithOwner = snapshot.tilesWithOwner,
            bankOwnedTilesForSale = snapshot.bankOwnedTilesForSale,
            disownedTileIds = snapshot.disownedTileIds,
        };
        var differing = board.CollectDifferingTileIds(owners);
        if (differing.Count == 0)
            return;
        foreach (var id in differing)
            ApplyHolder(snapshot, id);
        board.ClearAuctionStickersOnOwnedTiles();
        board.SyncAllOwnerMarksFromRuntimeState();
    }

    void ReassertOwnershipFromServerSnapshot(BoardManager board, BoardSnapshot snapshot)
    {
        RollbackUnconfirmedPredictedBuysAgainstSnapshot(snapshot);
        foreach (var id in (snapshot.bankOwnedTilesForSale ?? []).Keys.Union((snapshot.tilesWithOwner ?? []).Keys))
            ApplyHolder(snapshot, id);
        foreach (var id in snapshot.disownedTileIds ?? [])
            ClearLocalOwnershipIfServerUnowned(board, snapshot, id);
    }

    /// <summary>Confirms each purchase that this device has shown ahead of the server, or takes it back with its money.</summary>
    void RollbackUnconfirmedPredictedBuysAgainstSnapshot(BoardSnapshot snapshot)
    {
        foreach (var seat in playerList.Where(seat => seat.HasPendingPredictedBuy()))
        {
            var tile = seat.PendingPredictedBuyTileId;
            if (snapshot.tilesWithOwner?.TryGetValue(tile, out var owner) == true && GetPlayerAtIndex(owner) == seat)
                seat.ConfirmPredictedBuyFromServer(tile);
            else
                seat.RollbackPendingPredictedBuyIfAny();
        }
    }

    void ApplyHolder(BoardSnapshot snapshot, int id)
    {
        if (snapshot.bankOwnedTilesForSale?.TryGetValue(id, out var price) == true)
        {
            ApplyBankTileFromServerSnapshot(id, price);
        }
        else if (snapshot.tilesWithOwner?.TryGetValue(id, out var index) == true)
        {
            if (GetPlayerAtIndex(index) is { } seat)
                seat.ConfirmPredictedBuyFromServer(id);
            else
                thisPlayer?.ClearPredictedBuyPending(id);
        }
    }

    /// <summary>Frees a tile that belongs to nobody any more. Two against two, a team keeps the tiles of its broke member.</summary>
    void ClearLocalOwnershipIfServerUnowned(BoardManager board, BoardSnapshot snapshot, int id)
    {
        if (is2Versus2Mode || snapshot.tilesWithOwner?.ContainsKey(id) == true || board.GetTileById(id) is not { HasOwner: true } tile
            || ShouldPreserveBankForSaleTileOnDisown(id, tile, snapshot))
            return;
        tile.owner!.ClearPredictedBuyPending(id);
        tile.ResetTile();
    }

    static bool ShouldPreserveBankForSaleTileOnDisown(int id, Tile tile, BoardSnapshot snapshot) =>
        snapshot.bankOwnedTilesForSale?.ContainsKey(id) == true || tile.IsBankOwnedForSale || TilesForSaleManager.Instance?.IsBankOffer(id) == true;

    /// <param name="price">0 for a tile that the bank keeps, to collect its rent.</param>
    void ApplyBankTileFromServerSnapshot(int id, int price)
    {
        // Tiles of a broke seat that are on their way to the bank arrive there in their own time.
        if (!ShouldShowBankTileOwnershipVisuals || networkGameManager.ShouldDeferBrokeReleasedTileVisual(id) || boardManager?.GetTileById(id) is not { } tile)
            return;
        if (price < 1)
        {
            tile.ConvertToBankForRent(bankPlayerConfig, animateVisual: false);
            return;
        }

        if (tile.HasOwner)
            tile.ReleasePlayerOwnershipForBankConversion(clearIranTourismEnteredMatchState: false);
        tile.ConvertToBankForSale(bankPlayerConfig, price, animateVisual: false);
    }
}
