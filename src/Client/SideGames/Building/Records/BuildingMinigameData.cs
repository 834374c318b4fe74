/*
 * Holds the state of one tower round: floors built, Tessik left, options and milestones. Parts of
 * it can be missing, so TowerHeight and the methods ending in OrDefault supply usable values and
 * should be preferred to the raw fields. Derived values are worked out on each call, so nothing
 * needs refreshing after a field changes. ApplyBuild merges the reply to a build into the row.
 */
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

    /// <summary>
    /// At least 1, so that the clamps to this height have a valid range even without a total.
    /// </summary>
    public int TowerHeight => Math.Max(1, total_floors);

    public bool IsTowerCompleted => built_floor_count >= TowerHeight;

    /// <summary>
    /// The cheapest option decides, whatever its kind.
    /// </summary>
    public bool CanPayForFloor => tessik_inventory >= GetFloorOptionsOrDefault().Min(option => option.tessik_cost);

    /// <summary>How high the tower gets when all Tessik is spent on it.</summary>
    public int FloorsInReach
    {
        get
        {
            var (floors, tessik) = (built_floor_count, tessik_inventory);
            // Takes the affordable option with the most floors each time. With the default
            // options, 3000 Tessik buys a SuperFancy for 2200 and a Normal for 800, which makes 4
            // floors. When nothing is affordable, MaxBy gives null and the loop ends. Each option
            // grants at least one floor, so it also ends at the roof.
            while (floors < TowerHeight && GetFloorOptionsOrDefault().Where(option => option.tessik_cost <= tessik).MaxBy(option => option.GetFloorsGranted()) is { } best)
                (floors, tessik) = (floors + best.GetFloorsGranted(), tessik - best.tessik_cost);
            return floors;
        }
    }

    /// <summary>
    /// Rounded up, so a milestone isn't reached early: 25 percent of 10 floors is 2.5 and becomes
    /// floor 3.
    /// </summary>
    List<int> FloorsAtSafepointPercents => [.. PuzzlePopupUtils.SafepointPercents.Select(percent => Math.Clamp((int)MathF.Ceiling(percent / 100f * TowerHeight), 1, TowerHeight))];

    /// <summary>
    /// The event's own milestones count only when there are exactly five. Otherwise they are worked
    /// out from the percents.
    /// </summary>
    public IReadOnlyList<int> GetMilestoneFloorsOrDefault() => milestone_floors is { Count: 5 } ? milestone_floors : FloorsAtSafepointPercents;

    /// <summary>Counted from 1. The tower celebrates at the bar's percents, wherever the event has put its milestones.</summary>
    public bool IsRewardFloor(int floor) => FloorsAtSafepointPercents.Contains(floor);

    /// <summary>
    /// A missing list or an index beyond its end gives a null key, and so Normal.
    /// </summary>
    public BuildingFloorOptionKind KindOfFloor(int floorIndex) => BuildingPopupUtils.VariantKeyToKind(built_floor_variants?.ElementAtOrDefault(floorIndex));

    /// <summary>Applying the same reply again changes nothing.</summary>
    public void ApplyBuild(BuildingBuildFloorResponse reply, string optionKey)
    {
        var builtKey = string.IsNullOrEmpty(reply.built_variant_key) ? optionKey : reply.built_variant_key;
        // A list in the reply replaces the row's own as a whole. Without one, the row's list is
        // extended.
        var variants = reply.built_floor_variants is { Count: > 0 } told ? told : built_floor_variants ?? [];
        // Must run before built_floor_count is overwritten, as the old count separates earlier
        // floors from new ones. With 3 built, 2 variants known and 5 in the reply, index 2 becomes
        // normal and indexes 3 and 4 get the built key.
        while (variants.Count < Math.Min(reply.built_floor_count, TowerHeight))
            variants.Add(variants.Count < built_floor_count ? BuildingPopupUtils.KindToVariantKey(BuildingFloorOptionKind.Normal) : builtKey);
        built_floor_count = reply.built_floor_count;
        tessik_inventory = reply.tessik_inventory;
        built_floor_variants = variants;
        // A reply without safepoints leaves the known claims alone.
        claimed_safepoints = reply.claimed_safepoints ?? claimed_safepoints;
    }

    public int GetRewardBarFillPercent(int builtFloorCount) =>
        PuzzlePopupUtils.GetMilestoneInterpolatedFillPercent(builtFloorCount, GetMilestoneFloorsOrDefault());

    public string GetMilestoneLabelOrDefault(int milestoneIndex)
    {
        var label = LocalizationManager.PickAt(milestone_labels_fa, milestone_labels_en, milestone_labels, milestoneIndex);
        // The milestone check keeps a bad index away from the list; such an index gets the empty
        // label back.
        return label == "" && PuzzlePopupUtils.IsMilestone(milestoneIndex)
            ? LocalizationManager.GetFormatted("server.floor_s", GetMilestoneFloorsOrDefault()[milestoneIndex])
            : label;
    }

    [Spare]
    public BuildingFloorOptionData? GetFloorOptionByKey(string? optionKey) =>
        floor_options?.Find(option => option?.GetResolvedKey().Equals(optionKey, StringComparison.OrdinalIgnoreCase) == true);

    /// <summary>
    /// The defaults are made anew on each call, so a change to one of them isn't kept.
    /// </summary>
    public List<BuildingFloorOptionData> GetFloorOptionsOrDefault() => floor_options is { Count: > 0 } ? floor_options :
    [
        UsualOption(BuildingFloorOptionKind.Normal, 800),
        UsualOption(BuildingFloorOptionKind.Fancy, 1500),
        UsualOption(BuildingFloorOptionKind.SuperFancy, 2200),
    ];

    /// <summary>The option of this kind. Where the event has none, a copy of its first stands in.</summary>
    public BuildingFloorOptionData GetFloorOptionFor(BuildingFloorOptionKind kind)
    {
        var options = GetFloorOptionsOrDefault();
        // The list is never empty here, so a first option exists. Copying it keeps the event's own
        // option unchanged.
        return options.Find(option => option.GetKind() == kind) ?? options[0].CopyAs(kind);
    }

    static BuildingFloorOptionData UsualOption(BuildingFloorOptionKind kind, int cost)
    {
        var option = new BuildingFloorOptionData { title = BuildingPopupUtils.GetDefaultTitle(kind), variant_index = (int)kind, tessik_cost = cost };
        option.SetKind(kind);
        return option;
    }

    public override string? GetId() => building_id;
}
