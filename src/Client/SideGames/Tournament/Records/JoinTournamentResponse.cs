/*
 * Adds a tournament id to the common reply for entering a minigame.
 */
namespace Brelta.Client;

public sealed class JoinTournamentResponse : MinigameEnterResponse
{
    public string? tournament_id;
}
