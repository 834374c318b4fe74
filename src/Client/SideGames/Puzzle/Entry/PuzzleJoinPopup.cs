/*
 * Sets up the shared join popup for the Puzzle; Enter asks the store to join and hands back only
 * the result's data, which may be null.
 */
namespace Brelta.Client;

public sealed class PuzzleJoinPopup : SideGameJoinPopup
{
    public PuzzleJoinPopup() : base(SideGame.Puzzle) => FallbackDescription = "puzzle.find_tamsin_gorrow_s_puzzle";

    protected override async Task<MinigameEnterResponse?> Enter(string id) => (await Data.EnterPuzzleMinigame(id)).Data;
}
