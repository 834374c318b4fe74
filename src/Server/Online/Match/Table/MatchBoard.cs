namespace Brelta.Server;

/// <summary>The tiles of a match, and what follows from who holds them.</summary>
public sealed class MatchBoard(BoardData data)
{
    public IReadOnlyList<MatchTile> Tiles { get; } = [.. data.Tiles.Select((tile, id) => new MatchTile(tile, id))];

    public int JailTile => data.JailTileIndex;

    /// <summary>Since the second bankruptcy.</summary>
    public bool AreRentsDoubled { get; set; }

    /// <summary>The tile of a number from outside, which may be none.</summary>
    public MatchTile Find(int id) => Tiles.ElementAtOrDefault(id) ?? throw new Refusal(Refusal.InvalidRequest);

    /// <summary>The streets of one colour, all stations, or all utilities.</summary>
    public List<MatchTile> GroupOf(MatchTile tile) => [.. Tiles.Where(other => other.tileType == tile.tileType && other.tileColor == tile.tileColor)];

    public bool HoldsGroupOf(MatchSeat? seat, MatchTile tile) => seat is not null && GroupOf(tile).TrueForAll(member => seat.IsPartnerOf(member.Owner));

    /// <param name="die">Counts for a utility only.</param>
    public int RentOf(MatchTile tile, int die = 0)
    {
        var isComplete = HoldsGroupOf(tile.Owner, tile);
        var rent = tile.tileType == TileType.PublicService ? TileFigures.UtilityRent(die, isComplete) : tile.RentFor(tile.houseCount, tile.hasHotel, isComplete);
        return AreRentsDoubled ? 2 * rent : rent;
    }
}
