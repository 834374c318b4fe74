namespace Brelta.Client;

/// <summary>
/// The chest out of which every grant comes, a card for each tap. Take the snapshot before the server is asked, so that the
/// counters begin at what the player had:
/// <code>
/// var before = data.CapturePlayerEconomySnapshot();
/// var reply = await data.ClaimSomething();
/// await RewardPopup.Show(reply.reward, "other", before);
/// </code>
/// </summary>
public sealed partial class RewardPopup : Popup
{
    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly RewardPopupAnimator animator = new();
    readonly Node light = new() { Place = RewardPopupAnimator.AroundCard(1040) };
    readonly Rays normalObjects = new(Look.Blue.Fade(0.4f));
    readonly Rays specialObjects = new(Look.Gold.Fade(0.5f)) { Active = false };
    readonly TextPrefab rewardCounterText = new(fontSize: 56) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center };
    readonly Seal rewardCounterContiner = new() { Place = Place.TopEnd(112, 112, -24, -28), Active = false };
    readonly TextPrefab hint = new(fontSize: Look.Heading) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center, Place = Place.Anchored(0.5f, 0.89f, 960, 90) };
    int currentRewardIndex;
    bool isInRewardPhase, isInBottomPhase;

    public RewardPopup()
    {
        Blocks = true;
        openChestButton = new Node { Pressed = OnTap, Active = false };
        rewardCounterContiner.Add(rewardCounterText);
        animator.Safe.Add(rewardCounterContiner);
        light.Add(normalObjects.Turning(), specialObjects.Turning());
        Add(new Background(Background.Match), light, animator, hint, openChestButton);
    }

    /// <summary>The whole screen, once the safe has landed.</summary>
    public Node openChestButton { get; }

    public ChestState chestState { get; private set; }

    /// <summary>How many cards the badge says are still inside; null while it is hidden.</summary>
    public string? CardsLeft => rewardCounterContiner.Active ? rewardCounterText.GetText() : null;

    public override BackKey BackKey => BackKey.IsDead;

    internal override Node KeyTarget => openChestButton;

    internal override bool OutlivesBreak(bool isSamePlayer) => isSamePlayer;

    protected override void PlayOpenAnimation()
    {
        Alpha = 0;
        this.FadeTo(1, 0.15).OnRealTime();
    }

    public static bool IsSpecialReward(RewardItem kind) => kind.IsSpecial();

    public void ShowChestClosed() => animator.ShowClosedDoor();

    public void ShowChestOpened() => animator.Safe.IsOpen = true;

    public void Setup(ChestState state)
    {
        chestState = state;
        hint.ClearLocalizedText();
        switch (state)
        {
            case ChestState.ShowChest:
                currentRewardIndex = 0;
                isInRewardPhase = false;
                isInBottomPhase = false;
                openChestButton.Active = false;
                ShowCardsLeft();
                ShowChestClosed();
                LightUpSafe();
                animator.AnimateSafeEntrance(() =>
                {
                    openChestButton.Active = true;
                    hint.SetLocalizedText("reward.tap_to_open");
                });
                break;
            case ChestState.OpenChest:
                light.MoveTo(default, 0.85, Ease.InOutSine).After(0.65);
                animator.AnimateDoorOpening(() =>
                {
                    ShowChestOpened();
                    isInRewardPhase = true;
                    ShowNextReward();
                });
                break;
            case ChestState.ShowBottomCart:
                isInRewardPhase = false;
                rewardCounterContiner.Active = false;
                animator.AnimateShowAllRewardsInContainer(() =>
                {
                    isInBottomPhase = true;
                    hint.SetLocalizedText("reward.all_yours");
                });
                break;
            case ChestState.Close:
                ClosePopup();
                break;
        }
    }

    /// <summary>Until the safe is opened, the rays stand behind it; then they belong to the cards.</summary>
    void LightUpSafe()
    {
        if (chestState == ChestState.ShowChest)
            light.Offset = light.OffsetAt(animator.Safe.ScreenRect.Center);
    }

    /// <summary>The safe knows its new place only when all is laid out.</summary>
    protected override void OnResized() => After(0, LightUpSafe, ClockKind.Real);

    /// <summary>Goes on to the next card. While the door opens and while the row is laid out, a tap does nothing.</summary>
    void OnTap()
    {
        if (isInBottomPhase)
            Setup(ChestState.Close);
        else if (chestState == ChestState.ShowChest)
            Setup(ChestState.OpenChest);
        else if (isInRewardPhase && animator.IsRewardAnimating)
            animator.ForceCompleteCurrentReward();
        else if (isInRewardPhase)
            ShowNextReward();
    }

    void ShowNextReward()
    {
        if (currentRewardIndex >= rewardHolders.Count)
        {
            Setup(ChestState.ShowBottomCart);
            return;
        }
        var index = currentRewardIndex++;
        ShowCardsLeft();
        hint.ClearLocalizedText();
        animator.AnimateRewardReveal(index, () => hint.SetLocalizedText(currentRewardIndex < rewardHolders.Count ? "reward.tap_for_next" : "reward.tap_to_go_on"));
    }

    void ShowCardsLeft()
    {
        rewardCounterContiner.Active = rewardHolders.Count > 1;
        rewardCounterText.SetText($"{rewardHolders.Count - currentRewardIndex}");
    }

    void ShowSpecial(bool active) => (specialObjects.Active, normalObjects.Active) = (active, !active);

    sealed class Seal : Node
    {
        protected override void Draw(Painter painter)
        {
            painter.Circle(Size / 2, Size.X / 2, Color.White);
            painter.Circle(Size / 2, Size.X / 2 - 7, Tone.Red.Body);
        }
    }
}
