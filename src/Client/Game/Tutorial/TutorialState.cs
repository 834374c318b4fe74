namespace Brelta.Client;

/// <summary>How far the player has come in the tutorial.</summary>
public sealed partial class TutorialState
{
    const string SkippedKey = "TutorialSkipped";
    const string ReportedKey = "TutorialAnalyticsSent";

    /// <summary>A skipped tutorial, and one whose end was told, is not told about again.</summary>
    public bool ShouldSendTutorialAnalytics => !Preferences.Current.Has(SkippedKey) && Preferences.Current.GetInt(ReportedKey) != 1;

    public void MarkTutorialAnalyticsSent() => Preferences.Current.Set(ReportedKey, 1);
}
