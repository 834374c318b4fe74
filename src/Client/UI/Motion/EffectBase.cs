namespace Brelta.Client;

/// <summary>
/// One animated property of the node in which it stands: <c>mark.Add(new ScaleEffect { loopEffect = true })</c>.
/// Playing it again starts it afresh, never on top of itself.
/// </summary>
public abstract class EffectBase : Node
{
    protected EffectBase() => Floats = true;

    /// <summary>The length of one pass, in seconds.</summary>
    public float Duration { get; set; } = 1;

    public Ease easeType = Ease.Linear;

    /// <summary>Plays as soon as its node first shows, for the kinds that do so.</summary>
    public bool playOnAwake = true;

    public bool loopEffect;

    public Loop loopType = Loop.Restart;

    protected Tween? activeTween;

    /// <param name="delay">In seconds; negative for none.</param>
    public abstract void PlayEffect(float delay = -1, Action? onComplete = null);

    public virtual void StopEffect(float delay = -1, Action? onComplete = null)
    {
        activeTween?.Kill();
        activeTween = null;
    }

    [Spare]
    public void PauseEffect() => activeTween?.Pause();

    [Spare]
    public void ResumeEffect() => activeTween?.Resume();

    protected override void OnCreated()
    {
        if (playOnAwake)
            PlayEffect();
    }

    /// <summary>Makes a tween the running one, with the ease, delay and loops of the effect.</summary>
    protected Tween Follow(Tween tween, float delay, Action? onComplete)
    {
        tween.With(easeType).After(Math.Max(0, delay));
        if (loopEffect)
            tween.Repeat(Tween.Endless, loopType);
        if (onComplete is not null)
            tween.Then(onComplete);
        return activeTween = tween;
    }
}
