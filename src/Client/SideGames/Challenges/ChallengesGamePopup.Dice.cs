/*
 * Runs the dice of the Challenges screen. A click on the dice locks them, asks the server, merges
 * the reply into challengeInfo and then plays toss, pawn and reward bar from the old tile to the
 * new one before the rest of the screen refreshes. Separately, the popups opened above this screen
 * are counted, and the dice holder shows only while that count is zero.
 */
namespace Brelta.Client;

// A roll, from the tap to the pawn's last step.
public sealed partial class ChallengesGamePopup
{
    /// <summary>
    /// Slightly shorter than a step of the pawn, so that the bar has arrived before the next step
    /// begins.
    /// </summary>
    const double BarStepDuration = ChallengesPath.TileStepDuration * 0.9;

    public readonly ChallengesDice challengesDice;

    readonly Node dicePlace = new() { Width = ChallengesDice.Side, Height = ChallengesDice.Side + 34 };
    readonly Node challengesDiceHolderDuringPopups = new() { Place = Place.Top(ChallengesDice.Side) };
    /// <summary>
    /// Kept from OnOpen, so that OnClose unsubscribes from the same instance.
    /// </summary>
    ClientCoordinator? coordinator;
    int addressablePopupOverlayDepth;
    /// <summary>
    /// Blocks further clicks on the dice, and the start of a mission reroll too.
    /// </summary>
    bool rollInProgress;

    public override void OnOpen()
    {
        base.OnOpen();
        coordinator = ClientCoordinator.Instance;
        coordinator?.PopupOpened += OnAddressablePopupOpenedForDice;
        coordinator?.PopupClosed += OnAddressablePopupClosedForDice;
        // Popups that were open before the subscription raise no event here, so the count starts
        // from the coordinator's number.
        SetOverlayDepth(coordinator?.OpenAddressablePopupCount ?? 0);
    }

    public override void OnClose()
    {
        coordinator?.PopupOpened -= OnAddressablePopupOpenedForDice;
        coordinator?.PopupClosed -= OnAddressablePopupClosedForDice;
        base.OnClose();
    }

    void OnAddressablePopupOpenedForDice(Popup popup) => SetOverlayDepth(addressablePopupOverlayDepth + (Covers(popup) ? 1 : 0));

    void OnAddressablePopupClosedForDice(Popup popup) => SetOverlayDepth(addressablePopupOverlayDepth - (Covers(popup) ? 1 : 0));

    /// <summary>
    /// Loading and notification popups leave the dice visible. Opening and closing both ask this,
    /// which keeps the count balanced.
    /// </summary>
    static bool Covers(Popup popup) => popup is not (LoadingPopup or DynamicNotificationPopup);

    void SetOverlayDepth(int depth)
    {
        // A popup may close that was never counted; the count then stays at 0 instead of hiding or
        // showing the dice wrongly later.
        addressablePopupOverlayDepth = Math.Max(0, depth);
        challengesDiceHolderDuringPopups.Active = addressablePopupOverlayDepth == 0;
    }

    void RefreshDiceState()
    {
        challengesDice.SetMinigameState(challengeInfo.dice_inventory, canClick: !rollInProgress, challengeInfo.IsPathCompleted(), challengeInfo.is_finished);
        // Comes after SetMinigameState because it reads the state of the dice.
        dicePlace.Active = challengesDice.Active && !challengeInfo.IsGone;
    }

    async Task OnRollDiceClicked()
    {
        SetRolling(true);
        challengesDice.AwaitFace();
        if (await Await(Data.RollChallengesDice(challengeInfo.challenge_id ?? "")) is not { Success: true, Data: { } roll })
        {
            challengesDice.StopWaiting();
            Toast.Error("challenge.can_t_roll_dice_right", ToastHold);
            SetRolling(false);
            await CatchUp();
            return;
        }

        // The old tile has to be read before the merge, which moves CurrentTile. Path indices
        // start at 0 and tiles at 1: going from tile 4 to tile 7 gives from 3 and to 6.
        var from = CurrentTile - 1;
        challengeInfo.Merge(roll);
        Data.ApplyChallengesMinigameSnapshot(challengeInfo);
        var to = CurrentTile - 1;
        // The value chooses the face to show, held within 1 to 6; how far the pawn walks comes
        // from the tiles alone.
        await challengesDice.PlayTossAsync(Math.Clamp(roll.dice_value, 1, 6));
        // The row already holds the new tile, so the bar is first set to the old one without
        // animation. It then fills step by step with the pawn.
        AnimateRewardBarFillForTile(from + 1, seconds: 0);
        await path.MovePawnTileByTileAsync(from, to, index => AnimateRewardBarFillForTile(index + 1, BarStepDuration));

        if (roll.mission_completed)
            AnalyticsManager.Instance?.LogMinigameProgress(SideGame.Challenges.Word, "mission_complete", CurrentTile);
        else if (roll.mission_progressed)
            Toast.Plain("challenge.mission_progress_saved", ToastHold);
        // These wait for the animation, so that the screen does not give away the result early,
        // and the dice unlock after them.
        RefreshMissionUi();
        RefreshRewardBar();
        SetRolling(false);
        RefreshCounter();
        AnalyticsManager.Instance?.LogMinigameProgress(SideGame.Challenges.Word, "roll_dice", CurrentTile);
    }

    void SetRolling(bool isRolling)
    {
        rollInProgress = isRolling;
        RefreshDiceState();
    }

    void AnimateRewardBarFillForTile(int tileNumber, double seconds) => rewardBarView.AnimateFillTo(challengeInfo.GetRewardBarFillPercent(tileNumber), seconds);
}
