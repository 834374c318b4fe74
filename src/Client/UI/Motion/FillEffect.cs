namespace Brelta.Client;

/// <summary>
/// Fills something from one share to another, such as the ring that shows how much time a turn has left:
/// <c>new FillEffect { Fill = share => ring.Value = share }</c>.
/// </summary>
public sealed class FillEffect : EffectBase
{
    /// <summary>Shows a share of 0 to 1.</summary>
    public required Action<float> Fill { get; init; }

    public float startFillAmount;
    public float endFillAmount = 1;

    public override void PlayEffect(float delay = -1, Action? onComplete = null)
    {
        StopEffect();
        Follow(Tween.Value(this, startFillAmount, endFillAmount, Duration, Fill), -1, onComplete);
    }

    public override void StopEffect(float delay = -1, Action? onComplete = null)
    {
        base.StopEffect();
        Fill(startFillAmount);
    }
}
