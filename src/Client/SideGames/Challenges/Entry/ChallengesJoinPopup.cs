/*
 * Lets the player enter a round of the Challenges; Enter passes on the answer's data alone, so a
 * null there reaches the base class.
 */
namespace Brelta.Client;

public sealed class ChallengesJoinPopup : SideGameJoinPopup
{
    public ChallengesJoinPopup() : base(SideGame.Challenges) => FallbackDescription = "challenge.complete_challenges_earn_dice_grab";

    protected override async Task<MinigameEnterResponse?> Enter(string id) => (await Data.EnterChallengesMinigame(id)).Data;
}
