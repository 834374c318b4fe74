using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A tower whose floors are paid with Tessik, which is earned in matches.</summary>
public sealed class BuildingMinigameData : MinigameData
{
    public string? building_id;
    public int MinigameId;
    [JsonPropertyName("milestoneLabels")] public List<string?>? milestone_labels;
    public List<string?>? milestone_labels_fa, milestone_labels_en;
    public int total_floors, built_floor_count;
    public int tessik_inventory;

    /// <summary>The key of the option from which each floor was built.</summary>
    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? built_floor_variants;

    [JsonPropertyName("milestoneFloors")] public List<int>? milestone_floors;
    public List<BuildingFloorOptionData>? floor_options;

    public IReadOnlyList<int> GetMilestoneFloorsOrDefault()
    {
        if (milestone_floors is { Count: 5 })
            return milestone_floors;
        var total = Math.Max(1, total_floors);
        return [At(0.2f), At(0.4f), At(0.6f), At(0.8f), total];

        int At(float share) => Math.Clamp((int)MathF.Ceiling(total * share), 1, total);
    }

    public int GetRewardBarFillPercent(int builtFloorCount) =>
        PuzzlePopupUtils.GetMilestoneInterpolatedFillPercent(builtFloorCount, GetMilestoneFloorsOrDefault());

    public string GetMilestoneLabelOrDefault(int milestoneIndex)
    {
        var label = LocalizationManager.PickAt(milestone_labels_fa, milestone_labels_en, milestone_labels, milestoneIndex);
        return label == "" && PuzzlePopupUtils.IsMilestone(milestoneIndex)
            ? LocalizationManager.GetFormatted("server.floor_s", GetMilestoneFloorsOrDefault()[milestoneIndex])
            : label;
    }

    public BuildingFloorOptionData? GetFloorOptionByKey(string? optionKey) =>
        floor_options?.Find(option => option?.GetResolvedKey().Equals(optionKey, StringComparison.OrdinalIgnoreCase) == true);

    public List<BuildingFloorOptionData> GetFloorOptionsOrDefault() => floor_options is { Count: > 0 } ? floor_options :
    [
        UsualOption(BuildingFloorOptionKind.Normal, "common.regular_floor", 800),
        UsualOption(BuildingFloorOptionKind.Fancy, "common.fantasy_floor", 1500),
        UsualOption(BuildingFloorOptionKind.SuperFancy, "common.super_fantasy_floor", 2200),
    ];

    static BuildingFloorOptionData UsualOption(BuildingFloorOptionKind kind, string titleKey, int cost)
    {
        var option = new BuildingFloorOptionData { title = LocalizationManager.Get(titleKey), variant_index = (int)kind, tessik_cost = cost };
        option.SetKind(kind);
        return option;
    }

    public override string? GetId() => building_id;
}
