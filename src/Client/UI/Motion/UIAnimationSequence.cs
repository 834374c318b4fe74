namespace Brelta.Client;

/// <summary>Several animations as one: they start together, and it ends with the last.</summary>
[Spare]
public sealed class UIAnimationSequence : AbstractUIAnimation
{
    public IReadOnlyList<AbstractUIAnimation> animations = [];
    public IReadOnlyList<AbstractUIAnimation> animationsExit = [];

    public override Task Play() => Task.WhenAll(animations.Select(animation => animation.Play()));

    public override Task Exit() => Task.WhenAll(animationsExit.Select(animation => animation.Exit()));

    public UIAnimation? GetAnimation(int index) => animations.ElementAtOrDefault(index) as UIAnimation;
}
