namespace Brelta.Client;

/// <summary>A leaderboard's prize that waits to be claimed.</summary>
public sealed class RewardNotificationItem : NotificationItem
{
    public readonly Button receiveButton;

    readonly LeaderboardRewardNotif prize;

    public RewardNotificationItem(LeaderboardRewardNotif prize) : base(prize.GetDisplayPlace() switch { 1 => "gold-medal", 2 => "silver-medal", _ => "bronze-medal" }, Look.Gold)
    {
        this.prize = prize;
        text_holder.SetText(PrizeTexts.Row(prize.leaderboard_type, prize.GetDisplayPlace()));
        receiveButton = AddButton("reward.claim", Tone.Gold, OnReceiveClicked);
    }

    async Task OnReceiveClicked()
    {
        if (string.IsNullOrEmpty(prize.history_key))
        {
            Toast.Error("notif.this_reward_notification_can_t");
            return;
        }

        receiveButton.Interactable = false;
        var before = allData.CapturePlayerEconomySnapshot();
        // Plainly awaited: the chest opens also when the inbox has closed meanwhile.
        var reply = await allData.ClaimLeaderboardRewardAsync(prize.history_key, prize.history_collection);
        if (!reply.success)
        {
            receiveButton.Live()?.Interactable = true;
            TextCautionNotif.instance?.ShowError(PrizeTexts.FormatLeaderboardClaimError(reply.error));
            return;
        }

        if (RewardPopup.HasRenderableRewardPayload(reply.reward_applied))
            await RewardPopup.Show(reply.reward_applied, "leaderboard_claim", before, () => RewardLog.Best(reply.reward_applied, $"leaderboard_{prize.leaderboard_type}"));
        else
            Toast.Plain("notif.leaderboard_reward_claimed_successfully");
        Finish(prize, showLoading: false);
    }
}
