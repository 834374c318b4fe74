/*
 * Carries a list of challenge rows, which may be null.
 */
namespace Brelta.Client;

public sealed class ChallengesMinigameListResponse : RpcResponseBase
{
    public List<ChallengesMinigameData>? challenge_minigames;
}
