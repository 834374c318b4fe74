namespace Brelta.Client;

/// <summary>Follows a first match and is told what happens in it.</summary>
public class TutorialManager : Node
{
    public static TutorialManager? instance => Single<TutorialManager>.Current;

    /// <summary>Something happened that a step may be waiting for.</summary>
    public event Action<StepType>? Triggered;

    protected override void OnCreated() => Single<TutorialManager>.TryClaim(this);

    public void TriggerStep(StepType step) => Triggered?.Invoke(step);
}
