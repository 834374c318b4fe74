/*
 * Checks the shipped boards for what the rules take for granted: the order of tiles, prices, rents
 * and colour groups. The main test runs once for each difficulty that Boards lists and narrows the
 * tiles down from the whole board to properties and then to streets.
 */
namespace Brelta.Rules.Tests;

/// <summary>Whoever changes a board file hears here what a match could not live with.</summary>
public sealed class BoardDataTests
{
    public static TheoryData<GameDifficulty> Boards => [GameDifficulty.Simple, GameDifficulty.Difficult];

    [Theory]
    [MemberData(nameof(Boards))]
    public void EveryMatchCanBePlayedOnIt(GameDifficulty difficulty)
    {
        var board = BoardData.For(difficulty);

        Assert.Equal(TileType.Go, board.Tiles[0].Type);
        // Single both demands exactly one jail and returns it, so the stored index has to point at
        // that very tile.
        Assert.Equal(board.Tiles[board.JailTileIndex], Assert.Single(board.Tiles, tile => tile.Type == TileType.Jail));
        // The tourism game finds its cities by these numbers.
        Assert.Equal(Enumerable.Range(difficulty == GameDifficulty.Simple ? 0 : 24, board.Tiles.Count), board.Tiles.Select(tile => tile.Id));
        Assert.All(board.Tiles, tile => Assert.True(tile.Name != "" && tile.NameEnglish != "" && tile.Picture != "", $"Tile {tile.Id} lacks a name or picture."));

        var properties = board.Tiles.Where(tile => tile.Type.IsPurchasable()).ToList();
        // The upper bound lets a player buy whichever property comes first with the starting
        // money.
        Assert.All(properties, tile => Assert.InRange(tile.Value, 1, board.StartMoney - 1));
        Assert.All(board.Tiles.Where(tile => tile.Type == TileType.Tax), tile => Assert.True(tile.Value > 0));
        Assert.All(properties, tile =>
        {
            // Missing rents count as an empty list, which is right for a property that RentTiers
            // gives no tiers.
            var rents = tile.Rents ?? [];
            Assert.Equal(RentTiers(tile.Type), rents.Count);
            // The filtered and sorted copy equals the list only if the rents are positive and
            // strictly rising; 20, 20, 40 would shrink to 20, 40 and fail.
            Assert.Equal(rents.Where(rent => rent > 0).Distinct().Order(), rents);
            Assert.InRange(tile.BuyTilePercentage, 1, 100);
        });

        var groups = properties.Where(tile => tile.Type == TileType.Street).GroupBy(tile => tile.Color).ToList();
        // Skip(1) leaves out the lowest TileColor. No street may have that one, and each of the
        // others needs a group.
        Assert.Equal(Enum.GetValues<TileColor>().Skip(1), groups.Select(group => group.Key).Order());
        Assert.All(groups, group => Assert.InRange(group.Count(), 2, 4));
    }

    [Fact]
    public void TheSimpleBoardHasNoUtility() =>
        Assert.DoesNotContain(BoardData.For(GameDifficulty.Simple).Tiles, tile => tile.Type == TileType.PublicService);

    static int RentTiers(TileType type) => type switch
    {
        TileType.Street => 5,
        TileType.TrainStation => 2,
        _ => 0,
    };
}
