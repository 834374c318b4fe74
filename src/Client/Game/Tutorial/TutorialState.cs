namespace Brelta.Client;

/// <summary>How far the player has come in the tutorial. All of it is kept beyond the end of the program.</summary>
public sealed class TutorialState
{
    public const string KeyTutorialSkipped = "TutorialSkipped";
    public const string KeyTutorialAnalyticsSent = "TutorialAnalyticsSent";
    const string TutorialLevelKey = "TutorialCurrentLevel";

    public int tutorialLevels = 5;

    /// <summary>The next level to play; <see cref="tutorialLevels"/> once the tutorial counts as done.</summary>
    public int tutorialCurrentLevel
    {
        get => Preferences.Current.GetInt(TutorialLevelKey);
        set => Preferences.Current.Set(TutorialLevelKey, value);
    }

    public bool TutorialSkipped => Preferences.Current.GetInt(KeyTutorialSkipped) == 1;

    public bool TutorialAnalyticsSent => Preferences.Current.GetInt(KeyTutorialAnalyticsSent) == 1;

    /// <summary>A skipped tutorial, and one whose end was told, is not told about again.</summary>
    public bool ShouldSendTutorialAnalytics => !TutorialSkipped && !TutorialAnalyticsSent;

    public void MarkTutorialSkipped() => Preferences.Current.Set(KeyTutorialSkipped, 1);

    public void MarkTutorialAnalyticsSent() => Preferences.Current.Set(KeyTutorialAnalyticsSent, 1);
}
