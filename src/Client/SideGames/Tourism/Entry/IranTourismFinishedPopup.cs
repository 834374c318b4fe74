/*
 * Tells the player that the tour has ended, through the shared finished popup.
 */
namespace Brelta.Client;

public sealed class IranTourismFinishedPopup() : SideGameFinishedPopup(SideGame.Tourism, "travel.has_ended_check_game_stay");
