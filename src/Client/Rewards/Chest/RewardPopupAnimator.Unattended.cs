namespace Brelta.Client;

// The same motions for a chest that nobody taps through.
public sealed partial class RewardPopupAnimator
{
    const double delayBetweenRewards = 0.3, DelayAfterLastReward = 0.5;

    [Spare]
    public void AnimateCompleteSequence(Action onComplete) => AnimateSafeEntrance(onComplete);

    [Spare]
    public void AnimateSafeOpenForReward(Action onComplete) => Begin().Add(BuildSafeSquishSequence()).Then(onComplete);

    /// <summary>Every card in its turn, and then the row.</summary>
    [Spare]
    public void AnimateSequentialRewards(Action onComplete)
    {
        RevealFrom(0);

        void RevealFrom(int index)
        {
            if (index < rewards.Count)
                AnimateRewardReveal(index, () => Pause(delayBetweenRewards, () => RevealFrom(index + 1)));
            else
                Pause(DelayAfterLastReward, () => AnimateShowAllRewardsInContainer(onComplete));
        }
    }

    /// <summary>Waits without beginning a new phase, which would cut the safe's bounce short.</summary>
    [Spare]
    void Pause(double seconds, Action then) => (mainSequence = new Sequence(this)).Wait(seconds).Then(then);
}
