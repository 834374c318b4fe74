namespace Brelta.Client;

public sealed class ChallengeQuestRollSixPayload
{
    public bool is_from_reroll;
}
