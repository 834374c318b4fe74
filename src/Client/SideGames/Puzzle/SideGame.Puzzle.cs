/*
 * Describes the puzzle event for the code that side games share: its look, texts and screens, how
 * its rows are fetched and when prizes wait. The static property is set once, so every reader gets
 * the same instance.
 */
namespace Brelta.Client;

public sealed partial class SideGame
{
    public static SideGame Puzzle { get; } = new()
    {
        Word = "puzzle",
        Color = Look.Of(TileColor.Purple),
        Logo = "puzzle",
        Guide = TutorialTypes.Puzzle,
        Texts = ("puzzle.title", "home.puzzle_minigame_isn_t_active", "home.problem_getting_puzzle_info", "puzzle.over_check_game_stay_tuned_2"),
        Screens = (typeof(PuzzleNotStartedPopup), typeof(PuzzleJoinPopup), typeof(PuzzleFinishedPopup), typeof(PuzzleGamePopup)),
        Fetch = async (data, showLoading) => await data.GetActivePuzzleMinigames(showLoading),
        HasPrizesWaiting = data => data.HasUnclaimedPuzzleSafepoints(withLeftovers: true),
    };
}
