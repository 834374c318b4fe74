/*
 * Sets up the shared waiting popup with Building's fallback description.
 */
namespace Brelta.Client;

public sealed class BuildingNotStartedPopup : SideGameWaitingPopup
{
    public BuildingNotStartedPopup() : base(SideGame.Building) => FallbackDescription = "building.build_floors_with_dravo_earn";
}
