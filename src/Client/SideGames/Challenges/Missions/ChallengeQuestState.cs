/*
 * Turns a mission, from the round's row or from a report, into values that the views can show as
 * they are. Both constructors keep the target at 1 or more and the count at 0 or more, and fill in
 * a title where none was sent. A report carries neither reroll price nor reset time, so those keep
 * their defaults.
 */
namespace Brelta.Client;

/// <summary>One mission, ready to be shown.</summary>
public sealed record ChallengeQuestState
{
    const int UsualRerollCost = 10;

    public string? challengeId, questKey;
    public string title, description;
    public int current, target;
    public int rerollCostGem = UsualRerollCost;

    /// <summary>In seconds or milliseconds, as the server has sent it. A report doesn't tell.</summary>
    public long missionNextResetUnix;

    public ChallengeQuestState(ChallengesMinigameData row)
    {
        challengeId = row.challenge_id;
        questKey = row.mission_quest_key;
        title = TitleOr(row.LocalizedMissionTitle, "challenge.mission");
        description = row.LocalizedMissionDescription;
        current = Math.Max(0, row.mission_current);
        target = Math.Max(1, row.mission_target);
        // A price below 1 counts as not sent, so 0 becomes 10.
        rerollCostGem = row.mission_reroll_cost_gem < 1 ? UsualRerollCost : row.mission_reroll_cost_gem;
        missionNextResetUnix = row.mission_next_reset_timestamp;
    }

    public ChallengeQuestState(ChallengesQuestReportResponse report)
    {
        challengeId = report.challenge_id;
        questKey = report.mission_quest_key;
        title = TitleOr(report.LocalizedMissionTitle, "common.challenges_rewards");
        description = report.LocalizedMissionDescription;
        target = Math.Max(1, report.mission_target);
        // A completed mission is shown as full whatever count came along: 0 of 3 becomes 3 of 3.
        // Otherwise the count is held between 0 and the target.
        current = report.mission_completed ? target : Math.Clamp(report.mission_current, 0, target);
    }

    /// <summary>
    /// The cast keeps the fraction, as 1 / 4 in whole numbers would be 0. The target is checked
    /// because it can be set from outside.
    /// </summary>
    public float Progress01 => target < 1 ? 0 : Math.Clamp(current / (float)target, 0, 1);

    public string Count => LocalizationManager.GetFormatted("challenge.of", current, target);

    /// <summary>
    /// Stations are matched by part of the key, the others by the whole key in lower case; an
    /// unknown or missing key gets the bullseye.
    /// </summary>
    public string Picture => AllData.IsMetroLandQuestKey(questKey) ? "metro" : questKey?.ToLowerInvariant() switch
    {
        AllData.ChallengeQuestKeyPassGo => "finish-flag",
        "buy_city" => "city",
        "build_on_city" => "crane",
        "buy_discounted_house" => "label",
        "roll_six_move" => "clover",
        _ => "bullseye",
    };

    public static string TitleOr(string title, string fallbackKey) => title == "" ? LocalizationManager.Get(fallbackKey) : title;
}
