/*
 * Describes the building game to the code shared by the side games: its word, look, texts and
 * screens, and two functions that get the player's data passed in. Unclaimed safepoints count as
 * waiting prizes, leftovers included.
 */
namespace Brelta.Client;

public sealed partial class SideGame
{
    public static SideGame Building { get; } = new()
    {
        Word = "building",
        Color = Look.Blue,
        Logo = LocalizationManager.UiBuildingLogoKey,
        Guide = TutorialTypes.ConstructionTutorial,
        Texts = ("building.title", "home.hotel_builder_minigame_isn_t", "home.problem_getting_hotel_builder_info", "building.has_ended_check_game_stay"),
        Screens = (typeof(BuildingNotStartedPopup), typeof(BuildingJoinPopup), typeof(BuildingFinishedPopup), typeof(BuildingGamePopup)),
        Fetch = async (data, showLoading) => await data.GetActiveBuildingMinigames(showLoading),
        HasPrizesWaiting = data => data.HasUnclaimedBuildingSafepoints(withLeftovers: true),
    };
}
