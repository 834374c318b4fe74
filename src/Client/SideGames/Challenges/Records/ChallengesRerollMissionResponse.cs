/*
 * Brings the next mission, its reset time and two gem counts.
 */
namespace Brelta.Client;

public sealed class ChallengesRerollMissionResponse : ChallengesMissionResponse
{
    public long mission_next_reset_timestamp;
    public int needGem, haveGem;
}
