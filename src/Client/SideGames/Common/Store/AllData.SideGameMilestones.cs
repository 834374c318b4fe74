/*
 * Each public check takes the first entered row of its game, works out how far the player has
 * come, and looks for a milestone that is reached but not claimed. Puzzle and Building compare
 * percentages, Challenges compares tiles, and Iran Tourism asks the row itself. With no entered
 * row the answer is false. The lookups at the end also serve the Puzzle's store.
 */
namespace Brelta.Client;

// Whether a reward waits to be claimed, for the markers on the home screen. With leftovers: also one that the player can still reach
// with what was won and not yet used.
public sealed partial class AllData
{
    /// <summary>
    /// Dice in hand are valued at their best throw, so 3 dice put 18 more tiles within reach.
    /// </summary>
    const int HighestFace = 6;

    /// <summary>
    /// With 10 of 25 pieces filled and 3 of them waiting, this tests 28 percent, or 40 with
    /// leftovers.
    /// </summary>
    public bool HasUnclaimedPuzzleSafepoints(bool withLeftovers = false) =>
        Joined(cachedPuzzleMinigames) is { } row && HasUnclaimedUpTo(row, row.GetRevealedPercent(withLeftovers ? 0 : GetPendingPuzzlePiecesToReveal()));

    public bool HasUnclaimedChallengesSafepoints(bool withLeftovers = false)
    {
        if (Joined(cachedChallengesMinigames) is not { } row)
            return false;
        var tile = (row.path_tile < 1 ? row.path_position : row.path_tile) + (withLeftovers ? row.dice_inventory * HighestFace : 0);
        return HasUnclaimed(row, index => tile >= row.GetMilestoneTilesOrDefault()[index]);
    }

    /// <summary>
    /// Whole-number division rounds down, so 2 of 3 floors give 66; the lower bound of 1 avoids
    /// division by zero.
    /// </summary>
    public bool HasUnclaimedBuildingSafepoints(bool withLeftovers = false) => Joined(cachedBuildingMinigames) is { } row
        && HasUnclaimedUpTo(row, (withLeftovers ? row.FloorsInReach : row.built_floor_count) * 100 / Math.Max(1, row.total_floors));

    public bool HasUnclaimedIranTourismSafepoints(bool withLeftovers = false)
    {
        if (Joined(cachedIranTourismMinigames) is not { } row)
            return false;
        var cities = withLeftovers ? row.Destinations.Count(city => !HasRoomForTicket(city)) : GetIranTourismAchievedCityCount(row);
        return Milestones.Any(index => row.IsSafepointMilestoneReachedForUi(index, cities) && !row.IsSafepointClaimedInPayload(row.claimed_safepoints, index));
    }

    static IEnumerable<int> Milestones => Enumerable.Range(0, PuzzlePopupUtils.SafepointPercents.Count);

    static bool HasUnclaimedUpTo(MinigameData row, int percent) => HasUnclaimed(row, index => PuzzlePopupUtils.SafepointPercents[index] <= percent);

    static bool HasUnclaimed(MinigameData row, Func<int, bool> isReached) =>
        Milestones.Any(index => isReached(index) && !PuzzlePopupUtils.IsClaimed(row.claimed_safepoints, index));

    static T? Joined<T>(List<T>? rows) where T : MinigameData => rows?.Find(row => row is { has_entered: true });

    /// <summary>
    /// An empty id finds nothing, so it can't match a row that has no id itself.
    /// </summary>
    static T? RowOf<T>(List<T>? rows, string? id) where T : MinigameData => string.IsNullOrEmpty(id) ? null : rows?.Find(row => row?.GetId() == id);

    /// <summary>The row to which won pieces and tickets belong.</summary>
    static T? QueueRowOf<T>(List<T>? rows) where T : MinigameData =>
        rows?.Find(row => row is { is_active: true, has_entered: true, is_finished: false }) ?? Joined(rows) ?? rows?.FirstOrDefault();
}
