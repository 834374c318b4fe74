using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>One milestone of the tour as the server sees it.</summary>
public sealed class IranTourismSafepointMilestoneStatus
{
    public string? safepoint;
    [JsonIgnore] public int milestone_index;
    public int milestone_city_tile_id;
    public string? milestone_label, milestone_label_fa, milestone_label_en;
    public bool reached;
    public string? city_title, city_title_fa, city_title_en;

    /// <summary>The one number for which the server may write null.</summary>
    [JsonInclude, JsonPropertyName(nameof(milestone_index))]
    int? IndexOrNull
    {
        get => milestone_index;
        set => milestone_index = value ?? milestone_index;
    }

    /// <summary>Its own label, or else the name of its city.</summary>
    public string LocalizedLabel => LocalizationManager.Pick(milestone_label_fa, milestone_label_en, milestone_label) is { Length: > 0 } label
        ? label
        : BoardPlaceNames.Pick(city_title_fa, city_title_en, city_title, milestone_city_tile_id > 0 ? $"{milestone_city_tile_id}" : null);
}
