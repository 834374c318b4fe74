/*
 * Plays the chest's scenes in the order RewardPopup asks for them: the safe bounces in, its door
 * opens, a card flies out and turns over for each tap, and small cards line up at the end.
 * Initialize has to come first, since it clears the stage and takes the data and rewards that the
 * later scenes read. A scene starts through Begin, which kills the one before, and reports its end
 * through onComplete, where the caller starts the next scene or waits for a tap.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The stage of the chest, and all that moves on it: the safe, the card that flies out of it, and the row in which all cards end.</summary>
public sealed partial class RewardPopupAnimator : Node
{
    const float SafeSize = 480, CardWidth = 240;
    const float safeStartScale = 0.2f, safeScaleOvershoot = 1.08f, safeRewardOvershoot = 1.22f, safeRewardSquish = 0.86f;
    /// <summary>
    /// SafeSquishDuration must equal the sum of the three tweens in BuildSafeSquishSequence (0.18 +
    /// 0.12 + 0.15 = 0.45), because the card's flight is placed on the timeline by this constant
    /// and not by the sequence itself.
    /// </summary>
    const double safeScaleDuration = 0.5, SafeSquishDuration = 0.45, rewardFlipDuration = 0.5, rewardExitDuration = 0.7;
    const double delayBeforeContainerShow = 0.5, containerItemScaleDuration = 0.3, delayBetweenContainerItems = 0.1;
    const float CardShare = 0.3f, SafeShare = 0.69f;

    readonly Flow bottomContainer = new() { Along = Align.Center, Gap = 24 };
    readonly Particles rewardParticle = new(ParticleKind.Burst) { Place = Place.Anchored(0.5f, SafeShare, 10, 10), ParticleSize = 60 };
    AllData allData = null!;
    IReadOnlyList<RewardHolder> rewards = [];
    Sequence? mainSequence;
    /// <summary>
    /// Kept apart from mainSequence because it still runs after a reveal has reported its end;
    /// Begin and Cleanup must therefore stop both.
    /// </summary>
    Tween? bounce;
    /// <summary>
    /// Picks the sound of the first reveal. Neither Initialize nor Cleanup resets it, so it lasts
    /// as long as the animator.
    /// </summary>
    bool hasRevealed;

    public RewardPopupAnimator()
    {
        Safe = new Safe(SafeSize) { Place = Place.Anchored(0.5f, SafeShare, SafeSize, SafeSize), Scale = Vector2.Zero };
        Add(Safe, rewardParticle, new Column { Along = Align.Center, Place = Place.Anchored(0.5f, CardShare + 0.04f, 980, 700), Children = [bottomContainer] });
    }

    public Safe Safe { get; }

    /// <summary>The card that has come out last.</summary>
    public RewardUI? Card { get; private set; }

    /// <summary>
    /// True from the start of a reveal until its last step. RewardPopup reads it to decide whether
    /// a tap finishes the current card or brings the next.
    /// </summary>
    public bool IsRewardAnimating { get; private set; }

    /// <summary>Where the light behind the cards belongs.</summary>
    public static Place AroundCard(float size) => Place.Anchored(0.5f, CardShare + 0.04f, size, size);

    public void Initialize(AllData data, IReadOnlyList<RewardHolder> holders)
    {
        Cleanup();
        allData = data;
        // A copy, so the indexes passed to AnimateRewardReveal stay valid whatever the caller does
        // with its own list.
        rewards = [.. holders];
    }

    public void ShowClosedDoor() => Safe.IsOpen = false;

    public void AnimateSafeEntrance(Action onComplete)
    {
        Safe.Scale = new Vector2(safeStartScale);
        Begin().Add(Safe.ScaleTo(safeScaleOvershoot, safeScaleDuration * 0.65, Ease.OutBackBy(1.2f)))
            .Add(Safe.ScaleTo(1, safeScaleDuration * 0.35))
            .Then(onComplete);
    }

    public void AnimateDoorOpening(Action onComplete)
    {
        // Brings an unfinished entrance to its end first; Begin alone would kill it and leave the
        // safe at a partial size.
        mainSequence?.Complete();
        // The opened door grows in a tween of its own, which this sequence doesn't wait for, so
        // onComplete comes while the door is still swinging out.
        Begin().Add(Safe.CloseDoor.PunchScale(0.1f, 0.2, vibrato: 1, elasticity: 0.3f)).Call(() =>
        {
            Safe.IsOpen = true;
            Safe.OpenDoor.Scale = Vector2.Zero;
            Safe.OpenDoor.ScaleTo(1, 0.3, Ease.OutBack);
        }).Then(onComplete);
    }

    public void AnimateRewardReveal(int rewardIndex, Action? onComplete = null)
    {
        Card?.Destroy();
        Safe.IsOpen = true;
        // An index out of range still removes the old card and opens the safe, then reports
        // completion at once, so a caller's chain of callbacks doesn't stall.
        if (rewardIndex < 0 || rewardIndex >= rewards.Count)
        {
            onComplete?.Invoke();
            return;
        }

        var card = Card = Add(new RewardUI(CardWidth, activateShowIncreaseItem: true) { Scale = Vector2.Zero });
        card.Place = Place.Anchored(0.5f, CardShare + 0.02f, CardWidth, card.Height!.Value);
        // The card starts at the middle of the safe; moving its offset to zero below brings it to
        // its Place.
        card.Offset = card.OffsetAt(Safe.ScreenRect.Center);
        card.Initialize(allData, rewards[rewardIndex]);
        rewardParticle.Play();
        AudioManager.Play(hasRevealed ? "Button" : "Reward");
        hasRevealed = true;
        IsRewardAnimating = true;

        // In seconds: squish until 0.45, growth to scale 2.1 until 0.8, first half of the flip
        // until 1.05, second half until 1.3. The move lasts 0.35 + 0.5 from 0.45, so it ends
        // together with the flip.
        const double growth = rewardExitDuration / 2, halfFlip = rewardFlipDuration / 2, flipAt = SafeSquishDuration + growth;
        Begin().Add(BuildSafeSquishSequence())
            .Insert(SafeSquishDuration, card.MoveTo(Vector2.Zero, growth + rewardFlipDuration, Ease.InOutSine))
            .Insert(SafeSquishDuration, card.ScaleTo(2, growth * 0.7, Ease.OutSine))
            .Insert(SafeSquishDuration + growth * 0.7, card.ScaleTo(2.1f, growth * 0.3, Ease.InOutSine))
            .Insert(flipAt, Tween.Value(card, 0, 90, halfFlip, degrees => card.Flip = degrees, Ease.InOutSine))
            .CallAt(flipAt + halfFlip, () =>
            {
                // At 90 degrees the card has no width, so the change of side isn't seen. The flip
                // then runs back to 0 instead of on to 180, where the front would be mirrored.
                card.ShowFrontSide();
                AudioManager.Play(card.IsSpecial ? "WheelSpecialReward" : "WheelReward");
            })
            .Insert(flipAt + halfFlip, Tween.Value(card, 90, 0, halfFlip, degrees => card.Flip = degrees, Ease.InOutSine))
            .Then(() =>
            {
                AnimateSafeScaleBounce();
                card.ShowTitle();
                // Cleared before the callback, so that whatever it starts finds the reveal
                // finished.
                IsRewardAnimating = false;
                onComplete?.Invoke();
            });
    }

    /// <summary>
    /// Relies on Complete running the remaining steps too, since the title, the bounce and the end
    /// of IsRewardAnimating all come in the reveal's last one.
    /// </summary>
    public void ForceCompleteCurrentReward() => mainSequence?.Complete();

    public void AnimateShowAllRewardsInContainer(Action onComplete)
    {
        Card?.Destroy();
        bottomContainer.DestroyChildren();
        var row = Begin();
        // Set after Begin has killed the bounce, which could have left the safe between sizes.
        Safe.Scale = Vector2.One;
        // Chosen against the column's width of 980 with gaps of 24: three cards of 260 take 828,
        // four of 200 take 872, five of 160 take 896 and seven of 116 take 956.
        var width = rewards.Count switch { <= 3 => 260, <= 8 => 200, <= 15 => 160, _ => 116 };
        row.Wait(delayBeforeContainerShow);
        foreach (var holder in rewards)
        {
            // All stand in their places from the start, or each new one would push the others aside.
            var card = bottomContainer.Add(new RewardUI(width) { Scale = Vector2.Zero });
            card.Initialize(allData, holder);
            card.PrepareForSummaryView();
            row.Call(() => card.AnimationCart(containerItemScaleDuration)).Wait(delayBetweenContainerItems);
        }
        // The last card pops up just before the final gap, so this wait outlasts its tween. Three
        // cards start at 0.5, 0.6 and 0.7, and onComplete follows at 1.1 seconds.
        row.Wait(containerItemScaleDuration).Then(onComplete);
    }

    public void Cleanup()
    {
        // Tweens are stopped before anything is reset, or they would go on writing over the values
        // set below.
        mainSequence?.Kill();
        bounce?.Kill();
        ShowClosedDoor();
        Safe.Scale = new Vector2(safeStartScale);
        Safe.CloseDoor.Scale = Vector2.One;
        IsRewardAnimating = false;
        Card?.Destroy();
        bottomContainer.DestroyChildren();
    }

    /// <summary>Begins a phase and ends the one before: only one moves the stage at a time.</summary>
    Sequence Begin()
    {
        mainSequence?.Kill();
        bounce?.Kill();
        return mainSequence = new Sequence(this);
    }

    Sequence BuildSafeSquishSequence() => new Sequence(Safe)
        .Add(Safe.ScaleTo(safeRewardOvershoot, 0.18, Ease.OutBackBy(1.4f)))
        .Add(Safe.ScaleTo(safeRewardSquish, 0.12, Ease.InQuad))
        .Add(Safe.ScaleTo(1, 0.15, Ease.OutBackBy(1.2f)));

    void AnimateSafeScaleBounce() => bounce = new Sequence(Safe)
        .Add(Safe.ScaleTo(safeScaleOvershoot, safeScaleDuration * 0.4, Ease.OutBackBy(1.2f)))
        .Add(Safe.ScaleTo(1, safeScaleDuration * 0.3));
}
