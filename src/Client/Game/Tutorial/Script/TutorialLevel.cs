using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A row of steps that belong together.</summary>
public sealed record TutorialLevel(int level, TutorialType tutorialType, TutorialStep[] tutorialSteps)
{
    /// <summary>Kept beyond the end of the program.</summary>
    [JsonIgnore]
    public bool IsWatched
    {
        get => Preferences.Current.GetInt(WatchedKey) == 1;
        set => Preferences.Current.Set(WatchedKey, value ? 1 : 0);
    }

    string WatchedKey => $"TutorialWatched_{tutorialType}_{level}";
}
