/*
 * Describes the challenges event as one shared SideGame value: its word, look, texts and popups.
 * Fetch and HasPrizesWaiting get the data handed in on each call, so the value itself holds
 * nothing of the player.
 */
namespace Brelta.Client;

public sealed partial class SideGame
{
    public static SideGame Challenges { get; } = new()
    {
        Word = "challenge",
        Color = Look.DarkGreen,
        Logo = LocalizationManager.UiChallengesLogoKey,
        Guide = TutorialTypes.ChallengesAndRewards,
        Texts = ("common.challenges_rewards", "home.challenges_rewards_isn_t_active", "home.problem_getting_challenges_rewards_info", "challenge.has_ended_check_game_stay_2"),
        Screens = (typeof(ChallengesNotStartedPopup), typeof(ChallengesJoinPopup), typeof(ChallengesFinishedPopup), typeof(ChallengesGamePopup)),
        Fetch = async (data, showLoading) => await data.GetActiveChallengesMinigames(showLoading),
        HasPrizesWaiting = data => data.HasUnclaimedChallengesSafepoints(withLeftovers: true),
    };
}
