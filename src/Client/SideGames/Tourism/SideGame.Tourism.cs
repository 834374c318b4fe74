/*
 * Describes the tourism game as one SideGame value: its look, texts and popups, and the AllData
 * calls that fetch its rounds and tell of unclaimed prizes.
 */
namespace Brelta.Client;

public sealed partial class SideGame
{
    /// <summary>
    /// The lambdas take AllData as an argument, so this can be built before any store exists.
    /// </summary>
    public static SideGame Tourism { get; } = new()
    {
        Word = "irantourism",
        Color = Look.Teal,
        Logo = "luggage",
        Guide = TutorialTypes.IranTourism,
        Texts = ("travel.title", "home.iran_tour_minigame_isn_t", "home.problem_getting_iran_tour_info", "travel.has_ended_check_game_stay_2"),
        Screens = (typeof(IranTourismNotStartedPopup), typeof(IranTourismJoinPopup), typeof(IranTourismFinishedPopup), typeof(IranTourismGamePopup)),
        Fetch = async (data, showLoading) => await data.GetActiveIranTourismMinigames(showLoading),
        HasPrizesWaiting = data => data.HasUnclaimedIranTourismSafepoints(withLeftovers: true),
    };
}
