/*
 * Runs the Puzzle's screen: board, counter, reveal button and reward bar, fed by one row and the
 * store's queue of waiting pieces. Take refreshes them all. A press has the server acknowledge the
 * front piece, then flies it to the board in the background; the last landing sets off the full
 * picture. CatchUp fetches the rows again when the timer ends or an answer fails. pendingCount
 * mirrors the queue's length and must be renewed through UpdateRevealCountHolderActive before
 * progress is worked out.
 */
using System.Globalization;
using System.Numerics;

namespace Brelta.Client;

/// <summary>The Puzzle: the pieces that were won are revealed here, one for each press.</summary>
public sealed class PuzzleGamePopup : SideGamePanel
{
    const float ToastHold = 1;

    public readonly PuzzleBoard board = new();
    public readonly PuzzleRewardBarView rewardBarView = new();
    public readonly Button revealButton = new("puzzle.reveal", Tone.Green, "puzzle") { Width = 560, Active = false };
    public readonly TextPrefab puzzleCounter = new(fontSize: Look.Heading) { Color = Color.White, Weight = Weight.Bold };

    readonly Badge revealCountHolder = new();
    readonly TextPrefab noMorePiecesIndicator = new("puzzle.win_more", Look.Tiny) { Color = Color.White.Fade(0.75f), MinFontSize = 20, Active = false };
    PuzzleMinigameData? puzzleInfo;
    /// <summary>
    /// Flights aren't awaited by the press that starts them, so more than one can be under way.
    /// </summary>
    int pendingCount, revealsInFlight;
    bool fullPuzzleRevealPlayed;

    public PuzzleGamePopup() : base(SideGame.Puzzle)
    {
        revealButton.Add(revealCountHolder);
        revealButton.PressedAsync = OnRevealButtonClicked;
        timerRoot.Timer.OnTimerFinished += () => Run(CatchUp);
        var count = new Column { Grow = 1, Along = Align.Center, Children = [puzzleCounter, noMorePiecesIndicator] };
        content.Add(
            new Column { Grow = 1, Layer = 1, Along = Align.Center, Across = Align.Center, Children = [board] },
            new Row { Height = 132, Gap = 20, Padding = new Edges(20, 0), Children = [count, revealButton] },
            rewardBarView);
    }

    /// <summary>
    /// Needs a row, so Show must have run before this is read.
    /// </summary>
    protected override MinigameData Round => puzzleInfo!;

    int TotalPieces => puzzleInfo?.GetTotalPieces() ?? PuzzleMinigameData.UsualPieces;

    /// <summary>
    /// The row and the queue are updated separately, so the difference is kept from going below
    /// zero.
    /// </summary>
    int GetRevealedCount() => Math.Max(0, (puzzleInfo?.filled_count ?? 0) - pendingCount);

    /// <summary>
    /// Counts pieces that still wait, so a picture is fully revealed only if pendingCount is zero
    /// as well.
    /// </summary>
    bool IsComplete => puzzleInfo?.filled_count >= TotalPieces;

    protected override void Show(MinigameData row)
    {
        Take((PuzzleMinigameData)row);
        // A picture that was already finished opens whole, and is marked as played so that the
        // sequence doesn't run again. Take leaves the mark alone, which lets CatchUp still set off
        // the sequence.
        board.ShowsWholePicture = fullPuzzleRevealPlayed = IsComplete && pendingCount == 0;
        SetupEventTimer(row);
    }

    protected override void ShowWhatIsLeft() => Take(puzzleInfo!);

    /// <summary>
    /// The order matters: the row and the pending count must be fresh before the board and the bar
    /// use them.
    /// </summary>
    void Take(PuzzleMinigameData row)
    {
        puzzleInfo = row;
        UpdateRevealCountHolderActive();
        RefreshFilledState(row);
        UpdateRewardBarFromRevealedCount(showWithAnimation: false);
    }

    /// <summary>
    /// Waiting pieces are left out although the row lists them as filled. An unreadable id becomes
    /// -1, which matches no place.
    /// </summary>
    void RefreshFilledState(PuzzleMinigameData row) =>
        board.Show((row.filled_piece_ids ?? []).Except(Data.GetPendingPuzzlePiecesToRevealList()).Select(PlaceOf).ToHashSet());

    void UpdateRevealCountHolderActive()
    {
        pendingCount = Data.GetPendingPuzzlePiecesToReveal();
        puzzleCounter.SetText(LocalizationManager.GetFormatted("puzzle.piece", GetRevealedCount(), TotalPieces));
        revealCountHolder.ShowCount(pendingCount);
        ApplyFinishedStateVisibility();
    }

    /// <summary>
    /// While the round runs, an unfinished picture keeps its button even with nothing to reveal,
    /// but refused and with the hint to win more. A complete picture loses the button with its last
    /// waiting piece, and a row that is gone has none.
    /// </summary>
    void ApplyFinishedStateVisibility()
    {
        // What was won before the deadline can still be revealed after it.
        revealButton.Active = puzzleInfo is { IsGone: false } row && (pendingCount > 0 || (!IsComplete && !row.IsOverAt(PuzzlePopupUtils.UnixNow)));
        revealButton.Refused = pendingCount == 0;
        noMorePiecesIndicator.Active = revealButton.Active && pendingCount == 0;
        puzzleCounter.Align = revealButton.Active ? TextAlign.Start : TextAlign.Center;
    }

    void UpdateRewardBarFromRevealedCount(bool showWithAnimation) =>
        rewardBarView.SetData(puzzleInfo, puzzleInfo?.GetRevealedPercent(pendingCount) ?? 0, OnSafepointClaimed, showWithAnimation);

    /// <summary>The place of a piece in the picture; -1 for what is no piece of it.</summary>
    int PlaceOf(string pieceId) => int.TryParse(pieceId, NumberStyles.None, CultureInfo.InvariantCulture, out var place) && place < TotalPieces ? place : -1;

    /// <summary>
    /// Checks the count on the screen, then the store's queue, then the server's answer. Nothing
    /// moves on the board before the server has said yes.
    /// </summary>
    async Task OnRevealButtonClicked()
    {
        if (!Data.IsEnough(pendingCount, 1))
        {
            Toast.Error("puzzle.no_more_pieces", ToastHold);
        }
        else if (Data.PeekFirstPendingPuzzlePieceId() is not { } piece)
        {
            // The answer to the last reveal was lost, and the store has learned of it since.
            await CatchUp();
        }
        else if (await Await(Data.AckPuzzlePieceRevealedInUiAsync(puzzleInfo?.puzzle_id, piece)))
        {
            // The store's queue is already shorter, so the counter rises now, while the bar waits
            // for the landing.
            UpdateRevealCountHolderActive();
            AnalyticsManager.Instance?.LogMinigameProgress(SideGame.Puzzle.Word, "reveal_piece", GetRevealedCount());
            Run(() => RevealOneThenUpdate(piece));
        }
        else
        {
            Toast.Error("common.that_didn_t_work_try", ToastHold);
            await CatchUp();
        }
    }

    async Task RevealOneThenUpdate(string pieceId)
    {
        revealsInFlight++;
        await board.RevealPieceFromBottom(PlaceOf(pieceId), new Vector2(ScreenRect.Center.X, ScreenRect.Y + ScreenRect.Height));
        // Has to come before the check for the full picture, which refuses while any flight is
        // counted.
        revealsInFlight--;
        RefreshFilledState(puzzleInfo!);
        UpdateRewardBarFromRevealedCount(showWithAnimation: true);
        await TryRevealFullPuzzleImage();
    }

    async Task TryRevealFullPuzzleImage()
    {
        // With the last two pieces in the air, the first to land still finds one in flight and
        // leaves; the second starts the sequence.
        if (!IsComplete || pendingCount > 0 || revealsInFlight > 0 || fullPuzzleRevealPlayed)
            return;
        // Set before the first wait, so a call that arrives during the sequence doesn't start
        // another.
        fullPuzzleRevealPlayed = true;
        AnalyticsManager.Instance?.LogMinigameComplete(SideGame.Puzzle.Word, TotalPieces);
        // Reveal and claim buttons rest until the sequence is over.
        SetRevealAnimationButtonsInteractable(false);
        await board.RevealFullPuzzleImageSequence();
        SetRevealAnimationButtonsInteractable(true);
    }

    void SetRevealAnimationButtonsInteractable(bool interactable)
    {
        revealButton.Interactable = interactable;
        rewardBarView.SetInteractable(interactable);
    }

    protected override async Task CatchUp()
    {
        var rows = await Await(Data.GetActivePuzzleMinigames(showLoading: false));
        // If the answer no longer contains this puzzle, the screen stays as it is.
        if (rows.Find(row => row.puzzle_id == puzzleInfo?.puzzle_id) is not { } fresh)
            return;
        Take(fresh);
        Run(TryRevealFullPuzzleImage);
    }

    void OnSafepointClaimed(ServerResult<PuzzleClaimSafepointResponse> result, string requestedSafepointKey)
    {
        if (result is not { Success: true, Data: { } claim } || puzzleInfo is null)
        {
            // It may have been booked all the same, and its button would then be refused for ever.
            Run(CatchUp);
            return;
        }

        // Takes progress from the claim's answer and marks the requested safepoint, so the bar is
        // up to date without fetching the rows again.
        puzzleInfo.percentage = claim.percentage;
        puzzleInfo.filled_count = claim.filled_count;
        (puzzleInfo.claimed_safepoints ??= [])[requestedSafepointKey] = true;
        UpdateRewardBarFromRevealedCount(showWithAnimation: true);
    }
}
