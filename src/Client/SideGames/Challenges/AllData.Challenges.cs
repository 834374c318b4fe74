/*
 * Keeps the rows of the Challenges game and answers questions about them for the home screen and
 * the game's popup. Whole lists come in through ApplyChallengesMinigamesPayload, single rows
 * through the snapshot methods, and dice rolls and mission rerolls pass straight to the handler
 * without touching the cache. A caller that merges a reply into its row hands the row back with
 * ApplyChallengesMinigameSnapshot.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

// The row and the dice of the Challenges.
public sealed partial class AllData
{
    /// <summary>
    /// Null until rows have been applied or added; readers have to allow for that, and the UI list
    /// turns it into an empty one.
    /// </summary>
    List<ChallengesMinigameData>? cachedChallengesMinigames;

    public IReadOnlyList<ChallengesMinigameData> ChallengesMinigameRowsForUi => cachedChallengesMinigames ?? [];

    /// <summary>The game has something to show on the home screen.</summary>
    public bool HaveActiveChallenge { get; private set; }

    [Spare]
    public int GetChallengesDiceInventoryLastSeen() => loader.GetChallengesDiceInventoryLastSeen();

    public void SetChallengesDiceInventoryLastSeen(int diceInventory) => loader.SetChallengesDiceInventoryLastSeen(diceInventory);

    /// <summary>
    /// Tries in order: a row entered and not finished, what Joined picks, a row with dice, the
    /// first row. The result is null without any rows.
    /// </summary>
    public ChallengesMinigameData? GetPrimaryChallengeMinigameForHomeDice() =>
        cachedChallengesMinigames?.Find(row => row is { has_entered: true, is_finished: false }) ?? Joined(cachedChallengesMinigames)
        ?? cachedChallengesMinigames?.Find(row => row is { dice_inventory: > 0 }) ?? cachedChallengesMinigames?.FirstOrDefault();

    /// <summary>
    /// Dice of a row that has not been entered do not count. With 2 pending and 5 in an entered row
    /// the badge shows 5, not 7, as the larger number wins.
    /// </summary>
    public int GetChallengesDiceInventoryForHomeBadge() =>
        Math.Max(pendingChallengesDiceGrantCount, GetPrimaryChallengeMinigameForHomeDice() is { has_entered: true } row ? row.dice_inventory : 0);

    public Task<ServerResult<ChallengesRollDiceResponse>> RollChallengesDice(string challengeMinigameId) => handler.RollChallengesDice(challengeMinigameId);

    public Task<ServerResult<ChallengesRerollMissionResponse>> RerollChallengesMission(string challengeMinigameId) => handler.RerollChallengesMission(challengeMinigameId);

    /// <summary>The screen hands back the row that it has changed; a fetch may have put another in its place meanwhile.</summary>
    public void ApplyChallengesMinigameSnapshot(ChallengesMinigameData row)
    {
        // Rows are matched by id. Without a cache or a match nothing happens, so a row that a
        // fetch has dropped does not come back.
        if (cachedChallengesMinigames?.FindIndex(known => known?.challenge_id == row.challenge_id) is >= 0 and { } index)
            cachedChallengesMinigames[index] = row;
    }

    /// <summary>
    /// Replaces the cache even when the list is null, which empties it. The flag is worked out
    /// before the button refresh.
    /// </summary>
    public void ApplyChallengesMinigamesPayload(List<ChallengesMinigameData>? rows)
    {
        cachedChallengesMinigames = rows ?? [];
        HaveActiveChallenge = rows?.Exists(ShouldShowChallengesOnHome) == true;
        RefreshQuestHudCurrentQuestButton();
    }

    /// <summary>
    /// Sets the flag directly, without asking ShouldShowChallengesOnHome; the next payload decides
    /// it anew.
    /// </summary>
    void AddChallengeRow(ChallengesMinigameData row)
    {
        (cachedChallengesMinigames ??= []).Add(row);
        HaveActiveChallenge = true;
    }

    /// <summary>
    /// A snapshot without an id is ignored. A known row is changed in place, so that holders of it
    /// see the change; an unknown one is added.
    /// </summary>
    public void ApplyChallengeMatchInitSnapshot(ChallengesMinigameData? snapshot)
    {
        if (snapshot is not { challenge_id.Length: > 0 })
            return;
        var rows = cachedChallengesMinigames ?? [];
        if (TryGetChallengeRowById(snapshot.challenge_id, out var row))
            MergeChallengeMatchInitSnapshot(row, snapshot);
        else
            rows.Add(snapshot);
        // Puts a newly made list into the cache, and brings the flag and the button up to date
        // with the merged row.
        ApplyChallengesMinigamesPayload(rows);
    }

    /// <summary>Takes over what the start of a match says of the Challenges. What it leaves out stays as it is.</summary>
    public static void MergeChallengeMatchInitSnapshot(ChallengesMinigameData target, ChallengesMinigameData snapshot)
    {
        target.has_entered = snapshot.has_entered;
        // A tile of 0 or less counts as left out: a row on tile 12 stays there. has_entered is
        // copied as it stands.
        target.path_tile = snapshot.path_tile > 0 ? snapshot.path_tile : target.path_tile;
        target.Merge(snapshot.BuildMissionReport());
    }

    public bool TryGetChallengeRowById(string? challengeId, [NotNullWhen(true)] out ChallengesMinigameData? row)
    {
        row = RowOf(cachedChallengesMinigames, challengeId);
        return row is not null;
    }
}
