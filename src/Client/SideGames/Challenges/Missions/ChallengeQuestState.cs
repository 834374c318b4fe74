namespace Brelta.Client;

/// <summary>One mission, ready to be shown.</summary>
public sealed record ChallengeQuestState(string? questKey, string title, string description, int current, int target, int rerollCostGem)
{
    public const string PassGoKey = "pass_go", MetroLandKey = "metro_land";

    const int UsualRerollCost = 10;

    public ChallengeQuestState(ChallengesMinigameData row) : this(
        row.mission_quest_key, TitleOr(row.LocalizedMissionTitle), row.LocalizedMissionDescription, Math.Max(0, row.mission_current),
        Math.Max(1, row.mission_target), row.mission_reroll_cost_gem < 1 ? UsualRerollCost : row.mission_reroll_cost_gem)
    { }

    public ChallengeQuestState(ChallengesQuestReportResponse report) : this(
        report.mission_quest_key, TitleOr(report.LocalizedMissionTitle), report.LocalizedMissionDescription, 0, Math.Max(1, report.mission_target), UsualRerollCost) =>
        current = report.mission_completed ? target : Math.Clamp(report.mission_current, 0, target);

    public float Progress01 => Math.Clamp(current / (float)target, 0, 1);

    public string Count => LocalizationManager.GetFormatted("challenge.of", current, target);

    public string Picture => IsMetroLandQuestKey(questKey) ? "metro" : questKey?.ToLowerInvariant() switch
    {
        PassGoKey => "finish-flag",
        "buy_city" => "city",
        "build_on_city" => "crane",
        "buy_discounted_house" => "label",
        "roll_six_move" => "clover",
        _ => "bullseye",
    };

    public static bool IsMetroLandQuestKey(string? key) => key?.Contains("metro", StringComparison.OrdinalIgnoreCase) == true;

    public static bool IsPassGoQuestKey(string? key) => PassGoKey.Equals(key, StringComparison.OrdinalIgnoreCase);

    static string TitleOr(string title) => title == "" ? LocalizationManager.Get("challenge.mission") : title;
}
