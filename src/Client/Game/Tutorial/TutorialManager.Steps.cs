using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Brelta.Client;

// From one card to the next.
public sealed partial class TutorialManager
{
    const double TargetResolveTimeoutSeconds = 3;
    const double ControlLookSeconds = 0.3;

    /// <summary>How long popups take to find their places in a window of another size, before the card follows them.</summary>
    const double SettleSeconds = 0.05;

    /// <summary>What to point at instead, where a panel has no such part.</summary>
    static readonly Dictionary<string, string[]> TargetKeyFallbacks = new()
    {
        [TutorialTargetKeys.BuyPanelHighlight] = [TutorialTargetKeys.BuyPanelBuyButton],
    };

    /// <summary>What is lifted out of the dark, because the card on the screen points at it.</summary>
    readonly List<TutorialTarget> highlightedTargets = [];

    Routine? display;
    Timer? controlLook;

    /// <summary>The time at which a target that is awaited counts as missing. It moves on while the window is out of sight.</summary>
    double patience;
    double hiddenSince;

    /// <summary>The size of the canvas for which the card was laid out.</summary>
    Vector2 size;

    /// <summary>What Return and Space press before the dark: the card's own button, or the one of a panel that the card asks for.</summary>
    internal Node? KeyTarget => uiMngr.NextButton
        ?? (highlightedTargets is [.., { Parent: Button { IsGreen: true } lifted }] ? lifted : null);

    public static bool TryResolveTargetKey(string key, out TutorialTarget? target)
    {
        target = TargetsFor(key).FirstOrDefault(candidate => candidate.IsReady);
        return target is not null;
    }

    /// <summary>The things in the scene at which a card with this key can point, the best first.</summary>
    static IEnumerable<TutorialTarget> TargetsFor(string key)
    {
        foreach (var candidate in TargetKeyFallbacks.GetValueOrDefault(key, []).Prepend(key))
        {
            if (TutorialTargetRegistry.TryGet(candidate, out var target))
                yield return target;
        }
    }

    /// <summary>The game says no to what the step would ask for, and won't say yes while the player looks on.</summary>
    static bool IsRefused(TutorialStep step) =>
        step.objectsToShow?.Any(key => !TryResolveTargetKey(key, out _) && TargetsFor(key).Any(target => target.IsRefused)) == true;

    public static bool TryGetActiveTarget(string key, [NotNullWhen(true)] out TutorialTarget? target) => TutorialTargetRegistry.TryGet(key, out target) && target.IsReady;

    /// <summary>Goes on to the next card of the list, whatever the present one leads to.</summary>
    [Spare]
    public void ShowNextStep()
    {
        if (currentStep is { } step)
            AdvanceFromStep(step, StepType.NextStep);
    }

    void ShowStepByType(StepType type)
    {
        if (Steps.FirstOrDefault(step => step.stepType == type) is { } found)
        {
            StartShowStep(found);
            return;
        }

        Log.Warning("TutorialFlow", $"No step is about {type}, only about {string.Join(", ", Steps.Select(step => step.stepType))}.");
        EndTransition();
    }

    void StartShowStep(TutorialStep step)
    {
        if (seenSteps.Contains(step))
        {
            EndTransition();
            return;
        }

        display?.Stop();
        if (IsRefused(step))
        {
            GoOnWithout(step);
            return;
        }

        isStepTransitioning = true;
        uiMngr.AwaitCard(true);
        display = Run(routine => ShowStep(routine, step));
    }

    async Task ShowStep(Routine routine, TutorialStep step)
    {
        await routine.RealSeconds(Script.loadStepDelay);
        // The banner that opens the match would cover the first card.
        await routine.Until(() => !GameUICache.TryGet<StarterPanel>(out var banner) || !banner.IsOpen);
        List<TutorialTarget> found = [];
        string[] wanted = step.objectsToShow ?? [];
        foreach (var key in wanted)
        {
            if (await WaitForTarget(routine, key, step) is { } target)
                found.Add(target);
        }

        // One may have gone while another was awaited.
        found.RemoveAll(target => !target.IsReady);
        if (TryAutoCompleteStepFromPending(step))
            return;
        if (IsRefused(step))
            GoOnWithout(step);
        else if (found.Count == 0 && wanted.Length > 0)
            SkipStepWithMissingTargets(step, wanted);
        else
            Display(step, found);
    }

    /// <summary>Waits for what a card is to point at, but not for long, and not when the player has already done what the card would ask for.</summary>
    async Task<TutorialTarget?> WaitForTarget(Routine routine, string key, TutorialStep step)
    {
        TutorialTarget? target = null;
        patience = Host.Clock.Real + TargetResolveTimeoutSeconds;
        await routine.Until(() =>
        {
            // What is not even in sight may never come, and the player need not wait for it.
            uiMngr.AwaitCard(TargetsFor(key).Any());
            return IsSettledByPending(step) || TryResolveTargetKey(key, out target) || IsRefused(step) || (!Host.IsPaused && Host.Clock.Real >= patience);
        });
        return target;
    }

    bool IsSettledByPending(TutorialStep step) => step.requireStepType != StepType.None && pendingTriggerType == step.requireStepType;

    bool TryAutoCompleteStepFromPending(TutorialStep step)
    {
        if (!IsSettledByPending(step))
            return false;
        ClearPendingTrigger();
        seenSteps.Add(step);
        AdvanceFromStep(step);
        return true;
    }

    void SkipStepWithMissingTargets(TutorialStep step, string[] missing)
    {
        Log.Info("TutorialFlow", $"ShowStep — skipped {step.stepType}; targets disappeared before display: {string.Join(", ", missing)}");
        seenSteps.Add(step);
        GoOnWithout(step);
    }

    void Display(TutorialStep step, List<TutorialTarget> targets)
    {
        currentStep = step;
        size = Size;
        seenSteps.Add(step);
        highlightedTargets.AddRange(targets);
        uiMngr.SetActiveFade(true);
        uiMngr.LightContext(step.context ?? []);
        uiMngr.TakeObjectFront(targets, step.requireStepType != StepType.None);
        uiMngr.ShowTutorialStep(step);
        AnalyticsManager.Instance?.LogTutorialStep(step.stepType.ToString(), Steps.IndexOf(step) + 1);
        if (step.requireStepType != StepType.None)
            controlLook = Every(ControlLookSeconds, GoOnWithoutControls, ClockKind.Real);
        EndTransition();
    }

    /// <summary>Leaves a card whose buttons are gone, since something else has closed their panel: nobody is to be stuck before it.</summary>
    void GoOnWithoutControls()
    {
        if (currentStep is { } step && highlightedTargets.TrueForAll(target => target.OriginalParent is not { ActiveInTree: true }))
            GoOnWithout(step);
    }

    /// <summary>Leaves a step that the player can't do. What would follow is left out if it says that they did it.</summary>
    void GoOnWithout(TutorialStep step) => AdvanceFromStep(step, step.nextStepType == step.requireStepType ? StepType.None : step.nextStepType);

    void AdvanceFromStep(TutorialStep step) => AdvanceFromStep(step, step.nextStepType);

    void AdvanceFromStep(TutorialStep step, StepType onTo)
    {
        isStepTransitioning = true;
        HideCurrentStep();
        uiMngr.ClearStepVisuals();
        uiMngr.SetActiveFade(false);
        var next = onTo == StepType.NextStep ? Steps.ElementAtOrDefault(Steps.IndexOf(step) + 1) : null;
        if (seenSteps.Count == Steps.Length || onTo == StepType.EndTutorial || (onTo == StepType.NextStep && next is null))
            EndTutorial();
        else if (next is not null)
            StartShowStep(next);
        else if (onTo == StepType.None)
            EndTransition();
        else
            ShowStepByType(onTo);
    }

    /// <summary>Takes the card away and puts what it pointed at back into its place.</summary>
    void HideCurrentStep()
    {
        controlLook?.Cancel();
        uiMngr.TakeObjectBack(highlightedTargets);
        uiMngr.LightContext([]);
        highlightedTargets.Clear();
        currentStep = null;
    }

    protected override void OnPaused() => hiddenSince = Host.Clock.Real;

    protected override void OnResumed() => patience += Host.Clock.Real - hiddenSince;

    protected override void OnResized() => After(SettleSeconds, LiftAnew, ClockKind.Real);

    /// <summary>Lifts everything again in a window of another size, where it belongs elsewhere.</summary>
    void LiftAnew()
    {
        if (currentStep is not { } step || size == Size)
            return;
        size = Size;
        uiMngr.TakeObjectBack(highlightedTargets);
        uiMngr.LightContext(step.context ?? []);
        uiMngr.TakeObjectFront(highlightedTargets, step.requireStepType != StepType.None);
        uiMngr.PlaceCard();
    }
}
