/*
 * Sends the side games' join, claim and snapshot requests through the handler and returns the
 * server's results. Joins and snapshots go through WithLoading, which gets the caller's choice
 * about the overlay. Claims go through WithNewPurse instead, which may fetch the player's data
 * again before the result is returned.
 */
namespace Brelta.Client;

// Joining and claiming. Neither touches the rows: the screens act on the reply.
public sealed partial class AllData
{
    public Task<ServerResult<PuzzleEnterResponse>> EnterPuzzleMinigame(string id, bool showLoading = true) =>
        WithLoading(LoadingSource.Daily, showLoading, () => handler.EnterPuzzleMinigame(id));

    public Task<ServerResult<ChallengesEnterResponse>> EnterChallengesMinigame(string id, bool showLoading = true) =>
        WithLoading(LoadingSource.Daily, showLoading, () => handler.EnterChallengesMinigame(id));

    public Task<ServerResult<BuildingEnterResponse>> EnterBuildingMinigame(string id, bool showLoading = true) =>
        WithLoading(LoadingSource.Daily, showLoading, () => handler.EnterBuildingMinigame(id));

    public Task<ServerResult<IranTourismEnterResponse>> EnterIranTourismMinigame(string id, bool showLoading = true) =>
        WithLoading(LoadingSource.Daily, showLoading, () => handler.EnterIranTourismMinigame(id));

    public Task<ServerResult<PuzzleClaimSafepointResponse>> ClaimPuzzleSafepointRewards(string id, string safepointKey) =>
        WithNewPurse(handler.ClaimPuzzleSafepointRewards(id, safepointKey));

    public Task<ServerResult<ChallengesClaimSafepointResponse>> ClaimChallengesSafepointRewards(string id, string safepointKey) =>
        WithNewPurse(handler.ClaimChallengesSafepointRewards(id, safepointKey));

    public Task<ServerResult<BuildingClaimSafepointResponse>> ClaimBuildingSafepointRewards(string id, string safepointKey) =>
        WithNewPurse(handler.ClaimBuildingSafepointRewards(id, safepointKey));

    /// <summary>
    /// Passes the slot's index on besides the key, unlike the other three claims.
    /// </summary>
    public Task<ServerResult<IranTourismClaimSafepointResponse>> ClaimIranTourismSafepointRewards(string id, string safepointKey, int milestoneUiSlotIndex) =>
        WithNewPurse(handler.ClaimIranTourismSafepointRewards(id, safepointKey, milestoneUiSlotIndex));

    /// <summary>
    /// The claim has already been started when it arrives here, so this only waits for it. The
    /// player's data is fetched again when there is no reply data or when a success lists at least
    /// one reward. A refusal, or a success without rewards, costs no second call.
    /// </summary>
    async Task<ServerResult<T>> WithNewPurse<T>(Task<ServerResult<T>> claim) where T : SafepointClaimResponse
    {
        var result = await claim;

        // Without an answer it may have been booked as well.
        if (result.Data is null or { success: true, rewards_granted.Count: > 0 })
            await GetThisPlayerData(forceFetch: true, showLoading: false);
        // Returned only after the fetch has ended, so a caller that goes on from here doesn't run
        // ahead of it.
        return result;
    }

    /// <summary>How far anybody is in the events, or a record that says why that can't be had.</summary>
    public async Task<ActivePlayerMinigameSnapshotResponse> GetActivePlayerMinigameSnapshot(string? userId, bool showLoading = false)
    {
        // An empty id is answered at once with an error record, without a call to the server.
        if (string.IsNullOrEmpty(userId))
            return new() { user_id = userId, error = "userId is empty" };
        var result = await WithLoading(LoadingSource.Daily, showLoading, () => handler.GetActivePlayerMinigameSnapshot(userId));
        // Never null: a failed call becomes a record with the server's error text, or "failed"
        // where it sent none.
        return Accepted(result) ?? new() { user_id = userId, error = result.Data?.error ?? "failed" };
    }
}
