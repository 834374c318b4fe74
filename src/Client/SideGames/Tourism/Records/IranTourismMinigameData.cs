/*
 * Holds the state of one passport and answers questions about its destinations and milestones.
 * Searches go through Destinations, which drops null entries. TakeTotals and TakeStamps merge
 * later replies into the state. The milestone methods ask ResolveSafepointStatusForSlot for the
 * server's word on a slot, and fall back on the thresholds, labels or usual keys when it has none.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A passport whose destinations are stamped with tickets that are won in matches.</summary>
public sealed class IranTourismMinigameData : MinigameData
{
    public string? irantourism_id;
    [JsonPropertyName("milestoneLabels")] public List<string?>? milestone_labels;
    public List<string?>? milestone_labels_fa, milestone_labels_en;
    public int total_required_stamps, total_revealed_stamps, total_pending_tickets;
    public int tickets_per_city;
    public List<IranTourismCityStampData>? city_stamps;

    /// <summary>Where the tickets lead that are won but not yet in the passport.</summary>
    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? pending_reveal_city_ids;

    /// <summary>How many destinations each milestone takes.</summary>
    [JsonPropertyName("milestoneCityReached")] public List<int>? milestone_cityReached;

    /// <summary>
    /// Read it through ResolveSafepointStatusForSlot, which copes with null entries and with a list
    /// in another order.
    /// </summary>
    public List<IranTourismSafepointMilestoneStatus>? safepoint_milestone_status;

    [Alias("ticket_chance")] public float ticketChance;
    [Alias("ticket_chance_game")] public float ticketChanceGame;
    [Alias("ticket_chance_daily")] public float ticketChanceDaily;
    [Alias("ticket_chance_levelup")] public float ticketChanceLevelup;
    [Alias("ticket_chance_store")] public float ticketChanceStore;
    [Alias("ticket_chance_other")] public float ticketChanceOther;

    /// <summary>Without the gaps that the server's list may have.</summary>
    [JsonIgnore] public IEnumerable<IranTourismCityStampData> Destinations => city_stamps?.OfType<IranTourismCityStampData>() ?? [];

    /// <summary>
    /// An empty id is turned away first, or null would match a destination that has no id itself.
    /// </summary>
    public IranTourismCityStampData? FindCity(string? cityId) => string.IsNullOrEmpty(cityId) ? null : Destinations.FirstOrDefault(city => city.city_id == cityId);

    public IranTourismCityStampData? FindCityOnTile(int tileId) =>
        Destinations.FirstOrDefault(city => AllData.IranTourismCityTileIdMatchesBoard(city.city_tile_id, tileId));

    /// <summary>A count below 0 was not sent, and changes nothing.</summary>
    public void TakeTotals(int revealed, int pending)
    {
        // With totals of 5 and 2, TakeTotals(7, -1) leaves 7 and 2.
        total_revealed_stamps = revealed < 0 ? total_revealed_stamps : revealed;
        total_pending_tickets = pending < 0 ? total_pending_tickets : pending;
    }

    public void TakeStamps(IEnumerable<IranTourismCityRevealPatch?>? patches)
    {
        // A null list or entry is passed over, and so is a patch for a city that isn't here.
        // Pending counts stay as they are, since only the revealed count is handed on.
        foreach (var patch in patches?.OfType<IranTourismCityRevealPatch>() ?? [])
            FindCity(patch.city_id)?.TakeCounts(patch.revealed_stamps);
    }

    /// <summary>
    /// An entry that names the index wins over one that merely stands at that position. Null if
    /// there is neither.
    /// </summary>
    public IranTourismSafepointMilestoneStatus? ResolveSafepointStatusForSlot(int milestoneIndex) =>
        safepoint_milestone_status?.Find(status => status?.milestone_index == milestoneIndex)
        ?? safepoint_milestone_status?.ElementAtOrDefault(milestoneIndex);

    /// <summary>
    /// With thresholds [2, 4, 0], index 1 gives 4 and index 2 gives 1, as a milestone takes at
    /// least one city. Index 3 is past the list and gives 4. A missing list makes the comparison
    /// false, so it ends in the same fallback.
    /// </summary>
    public int GetMilestoneCityThreshold(int milestoneIndex) => milestoneIndex >= 0 && milestoneIndex < milestone_cityReached?.Count
        ? Math.Max(1, milestone_cityReached[milestoneIndex])
        : milestoneIndex + 1;

    /// <summary>
    /// Either source is enough: a status that isn't reached doesn't overrule a city count that
    /// meets the threshold.
    /// </summary>
    public bool IsSafepointMilestoneReachedForUi(int milestoneIndex, int achievedCityCount) => PuzzlePopupUtils.IsMilestone(milestoneIndex)
        && (ResolveSafepointStatusForSlot(milestoneIndex) is { reached: true } || achievedCityCount >= GetMilestoneCityThreshold(milestoneIndex));

    public int GetRewardBarFillPercent(int achievedCityCount) =>
        PuzzlePopupUtils.GetMilestoneInterpolatedFillPercent(achievedCityCount, milestone_cityReached);

    /// <summary>
    /// Tries the label in the slot's status, then the label lists, and last a percentage.
    /// </summary>
    public string GetSafepointLabelOrDefault(int milestoneIndex)
    {
        if (ResolveSafepointStatusForSlot(milestoneIndex)?.LocalizedLabel is { Length: > 0 } ofStatus)
            return ofStatus;
        var label = LocalizationManager.PickAt(milestone_labels_fa, milestone_labels_en, milestone_labels, milestoneIndex);
        // The clamp keeps the lookup in range: index 7 takes entry 4.
        return label != "" ? label : $"{PuzzlePopupUtils.SafepointPercents[Math.Clamp(milestoneIndex, 0, 4)]}%";
    }

    /// <summary>The key under which the milestone is claimed: in this game the server may have one of its own.</summary>
    public string GetSafepointRpcKey(int slotIndex) =>
        !PuzzlePopupUtils.IsMilestone(slotIndex) ? ""
        : ResolveSafepointStatusForSlot(slotIndex)?.safepoint?.Trim() is { Length: > 0 } own ? own
        : PuzzlePopupUtils.SafepointKeyOf(slotIndex);

    public bool IsSafepointClaimedInPayload(IReadOnlyDictionary<string, bool>? claimed, int slotIndex)
    {
        if (claimed is null || !PuzzlePopupUtils.IsMilestone(slotIndex))
            return false;
        var key = GetSafepointRpcKey(slotIndex);
        var usual = PuzzlePopupUtils.SafepointKeyOf(slotIndex);
        // A claim may be listed under the server's own key or the usual one, so both are tried
        // unless they are the same. A key that isn't listed counts as unclaimed.
        return claimed.GetValueOrDefault(key) || (!key.Equals(usual, StringComparison.OrdinalIgnoreCase) && claimed.GetValueOrDefault(usual));
    }

    public override string? GetId() => irantourism_id;
}
