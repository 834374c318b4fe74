/*
 * Holds a game mode and a ticket id, either of which may be null.
 */
namespace Brelta.Client;

public sealed class StartMatchmakingPayload
{
    public string? game_mode;
    public string? ticket_id;
}
