/*
 * Gives the shared finished popup its game and message key, adding no behaviour.
 */
namespace Brelta.Client;

public sealed class ChallengesFinishedPopup() : SideGameFinishedPopup(SideGame.Challenges, "challenge.has_ended_check_game_stay");
