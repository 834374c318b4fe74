namespace Brelta.Client;

// Brings single points of the board in line with a snapshot. The match driver calls these in a fixed order: owners,
// buildings, discounts, loans, tourism marks, offers, auction marks, and the looks last.
public partial class BoardManager
{
    public void UpdateForAuction(int tileID, bool isAuctionCandidate) => GetTileById(tileID)?.SetAuctionCandidate(isAuctionCandidate);

    /// <summary>Applies the marks of the given tiles, or all, and takes them from tiles that have a holder by now.</summary>
    public void ApplyEffectiveAuctionCandidates(IReadOnlyDictionary<int, bool>? auctionCandidates, IEnumerable<int>? tileIds = null)
    {
        if (auctionCandidates is not null)
        {
            foreach (var id in tileIds ?? auctionCandidates.Keys)
            {
                if (auctionCandidates.TryGetValue(id, out var mark))
                    UpdateForAuction(id, ResolveEffectiveAuctionCandidate(GetTileById(id), mark));
            }
        }

        ClearAuctionStickersOnOwnedTiles();
    }

    public void ClearAuctionStickersOnOwnedTiles()
    {
        foreach (var tile in tiles.Where(tile => tile.IsAuctionCandidate))
            tile.SetAuctionCandidate(ResolveEffectiveAuctionCandidate(tile, true));
    }

    public void UpdateDevelopment(int tileId, int houseCount, bool hasHotel)
    {
        if (GetTileById(tileId) is { } tile && !ShouldPreserveTwoVsTwoBrokeDevelopment(tile, houseCount, hasHotel))
            tile.SyncDevelopment(houseCount, hasHotel);
    }

    /// <summary>Takes over the buildings that the server confirms for a tile of the own team.</summary>
    [Spare]
    public void ReconcileDevelopmentFromServer(int tileId, int houseCount, bool hasHotel) => UpdateDevelopment(tileId, houseCount, hasHotel);

    /// <summary>Two against two, the partner of a broke seat plays on with its buildings, although the server clears them.</summary>
    public static bool ShouldPreserveTwoVsTwoBrokeDevelopment(Tile? tile, int houseCount, bool hasHotel) =>
        houseCount <= 0 && !hasHotel && tile is { HasAnyDevelopment: true }
        && gameManager is { ShouldShowBankTileOwnershipVisuals: false }
        && (tile.IsBankHeldTile || tile.owner?.isBroke == true);

    public void UpdateTileDiscount(int tileId, bool hasDiscount, int discountPercentage = DiscountSchedule.Percentage)
    {
        if (hasDiscount)
            GetTileById(tileId)?.ApplyDiscount(discountPercentage, showSticker: true);
        else
            GetTileById(tileId)?.ClearDiscount();
    }

    public void ApplyIranTourismTileEnteredFromSync(IReadOnlyDictionary<int, bool>? enteredByTileId)
    {
        foreach (var (id, entered) in enteredByTileId ?? new Dictionary<int, bool>())
            GetTileById(id)?.SetIranTourismTileEnteredThisGame(entered);
    }

    /// <summary>Marks the places again that the player visited before the board was brought up to date. It never clears a mark.</summary>
    public void ReconcileIranTourismTileEnteredAfterBoardSync()
    {
        if (!IranTourismMatchUiGate.ShouldShowIranTourismInMatchUi)
            return;
        var store = ServiceLocator.Get<AllData>();
        foreach (var tile in tiles.Where(tile => !tile.iranTourismTileEnteredThisGame))
        {
            var city = tile.GetIranTourismCityTileId();
            if (store.HasIranTourismMatchVisitEvidenceForBoardTile(city) || (tile.HasAnyOwnerConfig && store.TryGetIranTourismCityForBoardTile(city, out _)))
                tile.SetIranTourismTileEnteredThisGame(true);
        }
    }

    /// <summary>Puts the owner marks right, except those that are on their way or wait for their moment.</summary>
    public void SyncAllOwnerMarksFromRuntimeState()
    {
        foreach (var tile in tiles)
        {
            if (!IsRevealDeferred(tile) && !tile.ownerMarkAnimating && !tile.HasStablePlayerOwnerMarkVisual)
                tile.RefreshOwnerVisual();
        }

        foreach (var tile in tiles)
            tile.RestoreBoosterPulseIfActive();
    }

    static bool IsRevealDeferred(Tile tile) => networkGameManager?.ShouldDeferBrokeReleasedTileVisual(tile.GetId()) == true;
}
