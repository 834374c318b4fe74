/*
 * Adds the Building round's id to the shared enter reply.
 */
namespace Brelta.Client;

public sealed class BuildingEnterResponse : MinigameEnterResponse
{
    public string? building_id;
}
