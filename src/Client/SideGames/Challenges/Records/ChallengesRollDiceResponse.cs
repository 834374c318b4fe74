/*
 * Tells what a roll gave; Merge takes the position as it comes, but the tile only above 0.
 */
namespace Brelta.Client;

public sealed class ChallengesRollDiceResponse : RpcResponseBase
{
    public string? challenge_id;
    public int dice_value;
    public int path_position, path_tile;
    public int dice_inventory;
    public bool mission_progressed, mission_completed;
    public int dice_granted_for_mission;
}
