/*
 * Holds a single flag, is_from_reroll, as a plain public field.
 */
namespace Brelta.Client;

[Spare]
public sealed class ChallengeQuestRollSixPayload
{
    public bool is_from_reroll;
}
