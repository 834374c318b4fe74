namespace Brelta.Client;

// How replies and reports change the row. What they leave out stays as it is.
public sealed partial class ChallengesMinigameData
{
    public void Merge(ChallengesQuestReportResponse report)
    {
        if (!string.IsNullOrEmpty(report.mission_quest_key))
            mission_quest_key = report.mission_quest_key;
        if (report.mission_title + report.mission_title_fa + report.mission_title_en != "")
            TakeTitles(report);
        if (report.mission_description + report.mission_description_fa + report.mission_description_en != "")
            TakeDescriptions(report);
        mission_current = report.mission_current;
        mission_target = report.mission_target > 0 ? report.mission_target : mission_target;
        path_position = report.path_position >= 0 ? report.path_position : path_position;
        dice_inventory = report.dice_inventory >= 0 ? report.dice_inventory : dice_inventory;
    }

    public void Merge(ChallengesRollDiceResponse roll)
    {
        path_position = roll.path_position;
        path_tile = roll.path_tile > 0 ? roll.path_tile : path_tile;
        dice_inventory = Math.Max(0, roll.dice_inventory);
    }

    /// <summary>Takes over the mission that a reroll has brought. Nothing of the old one's words may stay.</summary>
    public void Merge(ChallengesRerollMissionResponse next)
    {
        if (!string.IsNullOrEmpty(next.mission_quest_key))
            mission_quest_key = next.mission_quest_key;
        TakeTitles(next);
        TakeDescriptions(next);
        mission_current = next.mission_current;
        mission_target = next.mission_target;
        mission_next_reset_timestamp = next.mission_next_reset_timestamp;
    }

    /// <summary>The pawn may have gone on while the reward was being collected. Within a round it never goes back.</summary>
    public void Merge(ChallengesClaimSafepointResponse claim)
    {
        path_position = Math.Max(path_position, claim.path_position);
        path_tile = Math.Max(path_tile, claim.path_tile);
        claimed_safepoints = claim.claimed_safepoints ?? claimed_safepoints;
    }

    /// <summary>The mission as it stands, in the form of a report.</summary>
    public ChallengesQuestReportResponse BuildMissionReport() => new()
    {
        challenge_id = challenge_id,
        mission_quest_key = mission_quest_key,
        mission_title = mission_title,
        mission_title_fa = mission_title_fa,
        mission_title_en = mission_title_en,
        mission_description = mission_description,
        mission_description_fa = mission_description_fa,
        mission_description_en = mission_description_en,
        mission_current = mission_current,
        mission_target = mission_target,
        path_position = path_position,
        dice_inventory = dice_inventory,
    };

    void TakeTitles(ChallengesMissionResponse from)
    {
        mission_title = from.mission_title;
        mission_title_fa = from.mission_title_fa;
        mission_title_en = from.mission_title_en;
    }

    void TakeDescriptions(ChallengesMissionResponse from)
    {
        mission_description = from.mission_description;
        mission_description_fa = from.mission_description_fa;
        mission_description_en = from.mission_description_en;
    }
}
