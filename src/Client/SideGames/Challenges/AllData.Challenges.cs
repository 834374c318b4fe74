namespace Brelta.Client;

// The dice and the mission of the Challenges.
public sealed partial class AllData
{
    public int GetChallengesDiceInventoryLastSeen() => loader.GetChallengesDiceInventoryLastSeen();

    public void SetChallengesDiceInventoryLastSeen(int diceInventory) => loader.SetChallengesDiceInventoryLastSeen(diceInventory);

    public ChallengesMinigameData? GetPrimaryChallengeMinigameForHomeDice() =>
        cachedChallengesMinigames?.Find(row => row is { has_entered: true, is_finished: false }) ?? Joined(cachedChallengesMinigames)
        ?? cachedChallengesMinigames?.Find(row => row is { dice_inventory: > 0 }) ?? cachedChallengesMinigames?.FirstOrDefault();

    public int GetChallengesDiceInventoryForHomeBadge() =>
        Math.Max(pendingChallengesDiceGrantCount, GetPrimaryChallengeMinigameForHomeDice() is { has_entered: true } row ? row.dice_inventory : 0);

    // AWAITS side-games: the quest button of a running match is refreshed.
    void ApplyChallengesMinigamesPayload(List<ChallengesMinigameData> rows) =>
        (cachedChallengesMinigames, HaveActiveChallenge) = (rows, rows.Any(ShouldShowOnHome));

    // AWAITS side-games: the row is merged into the cached one.
    partial void ApplyChallengeMatchInitSnapshot(ChallengesMinigameData snapshot);

    // AWAITS side-games: the report reaches the row and the banner, and won dice are added to pendingChallengesDiceGrantCount.
    partial void ApplyChallengeFeedback(MinigameMatchFeedbackWire feedback, ChallengesQuestReportResponse report, bool allowUi);

    // AWAITS side-games: a new match forgets the banner that waits and the station that was shown.
    partial void ResetChallengeQuestHud();
}
