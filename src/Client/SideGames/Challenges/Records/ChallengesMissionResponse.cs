/*
 * Gives quest reports and reroll replies the same mission fields, so that ChallengesMinigameData
 * can copy the texts from either with one pair of methods. The localized texts are picked anew on
 * each read, in the same way as on the row.
 */
namespace Brelta.Client;

/// <summary>A reply that tells the player's mission as it is afterwards.</summary>
public abstract class ChallengesMissionResponse : RpcResponseBase
{
    public string? challenge_id;
    public string? mission_quest_key;
    public string? mission_title, mission_title_fa, mission_title_en;
    public string? mission_description, mission_description_fa, mission_description_en;
    public int mission_current, mission_target;

    public string LocalizedMissionTitle => LocalizationManager.PickPreferLegacy(mission_title_fa, mission_title_en, mission_title);

    public string LocalizedMissionDescription =>
        LocalizationManager.PickPreferLegacy(mission_description_fa, mission_description_en, mission_description);
}
