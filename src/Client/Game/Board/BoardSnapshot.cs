namespace Brelta.Client;

/// <summary>
/// What a saved match or the server says about the board, by tile. A missing collection or entry says nothing about that
/// point: it is not a "no".
/// </summary>
public sealed class BoardSnapshot
{
    /// <summary>The owners by their seat on this device.</summary>
    public Dictionary<int, int>? tilesWithOwner;

    /// <summary>The bank's tiles and the prices it asks; 0 for one that it keeps.</summary>
    public Dictionary<int, int>? bankOwnedTilesForSale;

    public Dictionary<int, bool>? auctionCandidates;
    public Dictionary<int, (int Houses, bool HasHotel)>? devData;
    public Dictionary<int, bool>? tileDiscounts;
    public Dictionary<int, bool>? tileLoans;
    public Dictionary<int, bool>? iranTourismTileEntered;

    /// <summary>Tiles that belong to nobody. Only part updates list them.</summary>
    public HashSet<int>? disownedTileIds;

    /// <summary>What seats ask for the tiles that they offer.</summary>
    public Dictionary<int, int>? playerMarketplaceListings;

    /// <summary>All tiles that are spoken of.</summary>
    public IEnumerable<int> TileIds => FlaggedTileIds.Union(Keys(tilesWithOwner)).Union(Keys(bankOwnedTilesForSale)).Union(disownedTileIds ?? []);

    /// <summary>All of which more is said than who holds them.</summary>
    public IEnumerable<int> FlaggedTileIds =>
        Keys(auctionCandidates).Union(Keys(devData)).Union(Keys(tileDiscounts)).Union(Keys(tileLoans)).Union(Keys(iranTourismTileEntered));

    static IEnumerable<int> Keys<T>(Dictionary<int, T>? values) => values is null ? [] : values.Keys;

    /// <summary>Sorts the entries of a saved match, or of a message that updates a part of one.</summary>
    /// <param name="toLocalSeat">From a seat's number in the whole match to its place on this device.</param>
    public static BoardSnapshot Read(IReadOnlyDictionary<string, string> state, Func<int, int> toLocalSeat, bool isPartial = false, bool hasBankTiles = true)
    {
        var snapshot = new BoardSnapshot
        {
            tilesWithOwner = [],
            bankOwnedTilesForSale = [],
            auctionCandidates = [],
            devData = [],
            tileDiscounts = [],
            tileLoans = [],
            iranTourismTileEntered = [],
            disownedTileIds = isPartial ? [] : null,
            playerMarketplaceListings = [],
        };
        foreach (var (key, value) in state)
        {
            if (TileSnapshot.TryRead(key, value, out var tile))
                snapshot.Add(tile, toLocalSeat, isPartial, hasBankTiles);
        }

        return snapshot;
    }

    void Add(TileSnapshot tile, Func<int, int> toLocalSeat, bool isPartial, bool hasBankTiles)
    {
        var id = tile.TileId;
        auctionCandidates![id] = tile.IsAuctionCandidate;
        if (tile.Owner >= 0)
        {
            tilesWithOwner![id] = toLocalSeat(tile.Owner);
            if (tile.OfferPrice > 0)
                playerMarketplaceListings![id] = tile.OfferPrice;
        }
        else if (tile.Owner == TileSnapshot.BankOwner)
        {
            if (hasBankTiles)
                bankOwnedTilesForSale![id] = tile.OfferPrice;
        }
        else
        {
            disownedTileIds?.Add(id);
        }

        if (!isPartial || tile.FieldCount >= 3)
            devData![id] = (tile.HouseCount, tile.HasHotel);
        if (tile.FieldCount >= 4)
            tileDiscounts![id] = tile.HasDiscount;
        if (tile.FieldCount >= 6)
            tileLoans![id] = tile.IsInLoan;
        if (tile.FieldCount >= 7)
            iranTourismTileEntered![id] = tile.IsTourismEntered;
    }
}
