/*
 * Shows a side game's progress as a filled bar with milestone slots on it, and a tray below with
 * the rewards and claim state of one slot. SetData must come first: it stores the row and its
 * claimed milestones, fills the bar and slots, then calls ShowMilestone. Picking a slot ends in
 * ShowMilestone too, which renews the reward cards, the claim button or notes, and the pulsing.
 * Subclasses supply the game's rules, such as what is reached and how far the bar is filled.
 */
namespace Brelta.Client;

/// <summary>
/// A side game's progress and its five milestones. Any of them can be picked to see what it pays, and claimed once it is reached.
/// A game says what its measure means.
/// </summary>
public abstract partial class RewardBarView<TRow, TReply> : Column where TRow : MinigameData where TReply : SafepointClaimResponse
{
    const double FillBarAnimationDuration = 0.4;
    const float SlotWidth = 170;

    /// <summary>
    /// The rail is 28 high and starts 14 above MarkerMiddle, so its middle line runs through the
    /// middle of the slots' markers.
    /// </summary>
    public readonly ProgressBar fillBar = new() { Rail = Color.White.Fade(0.18f), Place = Place.Top(28, y: SafepointSlot.MarkerMiddle - 14) };
    public readonly IReadOnlyList<SafepointSlot> safepointSlots = [.. PuzzlePopupUtils.SafepointPercents.Select(_ => new SafepointSlot())];
    public readonly Row rewardsParent = new() { Gap = 10, Grow = 1, Along = Align.Center };
    public readonly Button claimButton = new("minigame.claim", Tone.Gold) { Width = 300, Active = false };
    public readonly TextPrefab alreadyClaimedIndicator = Note("minigame.claimed", Color.Mix(Look.Green, Color.White, 0.45f));
    public readonly TextPrefab allRewardsClaimed = Note("minigame.all_claimed", Look.Gold);

    readonly TextPrefab notReachedIndicator = Note("minigame.not_reached", Color.White.Fade(0.7f));
    readonly SideGame game;
    readonly Node track = new() { Grow = 1, Height = SafepointSlot.PlainHeight };
    readonly MilestoneTray tray = new() { Height = 220, Gap = 16, Padding = new Edges(14, 10) };
    IReadOnlyDictionary<string, bool>? claimedSafepoints;
    /// <summary>
    /// Stays at -1 until a slot is picked or SetData settles on one; ShownIndex works out the slot
    /// to show as long as it is negative.
    /// </summary>
    int selectedSlotIndex = -1;
    Tween? filling;

    protected RewardBarView(SideGame game)
    {
        this.game = game;
        Padding = new Edges(14, 28, 14, 14);
        // Leaves room for the tray's tip, which is drawn above the tray's own area: 18 for the tip
        // and 4 to spare.
        Gap = MilestoneTray.Tip + 4;
        track.Add(fillBar);
        foreach (var (index, slot) in safepointSlots.Index())
        {
            var share = PuzzlePopupUtils.SafepointPercents[index] / 100f;
            // Centres the slot on its percentage of the track. At 40 percent the share is 0.4, and
            // the slot reaches 85 to either side of that point.
            track.Add(slot).Place = new Place(new Extent(share, -SlotWidth / 2, share, SlotWidth / 2), new Extent(0, 0, 1, 0));
            slot.slotButton.Pressed = () => SelectSafepoint(index);
        }

        claimButton.Pressed = OnClaimButtonClicked;
        var state = new Column { Width = 300, Along = Align.Center, Children = [claimButton, alreadyClaimedIndicator, allRewardsClaimed, notReachedIndicator] };
        tray.Add(rewardsParent, state);
        Add(new Row { Padding = new Edges(14, 0, 78, 0), Children = [track] }, tray);
    }

    /// <summary>The milestone on display: the one that was picked, else the first that is not claimed.</summary>
    public int ShownIndex => selectedSlotIndex >= 0 ? selectedSlotIndex : GetFirstUnclaimedSafepointIndex() ?? safepointSlots.Count - 1;

    protected TRow? Record { get; private set; }

    protected int Progress { get; private set; }

    protected static AllData Data => ServiceLocator.Get<AllData>();

    protected float PulseSize { get; init; } = 1.15f;

    /// <summary>The milestone that is shown first counts as picked, and nothing is said when all are claimed.</summary>
    protected bool KeepsFirstShown { get; init; }

    protected bool LocksSlots { get; init; } = true;

    /// <summary>
    /// The cast to a nullable int makes the result null when all are claimed. Without it the
    /// default would be 0, which is also the index of the first slot.
    /// </summary>
    int? GetFirstUnclaimedSafepointIndex() => Enumerable.Range(0, safepointSlots.Count).Where(index => !IsClaimed(index)).Cast<int?>().FirstOrDefault();

    protected abstract int FillPercent(TRow row);

    protected abstract bool IsReached(TRow row, int index);

    /// <summary>Whether matches bring the player closer. Not after the end, and not while what they have won still waits to be used.</summary>
    protected virtual bool PlayingHelps(TRow row) => !row.IsOverAt(PuzzlePopupUtils.UnixNow);

    protected virtual string Label(TRow row, int index) => "";

    protected virtual bool IsClaimed(TRow row, IReadOnlyDictionary<string, bool>? claimed, int index) => PuzzlePopupUtils.IsClaimed(claimed, index);

    protected virtual RewardDto? Preview(RewardAndCosts bundle) => MilestoneRewards.GetPreviewRewardForSafepoint(bundle);

    /// <param name="progress">In the game's own measure: a percent, a tile, floors or destinations.</param>
    /// <param name="onClaimed">Gets the result and the key of every claim, also of one that failed.</param>
    public void SetData(TRow? row, int progress, Action<ServerResult<TReply>, string>? onClaimed, bool showWithAnimation)
    {
        if (row is null)
            return;
        // The row and its claimed milestones are stored before the slots are filled, because
        // IsClaimed and ShownIndex read them from these fields.
        Record = row;
        Progress = Math.Max(0, progress);
        claimedSafepoints = row.claimed_safepoints;
        onSafepointClaimed = onClaimed;
        AnimateFillTo(FillPercent(row), showWithAnimation ? FillBarAnimationDuration : 0);
        foreach (var (index, slot) in safepointSlots.Index())
        {
            slot.labelText.SetText(Label(row, index));
            SetSlotPreviewReward(slot.rewardPreview, row, index);
            slot.Show(IsReached(row, index), IsClaimed(index));
        }

        // The label of the first milestone decides for the whole track: with text there the height
        // is 204 + 38 = 242, without it 204.
        track.Height = SafepointSlot.PlainHeight + (Label(row, 0) == "" ? 0 : SafepointSlot.LabelHeight);
        // With all claimed, the last slot is shown even if another was picked before.
        // KeepsFirstShown leaves this note off and instead stores the shown index as a pick, so a
        // later SetData stays on that slot after it has been claimed.
        allRewardsClaimed.Active = GetFirstUnclaimedSafepointIndex() is null && !KeepsFirstShown;
        if (allRewardsClaimed.Active)
            selectedSlotIndex = safepointSlots.Count - 1;
        else if (KeepsFirstShown)
            selectedSlotIndex = ShownIndex;
        ShowMilestone(row);
    }

    public void SelectSafepoint(int index)
    {
        // Does nothing before the first SetData or for an index that is no milestone.
        if (Record is not { } row || !PuzzlePopupUtils.IsMilestone(index))
            return;
        selectedSlotIndex = index;
        ShowMilestone(row);
    }

    public void AnimateFillTo(float targetPercent, double duration)
    {
        // A fill that is still running is stopped first, or it would go on moving the bar towards
        // its old target.
        filling?.Kill();
        // Turns a percent into the bar's share from 0 to 1: 45 gives 0.45, and 130 is held at 1.
        var share = Math.Clamp(targetPercent / 100, 0, 1);
        if (duration > 0)
            filling = fillBar.MoveTo(share, duration).With(Ease.OutQuad);
        else
            fillBar.Value = share;
    }

    public void SetInteractable(bool interactable)
    {
        // Locks claiming in either case. The slots lose their handler only where LocksSlots is
        // set; otherwise the player can still look through the milestones.
        isLocked = !interactable;
        UpdateClaimButton();
        foreach (var (index, slot) in safepointSlots.Index())
            slot.slotButton.Pressed = interactable || !LocksSlots ? () => SelectSafepoint(index) : null;
    }

    /// <summary>
    /// False as long as no row is set. Goes by the claims that SetData stored, so a new claim shows
    /// only after the next SetData.
    /// </summary>
    bool IsClaimed(int index) => Record is { } row && IsClaimed(row, claimedSafepoints, index);

    /// <summary>
    /// A milestone that was reached can no longer be claimed once the round is gone.
    /// </summary>
    bool IsClaimable(TRow row, int index) => !row.IsGone && IsReached(row, index) && !IsClaimed(index);

    void SetSlotPreviewReward(RewardUI card, TRow row, int index)
    {
        // A milestone shown as a box doesn't reveal its reward, so this case comes before the
        // bundle is looked at. With neither a box nor a reward to preview, the card is left as it
        // was.
        if (row.IsSafepointShowAsBox(index))
            card.Initialize(Data, RewardItem.Coin, 0, showLoading: false, showAsBox: true, isSpecialBox: row.IsSafepointShowAsSpecialBox(index));
        else if (row.GetSafepointReward(index) is { } bundle && Preview(bundle) is { } line)
            card.Initialize(Data, line.item, line.content, line.count, showLoading: false);
    }

    void ShowMilestone(TRow row)
    {
        // ShownIndex is read anew on each call, so the tray follows a pick and, without one, moves
        // on to the next unclaimed milestone.
        FillRewardsForSafepoint(row, ShownIndex);
        ApplyClaimUiForSelectedIndex(row, ShownIndex);
        StartSlotButtonScaleTweensForClaimableSlots(row);
    }

    void FillRewardsForSafepoint(TRow row, int index)
    {
        RewardDto[] lines = [.. MilestoneRewards.EnumerateRewards(row.GetSafepointReward(index))];
        // Shares a width of 600 among the cards, but never as if there were fewer than four: two
        // cards are 150 wide each, six are 100.
        MilestoneRewards.ShowCards(rewardsParent, lines, width: 600f / Math.Max(4, lines.Length));
    }

    void ApplyClaimUiForSelectedIndex(TRow row, int displayIndex)
    {
        claimButton.Active = IsClaimable(row, displayIndex);
        alreadyClaimedIndicator.Active = IsClaimed(displayIndex);
        // Relies on the two lines above: the note appears only when there is nothing to claim,
        // nothing claimed, and playing on still helps.
        notReachedIndicator.Active = !claimButton.Active && !alreadyClaimedIndicator.Active && PlayingHelps(row);
        tray.PointsAt = safepointSlots[displayIndex];
        foreach (var (index, slot) in safepointSlots.Index())
            slot.slotButton.Selected = index == displayIndex;
    }

    void StartSlotButtonScaleTweensForClaimableSlots(TRow row)
    {
        // All slots are stopped first, so that one that was just claimed or has expired doesn't go
        // on pulsing.
        StopSlotButtonScaleTween();
        foreach (var slot in safepointSlots.Where((_, index) => IsClaimable(row, index)))
            slot.Pulse(PulseSize);
    }

    void StopSlotButtonScaleTween()
    {
        foreach (var slot in safepointSlots)
            slot.StopPulse();
    }

    static TextPrefab Note(string key, Color color) =>
        new(key, Look.Small) { Color = color, Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true, Active = false };

    protected override void Draw(Painter painter) => painter.Fill(Area, Color.Mix(Look.Night, Color.White, 0.07f), Look.CardRadius);
}
