using System.Numerics;

namespace Brelta.Client;

/// <summary>Moves its node between two places that are noted once: where it first stood, and where it belongs when owned.</summary>
[Spare]
public sealed class MoveEffect : EffectBase
{
    const string MoveTweenId = "TileMarkMove";
    const float OwnedPoseTolerance = 0.05f;

    bool firstCall = true;
    Vector2 initialPosition;
    Vector2 finalPosition;

    public Vector2 targetPosition;

    /// <summary>Whether <see cref="targetPosition"/> counts from where the node first stood.</summary>
    public bool useRelativePosition;

    public bool IsVisuallyOwned => !firstCall && Vector2.Distance(Parent!.Offset, finalPosition) <= OwnedPoseTolerance;

    public bool IsMoveTweenActive => activeTween is { IsRunning: true, IsPaused: false };

    protected override void OnCreated()
    {
        base.OnCreated();
        if (firstCall)
            SetInitialAndFinalPositions();
    }

    /// <summary>Notes the two places. The first operation does so too, so that <see cref="StopEffect"/> before it moves nothing.</summary>
    public void SetInitialAndFinalPositions()
    {
        initialPosition = Parent!.Offset;
        finalPosition = useRelativePosition ? initialPosition + targetPosition : targetPosition;
    }

    /// <summary>Notes the two places for good.</summary>
    public void Initalize()
    {
        SetInitialAndFinalPositions();
        firstCall = false;
    }

    public override void PlayEffect(float delay = -1, Action? onComplete = null)
    {
        Begin();
        Follow(Move(finalPosition, Duration), delay, onComplete);
    }

    public void PlayReverseEffect(Action? onComplete = null)
    {
        Begin();
        activeTween = Move(initialPosition, Duration).With(Ease.InCubic).Then(() => onComplete?.Invoke());
    }

    /// <summary>Goes back, twice as fast as it came.</summary>
    public override void StopEffect(float delay = -1, Action? onComplete = null)
    {
        KillMoveTweens();
        if (firstCall)
        {
            onComplete?.Invoke();
            return;
        }

        activeTween = Move(initialPosition, Duration / 2).With(easeType).After(Math.Max(0, delay)).Then(() => onComplete?.Invoke());
    }

    /// <summary>Puts it where it belongs when owned, without a way.</summary>
    public void EnsureAtOwnedState()
    {
        Begin();
        Parent!.Offset = finalPosition;
        if (loopEffect)
            Follow(Move(finalPosition, Duration), -1, null);
    }

    public void EnsureAtUnownedState()
    {
        Begin();
        Parent!.Offset = initialPosition;
    }

    void Begin()
    {
        if (firstCall)
            Initalize();
        KillMoveTweens();
    }

    public void KillMoveTweens()
    {
        Host.Tweens.Kill(Parent!, MoveTweenId);
        activeTween = null;
    }

    Tween Move(Vector2 to, float seconds) => Parent!.MoveTo(to, seconds).Named(MoveTweenId);
}
