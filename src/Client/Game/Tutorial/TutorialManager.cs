namespace Brelta.Client;

/// <summary>Follows a first match and is told what happens in it.</summary>
public class TutorialManager : Node
{
    public static TutorialManager? instance => Single<TutorialManager>.Current;

    /// <summary>Something happened that a step may be waiting for.</summary>
    public event Action<StepType>? Triggered;

    protected override void OnCreated() => Single<TutorialManager>.TryClaim(this);

    /// <summary>The player gives up: what it shows is gone at once.</summary>
    public void AbortTutorialSession() => Active = false;

    public void TriggerStep(StepType step) => Triggered?.Invoke(step);
}
