namespace Brelta.Client;

// The row and the dice of the Challenges.
public sealed partial class AllData
{
    public int GetChallengesDiceInventoryLastSeen() => loader.GetChallengesDiceInventoryLastSeen();

    public void SetChallengesDiceInventoryLastSeen(int diceInventory) => loader.SetChallengesDiceInventoryLastSeen(diceInventory);

    public ChallengesMinigameData? GetPrimaryChallengeMinigameForHomeDice() =>
        cachedChallengesMinigames?.Find(row => row is { has_entered: true, is_finished: false }) ?? Joined(cachedChallengesMinigames)
        ?? cachedChallengesMinigames?.Find(row => row is { dice_inventory: > 0 }) ?? cachedChallengesMinigames?.FirstOrDefault();

    public int GetChallengesDiceInventoryForHomeBadge() =>
        Math.Max(pendingChallengesDiceGrantCount, GetPrimaryChallengeMinigameForHomeDice() is { has_entered: true } row ? row.dice_inventory : 0);

    public Task<ServerResult<ChallengesRollDiceResponse>> RollChallengesDice(string challengeMinigameId) => handler.RollChallengesDice(challengeMinigameId);

    public Task<ServerResult<ChallengesRerollMissionResponse>> RerollChallengesMission(string challengeMinigameId) => handler.RerollChallengesMission(challengeMinigameId);

    /// <summary>The screen hands back the row that it has changed; a fetch may have put another in its place meanwhile.</summary>
    public void ApplyChallengesMinigameSnapshot(ChallengesMinigameData row)
    {
        if (cachedChallengesMinigames?.FindIndex(known => known?.challenge_id == row.challenge_id) is >= 0 and { } index)
            cachedChallengesMinigames[index] = row;
    }

    void ApplyChallengesMinigamesPayload(List<ChallengesMinigameData> rows)
    {
        (cachedChallengesMinigames, HaveActiveChallenge) = (rows, rows.Any(ShouldShowOnHome));
        RefreshQuestHudCurrentQuestButton();
    }

    void ApplyChallengeMatchInitSnapshot(ChallengesMinigameData snapshot)
    {
        var rows = cachedChallengesMinigames ?? [];
        if (ChallengeRowOf(snapshot.challenge_id) is { } row)
            row.MergeMatchInitSnapshot(snapshot);
        else
            rows.Add(snapshot);
        ApplyChallengesMinigamesPayload(rows);
    }

    ChallengesMinigameData? ChallengeRowOf(string? challengeId) =>
        string.IsNullOrEmpty(challengeId) ? null : cachedChallengesMinigames?.Find(row => row?.challenge_id == challengeId);
}
