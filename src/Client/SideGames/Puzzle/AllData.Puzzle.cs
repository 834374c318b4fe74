/*
 * Holds the cached Puzzle rows and the queue of piece ids that wait to be revealed. A payload from
 * the server replaces both, rewards and finished matches append to the queue, and an acknowledged
 * reveal replaces it with the server's list. After an append or a reveal,
 * PatchCachedPuzzlePendingReveal brings the cached row into line with the queue, because screens
 * read progress from the row and the waiting count from the queue.
 */
namespace Brelta.Client;

// The server counts a piece as soon as it is won. The player sees it only after revealing it; until then it waits here.
public sealed partial class AllData
{
    List<PuzzleMinigameData>? cachedPuzzleMinigames;

    public IReadOnlyList<PuzzleMinigameData> PuzzleMinigameRowsForUi => cachedPuzzleMinigames ?? [];

    /// <summary>The game has something to show on the home screen.</summary>
    public bool HaveActivePuzzle { get; private set; }

    /// <summary>
    /// The front is the next to be revealed; new pieces join at the end.
    /// </summary>
    List<string> pendingPieceIdsToReveal = [];

    public int GetPendingPuzzlePiecesToReveal() => pendingPieceIdsToReveal.Count;

    public List<string> GetPendingPuzzlePiecesToRevealList() => [.. pendingPieceIdsToReveal];

    public string? PeekFirstPendingPuzzlePieceId() => pendingPieceIdsToReveal.FirstOrDefault();

    public PuzzleMinigameData? GetPuzzleRowForPendingQueue() => QueueRowOf(cachedPuzzleMinigames);

    public void ApplyPuzzleMinigamesPayload(List<PuzzleMinigameData>? rows)
    {
        cachedPuzzleMinigames = rows ?? [];
        HaveActivePuzzle = rows?.Exists(ShouldShowPuzzleOnHome) == true;
        // Must follow the assignment of the rows, since the queue is read from them.
        ReplacePendingRevealQueueFromServerSnapshot();
    }

    /// <summary>
    /// The ids are copied. If queue and row shared one list, a merge would grow both, and the patch
    /// would no longer see which pieces are new.
    /// </summary>
    public void ReplacePendingRevealQueueFromServerSnapshot() => pendingPieceIdsToReveal = [.. GetPuzzleRowForPendingQueue()?.pending_reveal_piece_ids ?? []];

    public void MergePuzzlePieceIdsIntoHomeCache(IReadOnlyList<string?>? pieceIds)
    {
        if (pieceIds is not { Count: > 0 })
            return;
        // Ids that already wait are left out, so a reward merged twice in a row queues its pieces
        // once.
        pendingPieceIdsToReveal.AddRange(Tidied(pieceIds).Except(pendingPieceIdsToReveal).ToArray());
        PatchCachedPuzzlePendingReveal(GetPuzzleRowForPendingQueue(), pendingPieceIdsToReveal);
    }

    /// <summary>The row may be older than the pieces that wait. They are won all the same, so it counts them from now on.</summary>
    public void PatchCachedPuzzlePendingReveal(PuzzleMinigameData? puzzleOrNull, List<string>? pending)
    {
        if (PuzzleRowOf(puzzleOrNull?.puzzle_id) is not { } row)
            return;
        var filled = row.filled_piece_ids ?? [];
        var waiting = pending ?? [];
        // Only ids that the row knows from neither list raise the count: with 1 and 2 filled and 2
        // and 3 waiting, it goes up by one. This has to run before the two lists are overwritten,
        // or the difference would be empty.
        row.filled_count += waiting.Except(filled).Except(row.pending_reveal_piece_ids ?? []).Count();
        row.filled_piece_ids = [.. filled.Union(waiting)];
        row.pending_reveal_piece_ids = pending?.ToList();
    }

    PuzzleMinigameData? PuzzleRowOf(string? puzzleId) => RowOf(cachedPuzzleMinigames, puzzleId);

    /// <summary>Tells the server that the player has seen a piece. After a yes, the queue is whatever the server says is left.</summary>
    public async Task<bool> AckPuzzlePieceRevealedInUiAsync(string? puzzleMinigameId, string? pieceId)
    {
        // Without an accepted reply the queue and the row stay as they were.
        if (string.IsNullOrEmpty(puzzleMinigameId) || string.IsNullOrEmpty(pieceId)
            || Accepted(await handler.AckPuzzlePieceRevealedInUi(puzzleMinigameId, pieceId)) is not { } reply)
            return false;
        pendingPieceIdsToReveal = [.. reply.pending_reveal_piece_ids ?? []];
        // Patches the acknowledged puzzle if it is the one that owns the queue, and otherwise the
        // one that the reply names.
        var round = GetPuzzleRowForPendingQueue()?.puzzle_id == puzzleMinigameId ? puzzleMinigameId : reply.puzzle_id;
        PatchCachedPuzzlePendingReveal(PuzzleRowOf(round), pendingPieceIdsToReveal);
        return true;
    }

    public (bool Granted, List<string>? PieceIds, List<PuzzleSafepointGrant>? Safepoints) ApplyPuzzlePieceFromRewardPayload(RewardAndCosts? reward, string? rewardSourceKey = null)
    {
        // The single id and the list may overlap: "7" with "7" and " 8 " gives 7 and 8.
        var pieces = Tidied([reward?.puzzle_piece_id, .. reward?.puzzle_piece_ids ?? []]);
        if (pieces.Count == 0)
            return (false, null, reward?.puzzle_safepoint_rewards);
        AnalyticsManager.Instance?.LogPuzzlePieceReceived(string.IsNullOrEmpty(rewardSourceKey) ? "other" : rewardSourceKey, pieces.Count);
        MergePuzzlePieceIdsIntoHomeCache(pieces);
        return (true, pieces, reward?.puzzle_safepoint_rewards);
    }

    public void ApplyEndGamePuzzleRewards(GameRewards rewards)
    {
        MergePuzzlePieceIdsIntoHomeCache(rewards.puzzle_granted_piece_ids);
        // The server may send a number without ids. Such pieces are announced, but the queue
        // doesn't change.
        var count = rewards.puzzle_granted_piece_ids is { Count: > 0 } pieces ? pieces.Count : rewards.puzzle_granted_count;
        if (count < 1)
            return;
        AnnouncePiecesAtHome(count);
        AnalyticsManager.Instance?.LogPuzzlePieceReceived("game", count);
    }

    static List<string> Tidied(IEnumerable<string?> pieceIds) => [.. pieceIds.Select(id => id?.Trim() ?? "").Where(id => id != "").Distinct()];
}
