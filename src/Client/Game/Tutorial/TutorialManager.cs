namespace Brelta.Client;

/// <summary>
/// Guides a first match: whatever happens in it is told here (<see cref="TriggerStep"/>) and may bring up a card, or
/// settle the one that is up. Everything here runs in real time, because a card holds the game still.
/// </summary>
public sealed partial class TutorialManager : Node
{
    readonly TutorialUIManager uiMngr;

    TutorialLevel? tutLevel;

    /// <summary>The card on the screen.</summary>
    TutorialStep? currentStep;

    readonly HashSet<TutorialStep> seenSteps = [];

    /// <summary>Stands in the tile on which something has just happened.</summary>
    readonly TutorialTarget tileTarget = new(TutorialTargetKeys.Tile);

    readonly TutorialTarget pawnsTarget = new(TutorialTargetKeys.TilePawns);

    /// <summary>A card is on its way, or goes.</summary>
    bool isStepTransitioning;

    /// <summary>Happened meanwhile. Only the last one counts.</summary>
    StepType? pendingTriggerType;

    public TutorialManager() => uiMngr = Add(new TutorialUIManager(() => TriggerStep(StepType.None)));

    public TutorialScript Script { get; init; } = TutorialScript.Shipped;

    public static TutorialManager? instance => Single<TutorialManager>.Current;

    public bool IsTutorialActive { get; private set; }

    TutorialStep[] Steps => tutLevel?.tutorialSteps ?? [];

    protected override void OnCreated() => Single<TutorialManager>.TryClaim(this);

    /// <summary>Takes up the level that is to be played. Without one the match is played without cards.</summary>
    public void Initialize(bool ignoreCompletionCheck = false)
    {
        if (!ignoreCompletionCheck && Progress.tutorialCurrentLevel >= Progress.tutorialLevels)
        {
            Log.Warning(nameof(TutorialManager), "The tutorial is done.");
            return;
        }

        tutLevel = Script.tutorialLevels.FirstOrDefault(level => level.level == Progress.tutorialCurrentLevel);
        if (tutLevel is not { tutorialSteps.Length: > 0 })
        {
            Log.Warning(nameof(TutorialManager), $"There is nothing to show in level {Progress.tutorialCurrentLevel}.");
            return;
        }

        tutLevel.IsWatched = false;
        seenSteps.Clear();
        IsTutorialActive = true;
    }

    public void StartTutorial()
    {
        if (IsTutorialActive)
            StartShowStep(Steps[0]);
    }

    /// <summary>Something happened that a step may be about or may wait for.</summary>
    /// <param name="tile">Where it happened, for a card to point at.</param>
    public void TriggerStep(StepType type, Tile? tile = null)
    {
        // Whoever is out only watches.
        if (!IsTutorialActive || GameManager.Instance is { thisPlayer.isBroke: true })
            return;
        if (tile is not null && !highlightedTargets.Contains(tileTarget))
        {
            tile.Add(tileTarget);
            tile.container.Add(pawnsTarget);
        }

        if (!isStepTransitioning)
        {
            ApplyTrigger(type);
            return;
        }

        pendingTriggerType = type;
        Log.Info("TutorialFlow", $"TriggerStep({type}) deferred — step transitioning");
    }

    void ApplyTrigger(StepType type)
    {
        if (currentStep is null)
            ShowStepByType(type);
        else if (type == currentStep.requireStepType)
            AdvanceFromStep(currentStep);
    }

    void EndTransition()
    {
        isStepTransitioning = false;
        TryApplyPendingTrigger();
    }

    void TryApplyPendingTrigger()
    {
        if (pendingTriggerType is not { } pending)
            return;
        ClearPendingTrigger();
        ApplyTrigger(pending);
    }

    public void ClearPendingTrigger() => pendingTriggerType = null;

    /// <summary>The match is over, or there is nothing left to explain.</summary>
    public void EndTutorial()
    {
        AbortTutorialSession();
        SetTutorialFullyComplete();
    }

    /// <summary>The player gives up: what it shows is gone at once.</summary>
    public void AbortTutorialSession()
    {
        DismissTutorialOverlayImmediate();
        IsTutorialActive = false;
    }

    public void DismissTutorialOverlayImmediate()
    {
        display?.Stop();
        ClearPendingTrigger();
        isStepTransitioning = false;
        HideCurrentStep();
        uiMngr.ForceCloseAndResume();
    }
}
