using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A reminder that the server wants this device to show at a set time.</summary>
public sealed class GameInfoScheduledPushNotification
{
    public string? id;
    public string? title, title_fa, title_en;
    public string? description, description_fa, description_en;

    /// <summary>Date and time in Tehran, by either calendar.</summary>
    public string? fire_at;

    [JsonIgnore] public string LocalizedTitle => LocalizationManager.PickPreferLegacy(title_fa, title_en, title);
    [JsonIgnore] public string LocalizedDescription => LocalizationManager.PickPreferLegacy(description_fa, description_en, description);
    [JsonIgnore] public bool HasCopyForCurrentRegion => !string.IsNullOrWhiteSpace(PushTitle);

    /// <summary>Title and body stand in for each other. Abroad only the English texts count.</summary>
    [JsonIgnore] public string PushTitle => LocalizationManager.IsForeign ? English(title_en, description_en) : Either(LocalizedTitle, LocalizedDescription);

    [JsonIgnore] public string PushBody => LocalizationManager.IsForeign ? English(description_en, title_en) : Either(LocalizedDescription, LocalizedTitle);

    static string English(string? text, string? other) => LocalizationManager.NormalizeForDisplay(Either(text, other).Trim());

    static string Either(string? text, string? other) => string.IsNullOrWhiteSpace(text) ? other ?? "" : text;
}
