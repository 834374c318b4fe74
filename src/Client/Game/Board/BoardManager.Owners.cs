namespace Brelta.Client;

// Changes of ownership on behalf of syncs and bankruptcies.
public partial class BoardManager
{
    public void UpdateWithOwner(int tileID, Player? player, bool animateVisual)
    {
        if (player is null || GetTileById(tileID) is not { } tile || tile.owner == player)
            return;
        tile.OwnTile(player, animateVisual);
    }

    public void ResetTiles()
    {
        foreach (var tile in tiles)
            tile.ResetTile();
    }

    /// <summary>Takes all tiles from a seat, one after another when animated, and tells when the last is free.</summary>
    public void ResetPlayerTiles(Player player, bool animateDisown = false, Action? onComplete = null,
        float disownStartDelay = 0, float staggerBetweenTiles = 0, bool convertToBankForSale = false)
    {
        var owned = tiles.Where(tile => tile.owner == player).ToList();
        var left = owned.Count;
        if (left == 0)
        {
            Finish();
            return;
        }

        for (var i = 0; i < owned.Count; i++)
        {
            var tile = owned[i];
            var delay = animateDisown ? disownStartDelay + i * staggerBetweenTiles : 0;
            if (delay > 0)
                After(delay, () => Release(tile));
            else
                Release(tile);
        }

        void Release(Tile tile)
        {
            if (convertToBankForSale)
            {
                tile.ReleasePlayerOwnershipForBankConversion(clearIranTourismEnteredMatchState: false);
                ConvertTileToBankOffer(tile);
                CountDown();
            }
            else
            {
                tile.ResetTile(animateDisown, CountDown, clearIranTourismEnteredMatchState: false);
            }
        }

        void CountDown()
        {
            if (--left == 0)
                Finish();
        }

        void Finish()
        {
            CheckTiles();
            onComplete?.Invoke();
        }
    }

    /// <summary>The bank puts a tile up for sale at its value.</summary>
    public void ConvertTileToBankOffer(Tile? tile)
    {
        if (tile is null || gameManager is not { ShouldShowBankTileOwnershipVisuals: true, bankPlayerConfig: { } bank })
            return;
        var price = tile.GetOriginalPrice();
        tile.ConvertToBankForSale(bank, price, animateVisual: true);
        // Online, the entry in the server's log registers the offer.
        if (networkGameManager?.UsesAuthoritativeMatchLogOpcodes != true)
            TilesForSaleManager.Instance?.RegisterBankOffer(tile.GetId(), price);
    }
}
