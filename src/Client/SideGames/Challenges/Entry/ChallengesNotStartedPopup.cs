/*
 * Shows a round that is still to begin: the base fills the popup first, so the title set
 * afterwards replaces any it has put there.
 */
namespace Brelta.Client;

public sealed class ChallengesNotStartedPopup : SideGameWaitingPopup
{
    public ChallengesNotStartedPopup() : base(SideGame.Challenges) => FallbackDescription = "challenge.complete_missions_collect_dice_earn";

    protected override void Show(MinigameData record)
    {
        base.Show(record);
        Say(dateTitleText, LocalizationManager.Get("common.challenges_rewards"));
    }
}
