using System.Numerics;

namespace Brelta.Client;

/// <summary>What the player sees of the tutorial: the dark over the match, the controls lifted out of it, and the card.</summary>
public sealed class TutorialUIManager : Node
{
    const float Swell = 1.06f;
    const float MinSeenHeight = 100;
    const float HandSize = 120;

    readonly TutorialPanelAnimator panelAnimator = new();
    readonly Node contextPanel = new() { Name = "Context" };
    readonly Node contextGlass = new() { Blocks = true, Active = false };
    readonly List<TutorialTarget> context = [];
    readonly Node objectsPanel = new() { Name = "Lifted" };

    /// <summary>Takes the presses while a card is on its way, and while one only explains: then what it shows is for looking at.</summary>
    readonly Node glass = new() { Name = "Glass", Blocks = true, Active = false };

    readonly Image hand = new("point-up") { Name = "Hand", Place = Place.Center(HandSize, HandSize), Active = false };
    readonly TutorialCard thisPanel = new() { Active = false };
    readonly ScaleEffect scaleEffect = new() { Duration = 0.5f, loopEffect = true, loopType = Loop.Yoyo, easeType = Ease.InOutSine, playOnAwake = false };

    public TutorialUIManager(Action nextStepAction)
    {
        thisPanel.nextStepButton.Pressed = () =>
        {
            thisPanel.nextStepButton.Interactable = false;
            nextStepAction();
        };
        Add(panelAnimator, contextPanel, contextGlass, objectsPanel, hand, glass, thisPanel, scaleEffect);
    }

    /// <summary>Null while there is no card, or one that waits for something else.</summary>
    public Button? NextButton => thisPanel.nextStepButton is { ActiveInTree: true, Interactable: true } next ? next : null;

    public void ShowTutorialStep(TutorialStep step)
    {
        var waitsForButton = step.requireStepType == StepType.None;
        Type(step.description);
        thisPanel.tutorialImage.Active = step.tutSprite is not null;
        if (step.tutSprite is { } picture)
            thisPanel.tutorialImage.Picture = Host.Content.Picture(picture);
        thisPanel.nextStepButton.Active = thisPanel.nextStepButton.Interactable = glass.Active = waitsForButton;
        thisPanel.nextStepButton.Label.SetLocalizedText(step.buttonText);
        PlaceCard();
        thisPanel.Active = true;
        Speak(step.stepAudioClip);
        if (step.stepType == StepType.Welcome)
            panelAnimator.PlayWelcomeAnimation(thisPanel, thisPanel.character, thisPanel.nextStepButton);
        else
            Arrive();
    }

    /// <summary>Shows the text of a key; a text that is none stands as it was written.</summary>
    void Type(string text)
    {
        if (text.Contains('.') && !text.Contains(' '))
            thisPanel.tutorialText.SetLocalizedText(text);
        else
            thisPanel.tutorialText.SetText(text);
    }

    /// <summary>Puts the card where it hides nothing that the step lifts into the light.</summary>
    public void PlaceCard()
    {
        var lifted = contextPanel.Children.Concat(objectsPanel.Children).Select(control => control.ScreenRect).ToList();
        thisPanel.KeepClearOf(lifted.Aggregate(default(Rect), (area, control) => area.With(control)), lifted.LastOrDefault().Center, ScreenRect.Size);
    }

    /// <summary>Lifts what explains the step, in place of what did before.</summary>
    public void LightContext(IEnumerable<string> keys)
    {
        context.ForEach(target => target.PutBack());
        context.Clear();
        foreach (var key in keys)
        {
            if (!TutorialManager.TryGetActiveTarget(key, out var target))
                continue;
            context.Add(target);
            target.Lift(contextPanel);
        }

        contextGlass.Active = context.Count > 0;
    }

    static void Speak(string? sound)
    {
        var source = AudioManager.TutorialSource;
        source.Stop();
        if (sound is null)
            return;
        AudioManager.LoadTutorialSource(sound);
        source.Play();
    }

    void Arrive()
    {
        thisPanel.Offset = Vector2.Zero;
        thisPanel.Scale = new Vector2(0.86f);
        thisPanel.Alpha = 0;
        thisPanel.ScaleTo(1, 0.3, Ease.OutBack).OnRealTime();
        thisPanel.FadeTo(1, 0.12).OnRealTime();
    }

    /// <summary>A card is on its way. Whoever taps ahead would miss what it teaches.</summary>
    public void AwaitCard(bool isNear) => glass.Active = isNear;

    public void ClearStepVisuals()
    {
        thisPanel.Active = glass.Active = hand.Active = false;
        AudioManager.TutorialSource.Stop();
    }

    public void SetActiveFade(bool isActive) => panelAnimator.SetActiveFade(isActive);

    public void ForceCloseAndResume()
    {
        panelAnimator.ForceCloseAndResume();
        ClearStepVisuals();
    }

    /// <summary>Lifts controls above the dark. The last one pulses: it is the one to press, and a hand points at what doesn't look like it.</summary>
    public void TakeObjectFront(IReadOnlyList<TutorialTarget> targets, bool isToBePressed)
    {
        foreach (var target in targets)
            target.Lift(objectsPanel);
        if (targets.Count == 0)
            return;
        var control = targets[^1].Parent!;
        // A pawn among others is tiny, and has to be found and hit.
        scaleEffect.scaleFactor = targets[^1].NeedsPress ? Math.Max(Swell, MinSeenHeight / control.ScreenRect.Height) : Swell;
        scaleEffect.SetNewTransform(control);
        scaleEffect.PlayEffect();
        if (isToBePressed && targets[^1].key is TutorialTargetKeys.Pawn or TutorialTargetKeys.Tile)
            PointAt(control);
    }

    /// <summary>A press on the hand is one on what it points at.</summary>
    void PointAt(Node control)
    {
        hand.Active = true;
        hand.Offset = hand.OffsetAt(control.ScreenRect.Center + new Vector2(0.2f, 0.7f) * HandSize);
        hand.Pressed = () => Host.Input.NodeAt(control.ScreenRect.Center)?.Pressed?.Invoke();
    }

    public void TakeObjectBack(IReadOnlyList<TutorialTarget> targets)
    {
        if (targets.Count > 0)
            scaleEffect.StopEffect();
        hand.Active = false;
        foreach (var target in targets.Reverse())
            target.PutBack();
    }
}
