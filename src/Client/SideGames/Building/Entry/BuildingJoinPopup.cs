/*
 * Asks the player to join a Building round; Enter hands on only the reply's data, which may be
 * null.
 */
namespace Brelta.Client;

public sealed class BuildingJoinPopup : SideGameJoinPopup
{
    public BuildingJoinPopup() : base(SideGame.Building) => FallbackDescription = "building.build_floors_with_dravo_raise";

    protected override async Task<MinigameEnterResponse?> Enter(string id) => (await Data.EnterBuildingMinigame(id)).Data;
}
