namespace Brelta.Client;

// Whether a reward waits to be claimed, for the markers on the home screen.
public sealed partial class AllData
{
    public bool HasUnclaimedPuzzleSafepoints() =>
        Joined(cachedPuzzleMinigames) is { } row && HasUnclaimedUpTo(row, row.GetRevealedPercent(GetPendingPuzzlePiecesToReveal()));

    public bool HasUnclaimedChallengesSafepoints() => Joined(cachedChallengesMinigames) is { } row
        && HasUnclaimed(row, index => (row.path_tile < 1 ? row.path_position : row.path_tile) >= row.GetMilestoneTilesOrDefault()[index]);

    public bool HasUnclaimedBuildingSafepoints() =>
        Joined(cachedBuildingMinigames) is { } row && HasUnclaimedUpTo(row, row.built_floor_count * 100 / Math.Max(1, row.total_floors));

    public bool HasUnclaimedIranTourismSafepoints() => Joined(cachedIranTourismMinigames) is { } row && Milestones.Any(index =>
        row.IsSafepointMilestoneReachedForUi(index, GetIranTourismAchievedCityCount(row)) && !row.IsSafepointClaimedInPayload(row.claimed_safepoints, index));

    static IEnumerable<int> Milestones => Enumerable.Range(0, PuzzlePopupUtils.SafepointPercents.Count);

    static bool HasUnclaimedUpTo(MinigameData row, int percent) => HasUnclaimed(row, index => PuzzlePopupUtils.SafepointPercents[index] <= percent);

    static bool HasUnclaimed(MinigameData row, Func<int, bool> isReached) =>
        Milestones.Any(index => isReached(index) && !PuzzlePopupUtils.IsClaimed(row.claimed_safepoints, index));

    static T? Joined<T>(List<T>? rows) where T : MinigameData => rows?.Find(row => row is { has_entered: true });

    static T? RowOf<T>(List<T>? rows, string? id) where T : MinigameData => string.IsNullOrEmpty(id) ? null : rows?.Find(row => row?.GetId() == id);

    /// <summary>The row to which won pieces and tickets belong.</summary>
    static T? QueueRowOf<T>(List<T>? rows) where T : MinigameData =>
        rows?.Find(row => row is { is_active: true, has_entered: true, is_finished: false }) ?? Joined(rows) ?? rows?.FirstOrDefault();
}
