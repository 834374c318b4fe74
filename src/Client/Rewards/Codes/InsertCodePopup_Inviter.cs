/*
 * Sends an inviter's code and, when it is granted, refetches the player, shows the reward and
 * brings the screens that offer this gift up to date. Any other status shows an error and leaves
 * the popup open.
 */
namespace Brelta.Client;

/// <summary>For the code of the friend who invited the player.</summary>
public sealed class InsertCodePopup_Inviter : InsertCodePopup
{
    readonly StaticData texts = ServiceLocator.Get<StaticData>();

    public InsertCodePopup_Inviter() : base("gift.inviter", "gift.inviter_note", "handshake", Look.Teal) =>
        SetInputPlaceholder(LocalizationManager.GetFormatted("gift.enter", texts.PlayerUserIdLabel));

    protected override async Task SubmitCode(string code)
    {
        // Must come before the refetch below, or the reward popup would be handed the balance that
        // already holds the reward.
        var before = allData.CapturePlayerEconomySnapshot();
        var result = await allData.GetInvitedReward(code);
        if (result.status != Granted)
        {
            ShowError(result.status == AlreadyClaimed ? LocalizationManager.Get("gift.ve_already_claimed_this_reward") : texts.playerUserIdEnterInvalidMessage);
            return;
        }
        await allData.GetThisPlayerData(forceFetch: true);
        await RewardPopup.Show(result.reward, "other", before, () => RewardLog.Best(result.reward, "inviteCode"));
        ClientCoordinator.Shown<InviteRewardPopup>()?.RefreshInvieButton(forceFetch: true);
        // Marks the row as received on a gift page that is still open, without loading that page
        // again.
        ClientCoordinator.Shown<FreeGiftPopup>()?.Find<OneTimeGiftCard_Inviter>()?.Activate(false);
        ClosePopup();
    }
}
