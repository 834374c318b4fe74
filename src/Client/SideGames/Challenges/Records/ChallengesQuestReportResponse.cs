/*
 * Tells how a mission stands; on merging, a negative position or dice count leaves the row's own
 * value.
 */
namespace Brelta.Client;

public sealed class ChallengesQuestReportResponse : ChallengesMissionResponse
{
    public bool mission_progressed, mission_completed;
    public int dice_granted_for_mission;
    public bool client_show_feedback;
    public int path_position;
    public int dice_inventory;
}
