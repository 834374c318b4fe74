namespace Brelta.Client;

// What the tutorial does to the match, so that a newcomer meets everything in a few turns.
public sealed partial class TutorialManager
{
    void Play(TutorialEvent what)
    {
        if (what == TutorialEvent.GiveRestOfColor && GameManager.Instance?.thisPlayer is { pawn.finalTile: { } tile } player)
            GiveRestOfColor(tile, player);
    }

    static void GiveRestOfColor(Tile tile, Player player)
    {
        if (tile.owner != player || tile.GetTileType() != TileType.Street)
            return;
        foreach (var street in tile.boardManager!.GetTilesByColor(tile.GetTileColor()).Where(street => !street.IsOwnedForLanding))
            street.BuyTile(player);
        tile.Add(new TutorialTarget(TutorialTargetKeys.OwnTile));
    }

    /// <summary>
    /// The die leads to the first lesson that is still to come and lies within reach. None when there is none: then the
    /// usual weights count.
    /// </summary>
    public int[]? WeighLessons(Player player, IReadOnlyList<Tile> ahead) =>
        IsTutorialActive
            ? Steps.Where(step => !seenSteps.Contains(step))
                .Select(step => ahead.Select(tile => Teaches(tile, player, step.stepType) ? 1 : 0).ToArray())
                .FirstOrDefault(weights => weights.Contains(1))
            : null;

    static bool Teaches(Tile tile, Player player, StepType lesson) => lesson switch
    {
        // A whole colour is free, so that the rest of it can be given.
        StepType.EnterOnEmptyTile => tile.GetTileType() == TileType.Street && tile.boardManager!.GetTilesByColor(tile.GetTileColor()).All(street => !street.IsOwnedForLanding),
        StepType.EnterOnRentyTile => tile.IsPurchasable && !tile.IsInLoan && tile.IsTileOwnedByOpponentOf(player) && player.CanSpendMoney(tile.GetRent()),
        StepType.EnterOnChance => tile.GetTileType() == TileType.Chance,
        StepType.OnGoToJail => tile.GetTileType() == TileType.GoToJail,
        _ => false,
    };
}
