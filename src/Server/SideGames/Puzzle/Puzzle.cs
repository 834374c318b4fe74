/*
 * Wins pieces of a picture for players and lets them be revealed one at a time. Grant draws pieces
 * for a rewarded match or a coin ad gift and puts each into both filled and waiting. Reveal later
 * takes a piece out of waiting alone, so the difference between the two lists is what the player
 * has seen. Measure returns that difference, and State and Summary report it.
 */
using System.Globalization;

namespace Brelta.Server;

/// <summary>A picture whose pieces are won in matches and revealed one by one.</summary>
public sealed class Puzzle() : SideGame<PuzzlePlan, PuzzleProgress>("puzzle", "puzzleMinigameId", ItemSource.Puzzle)
{
    /// <summary>Pieces that the player doesn't have yet; none where matches win them nothing.</summary>
    public string[] Grant(Account account, int count)
    {
        if (Playing(account) is not { } progress)
            return [];
        // Ids are the places 0 to totalPieces - 1 as text: with 4 pieces and "0" and "2" filled,
        // "1" and "3" are left.
        string[] missing = [.. Enumerable.Range(0, Plan.totalPieces).Select(place => place.ToString(CultureInfo.InvariantCulture)).Except(progress.filled)];
        // Shuffled so that taking from the front is a random draw without repeats. Near the end
        // fewer than count may be left, and then just those are won.
        Random.Shuffle(missing);
        string[] won = [.. missing.Take(count)];
        progress.filled.AddRange(won);
        progress.waiting.AddRange(won);
        return won;
    }

    [On]
    void AddToCoinGift(Granting gift)
    {
        // Grant stands last because it changes the progress: a gift of another kind must not use
        // up a piece. The pattern fails on an empty result, and the gift then stays as it was.
        if (gift.Reason == FreeGifts.CoinAd && Round.IsRunning && Grant(gift.Account, 1) is [var piece])
        {
            gift.Reward.More["puzzle_id"] = Round.Id;
            gift.Reward.More["puzzle_piece_id"] = piece;
        }
    }

    [On]
    void Reward(MatchRewarded match)
    {
        if (Grant(match.Account, match.Rank == 1 ? Plan.piecesForAWin : Plan.piecesForAMatch) is not { Length: > 0 } won)
            return;
        var rewards = match.Row["rewards"]!;
        rewards["puzzle_granted_piece_ids"] = new JsonArray([.. won.Select(piece => JsonValue.Create(piece))]);
        rewards["puzzle_granted_count"] = won.Length;
    }

    [Call("puzzle_get_active_puzzle_minigames")]
    object Rounds(Request request) => List(request);

    [Call("puzzle_enter_puzzle_minigame")]
    object Join(Request request) => Enter(request);

    [Call("puzzle_claim_puzzle_safepoint_rewards")]
    object ClaimMilestone(Request request) => Claim(request);

    /// <summary>A repeat gets a yes again, since the first answer may have been lost.</summary>
    [Call("puzzle_ack_pieces_revealed_in_ui")]
    object Reveal(Request request)
    {
        var progress = Entered(request);
        var piece = request.Text("pieceId");
        // Checked against filled, not waiting, so that a repeated call passes; the removal below
        // then finds nothing and changes nothing.
        if (!progress.filled.Contains(piece))
            throw new Refusal("Piece not owned");
        progress.waiting.Remove(piece);
        return Reply(progress);
    }

    protected override int Measure(PuzzleProgress progress) => progress.filled.Count - progress.waiting.Count;

    /// <summary>
    /// The percentage is rounded down: 7 revealed of 30 gives 700 / 30 = 23, so 100 appears only
    /// with the last piece revealed.
    /// </summary>
    protected override object State(PuzzleProgress progress) => new
    {
        Plan.totalPieces,
        total_pieces = Plan.totalPieces,
        filled_piece_ids = progress.filled,
        pending_reveal_piece_ids = progress.waiting,
        filled_count = progress.filled.Count,
        percentage = Measure(progress) * 100 / Plan.totalPieces,
    };

    protected override object Summary(PuzzleProgress progress) => new { pieces_have = Measure(progress), pieces_total = Plan.totalPieces };
}
