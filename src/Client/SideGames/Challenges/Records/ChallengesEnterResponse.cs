/*
 * Adds the id of the challenge to the common enter reply.
 */
namespace Brelta.Client;

public sealed class ChallengesEnterResponse : MinigameEnterResponse
{
    public string? challenge_id;
}
