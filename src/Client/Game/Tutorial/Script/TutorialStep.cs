namespace Brelta.Client;

/// <summary>One card of the tutorial, as it stands in content/tutorial.json.</summary>
/// <param name="stepType">The event that it is about, which also brings it up when no other card is shown.</param>
/// <param name="description">The key of its text.</param>
/// <param name="requireStepType">What the player has to do; none for pressing the card's button.</param>
/// <param name="objectsToShow">The <see cref="TutorialTargetKeys"/> of what is lifted out of the dark.</param>
/// <param name="tutSprite">Its picture.</param>
/// <param name="stepAudioClip">The sound with which the card speaks.</param>
/// <param name="context">What is lit beside that, where it is there: for looking at, never for pressing.</param>
/// <param name="buttonText">The key of what its button says.</param>
public sealed record TutorialStep(
    StepType stepType,
    string description,
    StepType requireStepType = StepType.None,
    StepType nextStepType = StepType.None,
    string[]? objectsToShow = null,
    string? tutSprite = null,
    string? stepAudioClip = null,
    string[]? context = null,
    string buttonText = "tutorial.next");
