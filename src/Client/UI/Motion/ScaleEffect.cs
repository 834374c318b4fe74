using System.Numerics;

namespace Brelta.Client;

/// <summary>Swells its node, also while the game is frozen. It always starts from the size that the node had at first.</summary>
public sealed class ScaleEffect : EffectBase
{
    const string ScaleTweenId = "TileMarkScale";

    Node? objtransform;
    Vector2 initScale;

    public float scaleFactor = 1.2f;

    protected override void OnCreated()
    {
        if (objtransform is null)
            SetNewTransform(Parent!);
    }

    /// <summary>Scales another node from now on.</summary>
    public void SetNewTransform(Node node)
    {
        objtransform = node;
        initScale = node.Scale;
    }

    public override void PlayEffect(float delay = -1, Action? onComplete = null)
    {
        if (objtransform is null)
            SetNewTransform(Parent!);
        KillScaleTweens();
        objtransform!.Scale = initScale;
        Follow(objtransform.ScaleTo(initScale * scaleFactor, Duration).Named(ScaleTweenId).OnRealTime(), delay, onComplete);
    }

    public override void StopEffect(float delay = -1, Action? onComplete = null)
    {
        if (objtransform is not null)
        {
            KillScaleTweens();
            objtransform.Scale = initScale;
        }

        onComplete?.Invoke();
    }

    public void KillScaleTweens()
    {
        Host.Tweens.Kill(objtransform!, ScaleTweenId);
        activeTween = null;
    }
}
