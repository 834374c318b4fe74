/*
 * Describes each tile as a key and a value for storing, and finds the tiles on which a
 * BoardSnapshot disagrees with the board. ServerBoardSnapshotDiffers and CollectDifferingTileIds
 * both put the ids that the snapshot mentions to TileDiffersFromServerSnapshot, which compares the
 * holder and then each further point. Nothing here changes a tile.
 */
namespace Brelta.Client;

// Writes the board for saved matches and compares it with what the server says.
public partial class BoardManager
{
    public Dictionary<string, string> GetTileData() => tiles.Select(Describe).ToDictionary(tile => tile.Key, tile => tile.Value);

    /// <summary>
    /// The bank is tested before HasOwner, so its tiles get the bank's marker and not a seat. Seats
    /// are written in the numbering of the whole match.
    /// </summary>
    static TileSnapshot Describe(Tile tile) => new()
    {
        TileId = tile.GetId(),
        IsAuctionCandidate = tile.IsAuctionCandidate,
        Owner = GameManager.IsBankOwnerConfig(tile.currentConfig.Owner) ? TileSnapshot.BankOwner
            : tile.HasOwner ? GlobalSeat(tile.GetOwnerIndex()) : TileSnapshot.NoOwner,
        HouseCount = tile.GetHouseCount(),
        HasHotel = tile.HasHotel,
        HasDiscount = tile.HasDiscount,
        OfferPrice = tile.GetOfferPrice(),
        IsInLoan = tile.IsInLoan,
        IsTourismEntered = tile.iranTourismTileEnteredThisGame,
    };

    /// <summary>
    /// Without a network game the local seat number is used as it is.
    /// </summary>
    static int GlobalSeat(int localSeat) => networkGameManager?.GlobalSeatFromLocalSeat(localSeat) ?? localSeat;

    /// <summary>Whether anything that the snapshot speaks about is different here.</summary>
    public bool ServerBoardSnapshotDiffers(BoardSnapshot snapshot, bool compareFullAuctionSet = false)
    {
        var spokenOf = snapshot.TileIds.ToList();
        // With no tiles or nothing spoken of there is nothing to compare, even if the full auction
        // set was asked for.
        if (tiles.Count == 0 || spokenOf.Count == 0)
            return false;
        // The check by id passes over tiles that the snapshot doesn't mention; the full comparison
        // also finds an auction mark that exists only here.
        return spokenOf.Exists(id => TileDiffersFromServerSnapshot(id, snapshot))
            || (compareFullAuctionSet && snapshot.auctionCandidates is { } marks && FullAuctionCandidateSetDiffers(marks));
    }

    public HashSet<int> CollectDifferingTileIds(BoardSnapshot snapshot) =>
        [.. snapshot.TileIds.Where(id => TileDiffersFromServerSnapshot(id, snapshot))];

    public bool TileDiffersFromServerSnapshot(int tileId, BoardSnapshot snapshot)
    {
        // An id that the board doesn't have counts as a difference.
        if (GetTileById(tileId) is not { } tile)
            return true;
        return HolderDiffers(tile, snapshot)
            || Differs(snapshot.devData, (tile.GetHouseCount(), tile.HasHotel))
            || Differs(snapshot.tileDiscounts, tile.HasDiscount)
            || Differs(snapshot.tileLoans, tile.IsInLoan)
            || Differs(snapshot.iranTourismTileEntered, tile.iranTourismTileEnteredThisGame)
            || (snapshot.auctionCandidates?.TryGetValue(tileId, out var mark) == true && ResolveEffectiveAuctionCandidate(tile, mark) != tile.IsAuctionCandidate);

        // What a snapshot doesn't mention is no difference.
        bool Differs<T>(Dictionary<int, T>? values, T own) where T : notnull => values?.TryGetValue(tileId, out var value) == true && !value.Equals(own);
    }

    /// <summary>
    /// Unlike the other points, silence counts here: a tile missing from the bank's entries is
    /// taken as not the bank's, and one missing from the owners as -1. A tile held by seat 2
    /// without any entry therefore differs.
    /// </summary>
    static bool HolderDiffers(Tile tile, BoardSnapshot snapshot)
    {
        var id = tile.GetId();
        var price = snapshot.bankOwnedTilesForSale?.TryGetValue(id, out var found) == true ? found : (int?)null;
        if (IsLocalBankOwned(tile) != price.HasValue)
            return true;
        // Both sides agree on the bank by now. A price of 0 is still an entry, so it is compared
        // and not taken for a missing one.
        if (price is not null)
            return price != tile.GetOfferPrice();
        return (snapshot.tilesWithOwner?.TryGetValue(id, out var owner) == true ? owner : -1) != tile.GetOwnerIndex();
    }

    public static bool IsLocalBankOwned(Tile? tile) => GameManager.IsBankOwnerConfig(tile?.currentConfig.Owner);

    public bool FullAuctionCandidateSetDiffers(IReadOnlyDictionary<int, bool> auctionCandidates)
    {
        // Marks count only where they can still hold. If 3 and 5 are marked but 5 has an owner,
        // just 3 remains, and the board agrees only when 3 is its sole candidate. Unknown ids drop
        // out.
        var sent = auctionCandidates.Where(mark => ResolveEffectiveAuctionCandidate(GetTileById(mark.Key), mark.Value)).Select(mark => mark.Key);
        return !tiles.Where(tile => tile.IsAuctionCandidate).Select(tile => tile.GetId()).ToHashSet().SetEquals(sent);
    }

    /// <summary>A mark may arrive after the tile was bought.</summary>
    public static bool ResolveEffectiveAuctionCandidate(Tile? tile, bool serverAuctionFlag) =>
        serverAuctionFlag && tile is { HasOwner: false, IsBankOwnedForSale: false };
}
