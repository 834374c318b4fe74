namespace Brelta.Client;

/// <summary>How far a player is in one side game, for their profile.</summary>
public abstract class ActivePlayerMinigameSnapshotGame
{
    public bool is_active;
    public bool in_event;
    public string? title;
    [Alias("titleFa")] public string? title_fa;
    [Alias("titleEn")] public string? title_en;

    /// <summary>Players abroad rather get no title than a Persian one.</summary>
    public string LocalizedTitle =>
        LocalizationManager.IsForeign ? LocalizationManager.Pick(null, title_en, null) : LocalizationManager.Pick(title_fa, title_en, title);
}
