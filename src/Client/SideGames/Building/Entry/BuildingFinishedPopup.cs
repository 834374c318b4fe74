/*
 * Sets up the shared finished popup with Building's closing text.
 */
namespace Brelta.Client;

public sealed class BuildingFinishedPopup() : SideGameFinishedPopup(SideGame.Building, "building.has_ended_jump_into_game");
