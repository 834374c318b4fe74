namespace Brelta.Client;

/// <summary>What the player reads about a leaderboard's prize.</summary>
public static class PrizeTexts
{
    const int LongestShownCode = 120;

    public static string Banner(string? board, int place) => board == LeaderboardRewardNotificationDto.ClansMonthly
        ? LocalizationManager.GetFormatted("notif.congrats_clan_reached_rank_leaderboard", Ordinal(place), LocalizationManager.Get("notif.monthly_clans"))
        : Row(board, place);

    public static string Row(string? board, int place) => board == LeaderboardRewardNotificationDto.ClansMonthly
        ? LocalizationManager.GetFormatted("notif.congrats_clan_reached_rank_monthly", Ordinal(place))
        : LocalizationManager.GetFormatted("notif.congrats_reached_rank_leaderboard", Ordinal(place),
            LocalizationManager.Get(board == LeaderboardRewardNotificationDto.Weekly ? "notif.weekly" : "notif.monthly"));

    /// <summary>Only three places win.</summary>
    static string Ordinal(int place) => LocalizationManager.Get(place switch { 1 => "ordinal.1", 2 => "ordinal.2", _ => "ordinal.3" });

    /// <summary>A short reason that the game doesn't know is passed on as it is.</summary>
    public static string FormatLeaderboardClaimError(string? code) => KeyOf(code?.Trim()) is { } key ? LocalizationManager.Get(key)
        : code is { Length: > 0 and <= LongestShownCode } ? code
        : LocalizationManager.Get("notif.couldn_t_claim_leaderboard_reward");

    static string? KeyOf(string? code) => code switch
    {
        "history_not_found" => "notif.no_record_this_season_was",
        "invalid_rank_in_history" or "invalid_clan_rank" => "notif.rank_info_server_invalid",
        "unauthorized" => "notif.sign_account_first",
        "grant_failed" => "notif.reward_deposit_failed_try_again",
        "already_claimed" => "notif.this_reward_has_already_been",
        "claim_reserve_busy" => "notif.server_busy_try_again_moment",
        "not_eligible" => "notif.re_not_eligible_this_reward",
        "unknown_snapshot_label" => "notif.this_leaderboard_type_isn_t",
        "user_not_found" => "notif.account_not_found",
        "invalid_history_key" => "notif.invalid_leaderboard_season_id",
        "history_collection_mismatch" => "notif.leaderboard_season_info_doesn_t",
        "legacy_snapshot_missing_claim_data" => "notif.this_season_too_old_can",
        "no_reward_configured" => "notif.no_reward_set_this_rank",

        // The game's own word for a call that got no answer.
        "null_response" => "common.connection_error_please_try_again",
        _ => null,
    };
}
