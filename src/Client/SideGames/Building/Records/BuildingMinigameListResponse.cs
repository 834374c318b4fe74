/*
 * Carries the rows of the building game in a server reply; the list may be null.
 */
namespace Brelta.Client;

public sealed class BuildingMinigameListResponse : RpcResponseBase
{
    public List<BuildingMinigameData>? building_minigames;
}
