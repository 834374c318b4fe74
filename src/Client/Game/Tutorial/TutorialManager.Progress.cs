namespace Brelta.Client;

// How far the player has come. The home screen asks and changes it without a match.
public sealed partial class TutorialManager
{
    /// <summary>How far the player is. <see cref="ServiceLocator"/> is still empty where the match scene is started by itself, so it isn't asked.</summary>
    static TutorialState Progress => Host.Own<TutorialState>();

    /// <summary>Begins again from the first level: whoever chooses the tutorial gets all of it.</summary>
    public static void ResetTutorial() => SetTutorialCurrentLevel(0);

    public static void SetTutorialCurrentLevel(int level) => Progress.tutorialCurrentLevel = level;

    [Spare]
    public static void ResetAllStepsWatchedToFalseOfLevel(int level) => TutorialScript.Shipped.tutorialLevels.ElementAtOrDefault(level)?.IsWatched = false;

    /// <summary>Counts one level on for somebody who plays other matches or skips it: they need the tutorial a little less each time.</summary>
    public static void SetTurtorialDone()
    {
        if (Progress.tutorialCurrentLevel < Progress.tutorialLevels)
            Progress.tutorialCurrentLevel++;
    }

    public static void SetTutorialFullyComplete()
    {
        instance?.AbortTutorialSession();
        SetTutorialCurrentLevel(Progress.tutorialLevels);
        MarkAllLevels(isWatched: true);
    }

    /// <summary>Notes that a new player is entering their first match through the tutorial.</summary>
    public static void CommitOnboardingTutorialEntry()
    {
        ResetTutorial();
        MarkAllLevels(isWatched: false);
    }

    static void MarkAllLevels(bool isWatched)
    {
        foreach (var level in TutorialScript.Shipped.tutorialLevels)
            level.IsWatched = isWatched;
    }
}
