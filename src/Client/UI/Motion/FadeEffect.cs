namespace Brelta.Client;

/// <summary>Fades its node with everything in it, and back to how it was at first when stopped.</summary>
[Spare]
public sealed class FadeEffect : EffectBase
{
    float initAlpha;

    public float targetAlpha = 1;

    public FadeEffect() => loopType = Loop.Yoyo;

    protected override void OnCreated()
    {
        initAlpha = Parent!.Alpha;
        base.OnCreated();
    }

    public override void PlayEffect(float delay = -1, Action? onComplete = null)
    {
        base.StopEffect();
        Follow(Parent!.FadeTo(targetAlpha, Duration), delay, onComplete);
    }

    public override void StopEffect(float delay = -1, Action? onComplete = null)
    {
        base.StopEffect();
        activeTween = Parent!.FadeTo(initAlpha, Duration).With(easeType);
    }
}
