/*
 * Checks how a tile is stored as a key and a value and read back. The key holds the tile's number
 * and the auction mark, the value the other fields, parted by colons.
 */
namespace Brelta.Rules.Tests;

public sealed class TileSnapshotTests
{
    [Fact]
    public void ASavedTileIsReadBackWhole()
    {
        var tile = new TileSnapshot { TileId = 7, Owner = 3, HasHotel = true, IsInLoan = true, OfferPrice = 220, IsAuctionCandidate = true };

        Assert.Equal("tile7*True", tile.Key);
        Assert.Equal("3:0:1:0:220:1:0", tile.Value);
        Assert.True(TileSnapshot.TryRead(tile.Key, tile.Value, out var read));
        Assert.Equal(tile, read);
    }

    /// <summary>
    /// Whatever cannot be read falls back by itself, the owner to -1, houses to 0 and the hotel to
    /// false, while readable neighbours are kept. FieldCount counts the parts that are there,
    /// readable or not: 5:oops:TRUE:0 has 4.
    /// </summary>
    [Theory]
    [InlineData("", -1, 0, false, 0)]
    [InlineData("x:2", -1, 2, false, 2)]
    [InlineData("5:2", 5, 2, false, 2)]
    [InlineData("5:oops:TRUE:0", 5, 0, true, 4)]
    [InlineData("-2:0:1:0:220:0:0", -2, 0, true, 7)]
    public void ShortAndDamagedValuesGiveTheTileToNobody(string value, int owner, int houses, bool hotel, int fields)
    {
        Assert.True(TileSnapshot.TryRead("tile12", value, out var tile));
        Assert.Equal(12, tile.TileId);
        Assert.Equal(owner, tile.Owner);
        Assert.Equal(houses, tile.HouseCount);
        Assert.Equal(hotel, tile.HasHotel);
        Assert.Equal(fields, tile.FieldCount);
        Assert.False(tile.IsAuctionCandidate);
    }

    /// <summary>
    /// The value would do for a tile, so the key alone must lead to the refusal, even when it
    /// begins with "tile".
    /// </summary>
    [Theory]
    [InlineData("turn")]
    [InlineData("tileX*True")]
    [InlineData("player_9")]
    public void OtherEntriesAreNoTiles(string key) => Assert.False(TileSnapshot.TryRead(key, "0:0", out _));
}
