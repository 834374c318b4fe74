/*
 * Decides whether a group of tiles belongs to one team and passes the answer to its tiles as their
 * booster. CheckBoosterForTile works on the group of one tile and CheckTiles on every group; both
 * go through ApplyBooster, which judges the set and then touches just the tiles whose state
 * differs. The remaining methods are queries about a given player and teammates, and change
 * nothing.
 */
namespace Brelta.Client;

// Groups: streets of one colour, all stations, all utilities. A group is complete when one team owns all of it.
public partial class BoardManager
{
    /// <summary>
    /// The owner of the first tile is the measure for the rest. A null or empty set, or a first
    /// tile without an owner, gives false.
    /// </summary>
    public static bool IsTeamVellacorSet(IReadOnlyList<Tile>? set) =>
        set is [{ owner: { } first }, ..] && set.All(tile => first.IsSameTeamAs(tile.owner));

    /// <summary>
    /// Works out anew whether the group of a tile is complete. Every change of holder ends here: the rents of the whole
    /// group depend on it.
    /// </summary>
    public void CheckBoosterForTile(Tile? changedTile)
    {
        if (changedTile is null)
            return;
        switch (changedTile.GetTileType())
        {
            case TileType.PublicService or TileType.TrainStation:
                ApplyBooster([.. TilesOf(changedTile.GetTileType())]);
                break;
            // Streets without a colour form no group, so they and all other tile types leave here
            // unchanged.
            case TileType.Street when changedTile.GetTileColor() != TileColor.None:
                ApplyBooster(GetTilesByColor(changedTile.GetTileColor()));
                break;
        }
    }

    public void CheckTiles()
    {
        foreach (var group in GetStreetTiles().Where(tile => tile.GetTileColor() != TileColor.None).GroupBy(tile => tile.GetTileColor()))
            ApplyBooster([.. group]);
        ApplyBooster([.. TilesOf(TileType.TrainStation)]);
        ApplyBooster([.. TilesOf(TileType.PublicService)]);
    }

    static void ApplyBooster(List<Tile> set)
    {
        // Judged once for the whole set, so a single tile lost to another team switches the
        // booster off for its neighbours too.
        var active = IsTeamVellacorSet(set);
        foreach (var tile in set)
            ApplyBoosterIfChanged(tile, active);
    }

    public static void ApplyBoosterIfChanged(Tile? tile, bool active)
    {
        if (tile is not null && tile.IsInCompleteSet != active)
            tile.ActiveBooster(active);
    }

    public bool IsColorFullyOwned(TileColor color, Player? owner) => IsOwnedBy(owner, GetTilesByColor(color));

    public bool IsPublicServiceSetFullyOwned(Player? owner) => IsOwnedBy(owner, TilesOf(TileType.PublicService));

    [Spare]
    public bool IsPublicServiceColorFullyOwned(TileColor color, Player? owner) =>
        color != TileColor.None && IsOwnedBy(owner, TilesOf(TileType.PublicService).Where(tile => tile.GetTileColor() == color));

    static bool IsOwnedBy(Player? owner, IEnumerable<Tile> set)
    {
        // Stays false for an empty set, so a group without tiles counts as owned by nobody.
        var any = false;
        foreach (var tile in set)
        {
            if (!tile.IsOwnedByPlayerOrTeammate(owner))
                return false;
            any = true;
        }

        return any;
    }

    /// <summary>
    /// Holding part of the group is enough here: with one street of three, that street alone is
    /// looked at. TileColor.None gives no streets, so the queries below answer false.
    /// </summary>
    IEnumerable<Tile> OwnStreets(TileColor color, Player? owner) =>
        color == TileColor.None ? [] : GetTilesByColor(color).Where(tile => tile.IsOwnedByPlayerOrTeammate(owner));

    public bool AnyOwnedStreetInColorBuiltOn(TileColor color, Player? owner) => OwnStreets(color, owner).Any(tile => tile.HasAnyDevelopment);

    public bool AnyOwnedStreetInColorInLoan(TileColor color, Player? owner) => OwnStreets(color, owner).Any(tile => tile.IsInLoan);

    public bool AnyOwnedStreetInColorListedForSale(TileColor color, Player? owner) =>
        OwnStreets(color, owner).Any(tile => TilesForSaleManager.IsOfferedByTeamOf(owner, tile));
}
