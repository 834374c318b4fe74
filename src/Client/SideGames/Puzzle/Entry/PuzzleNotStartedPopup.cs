/*
 * Sets up the shared waiting popup with the Puzzle's own fallback description.
 */
namespace Brelta.Client;

public sealed class PuzzleNotStartedPopup : SideGameWaitingPopup
{
    public PuzzleNotStartedPopup() : base(SideGame.Puzzle) => FallbackDescription = "puzzle.find_tamsin_gorrow_s_puzzle_2";
}
