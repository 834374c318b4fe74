/*
 * Builds the inbox row of one leaderboard prize and runs its claim. A press on the button checks
 * the history key, claims through the shared game data and waits for the reply. A success shows
 * the applied reward, or a toast when there is nothing to render, and finishes the row. A failure
 * shows a text that is looked up from the error code, and the row stays unless the prize was
 * claimed before.
 */
namespace Brelta.Client;

/// <summary>A leaderboard's prize that waits to be claimed.</summary>
public sealed class RewardNotificationItem : NotificationItem
{
    /// <summary>
    /// A code that the switch below doesn't know is shown raw up to this length: 120 characters
    /// pass, 121 give the general text.
    /// </summary>
    const int MaxShownCodeLength = 120;
    const string AlreadyClaimed = "already_claimed";

    public readonly Button receiveButton;

    readonly LeaderboardRewardNotif prize;

    /// <summary>
    /// Places 1 and 2 have their own medals. Any other number, 3 as well as 10, gets bronze.
    /// </summary>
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

        // Switched off before the wait, so that a second press can't send another claim while the
        // first is under way.
        receiveButton.Interactable = false;
        // Must be taken before the claim, since the reward popup is given the player's economy as
        // it stood until then.
        var before = allData.CapturePlayerEconomySnapshot();
        // Plainly awaited: the chest opens also when the inbox has closed meanwhile.
        var reply = await allData.ClaimLeaderboardRewardAsync(prize.history_key, prize.history_collection);
        if (!reply.success)
        {
            // Live() can give null, and then nothing is set. Otherwise the button works again for
            // another try.
            receiveButton.Live()?.Interactable = true;
            TextCautionNotif.instance?.ShowError(FormatLeaderboardClaimError(reply.error));
            // A prize that is already claimed has nothing left to offer, so the row is finished
            // despite the error.
            if (reply.error == AlreadyClaimed)
                Finish(prize, showLoading: false);
            return;
        }

        if (RewardAndCostsHasPopupContent(reply.reward_applied))
            await RewardPopup.Show(reply.reward_applied, "leaderboard_claim", before, () => RewardLog.Best(reply.reward_applied, $"leaderboard_{prize.leaderboard_type}"));
        else
            Toast.Plain("notif.leaderboard_reward_claimed_successfully");
        Finish(prize, showLoading: false);
    }

    public static bool RewardAndCostsHasPopupContent(RewardAndCosts? reward) => RewardPopup.HasRenderableRewardPayload(reward);

    /// <summary>A short reason that the game doesn't know is passed on as it is.</summary>
    public static string FormatLeaderboardClaimError(string? code) => KeyOf(code?.Trim()) is { } key ? LocalizationManager.Get(key)
        : code is { Length: > 0 and <= MaxShownCodeLength } ? code
        : LocalizationManager.Get("notif.couldn_t_claim_leaderboard_reward");

    /// <summary>
    /// Matches exactly, by case too; the caller trims first. Null for an unknown code lets the
    /// caller go on to its fallbacks.
    /// </summary>
    static string? KeyOf(string? code) => code switch
    {
        "history_not_found" => "notif.no_record_this_season_was",
        "invalid_rank_in_history" or "invalid_clan_rank" => "notif.rank_info_server_invalid",
        "unauthorized" => "notif.sign_account_first",
        "grant_failed" => "notif.reward_deposit_failed_try_again",
        AlreadyClaimed => "notif.this_reward_has_already_been",
        "claim_reserve_busy" => "notif.server_busy_try_again_moment",
        "not_eligible" => "notif.re_not_eligible_this_reward",
        "unknown_snapshot_label" => "notif.this_leaderboard_type_isn_t",
        "user_not_found" => "notif.account_not_found",
        "invalid_history_key" => "notif.invalid_leaderboard_season_id",
        "history_collection_mismatch" => "notif.leaderboard_season_info_doesn_t",
        "legacy_snapshot_missing_claim_data" => "notif.this_season_too_old_can",
        "no_reward_configured" => "notif.no_reward_set_this_rank",
        "null_response" => "common.connection_error_please_try_again",
        _ => null,
    };
}
