/*
 * Turns the parent node to RotationZ by a tween, and a stop kills that tween and sets the first
 * angle back at once, without a motion.
 */
namespace Brelta.Client;

/// <summary>Turns its node to an angle.</summary>
[Spare]
public sealed class RotateEffect : EffectBase
{
    float initRotation;

    /// <summary>In degrees, clockwise.</summary>
    public float RotationZ { get; set; }

    protected override void OnCreated()
    {
        // Noted before the base call, which may already start the turn.
        initRotation = Parent!.Turn;
        base.OnCreated();
    }

    public override void PlayEffect(float delay = -1, Action? onComplete = null) =>
        Follow(Parent!.TurnTo(RotationZ, Duration), delay, onComplete);

    public override void StopEffect(float delay = -1, Action? onComplete = null)
    {
        base.StopEffect();
        Parent!.Turn = initRotation;
    }
}
