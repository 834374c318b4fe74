/*
 * Sets up the shared finished popup with the Puzzle's closing text.
 */
namespace Brelta.Client;

public sealed class PuzzleFinishedPopup() : SideGameFinishedPopup(SideGame.Puzzle, "puzzle.over_check_game_stay_tuned");
