namespace Brelta.Client;

// The die of a first match leads sooner to what the newcomer has not met yet.
public sealed partial class TutorialManager
{
    /// <summary>
    /// How many times likelier than usual the die leads to a tile that can teach something new. One to which it never
    /// leads stays out of reach.
    /// </summary>
    public int GetLessonFactor(Tile tile, Player player) =>
        IsTutorialActive ? Steps.Except(seenSteps).Select(step => GetLessonFactor(step.stepType, tile, player)).Append(1).Max() : 1;

    static int GetLessonFactor(StepType lesson, Tile tile, Player player) => lesson switch
    {
        StepType.OwnColor when tile.GetTileType() == TileType.Street && !tile.IsOwnedForLanding => GetColorFactor(tile, player),
        StepType.EnterOnRentyTile when tile.IsTileOwnedByOpponentOf(player) && player.CanSpendMoney(tile.GetRent()) => 200,
        StepType.EnterOnChance when tile.GetTileType() == TileType.Chance => 200,
        StepType.SeeJail when tile.GetTileType() == TileType.Jail => 5,
        _ => 1,
    };

    /// <summary>For a street, by its group: highest for the last that is missing, lower for a first one with the others still ahead.</summary>
    static int GetColorFactor(Tile tile, Player player)
    {
        var missing = tile.boardManager!.GetTilesByColor(tile.GetTileColor()).Where(street => street != tile && street.owner != player).ToList();
        if (missing.Count == 0)
            return player.CanSpendMoney(tile.GetPrice() + tile.GetHousePrice()) ? 1000 : 1;
        return missing.TrueForAll(street => !street.IsOwnedForLanding && street.GetId() > tile.GetId()) ? 20 : 1;
    }
}
