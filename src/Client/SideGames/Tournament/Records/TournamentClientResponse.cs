namespace Brelta.Client;

/// <summary>The one tournament that the server offers, with its prizes and its ranking.</summary>
public sealed class TournamentClientResponse : RpcResponseBase, ITimedEvent
{
    public bool has_any_tournament;
    public bool tournament_is_active;
    public bool in_tournament;
    public string? tournament_id;
    public string? title, title_fa, title_en;
    public string? description, description_fa, description_en;
    public string? date_title, date_title_fa, date_title_en;
    public int asset_id;
    public string? image_url, image_url_foreign;
    public string? logo_url, logo_url_foreign;

    /// <summary>What joining costs; null when it is free.</summary>
    public EntryFee? entry_fee;

    /// <summary>Start and end of the tournament in Unix seconds or milliseconds; below 1 for none.</summary>
    public long start_timestamp, deadline_timestamp;

    public string? start_iso, start_iso_tehran;
    public string? deadline_iso, deadline_iso_tehran;

    /// <summary>Until when, in Unix seconds, the home screen shows the tournament to those who joined; below 1 there is no limit.</summary>
    public long show_days_timestamp;

    public string? show_iso, show_iso_tehran;
    public string? finished_at;
    public TournamentLeaderboardRewards? rewards;
    public TournamentLeaderboard? leaderboard;
    public bool first_player_has_reward, second_player_has_reward, third_player_has_reward;

    /// <summary>The prizes of the lottery, in words.</summary>
    public string? uncertain_rewards, uncertain_rewards_fa, uncertain_rewards_en;

    public string? certain_rewards, certain_rewards_fa, certain_rewards_en;
    public string? main_panel_description, main_panel_description_fa, main_panel_description_en;

    public string LocalizedTitle => LocalizationManager.Pick(title_fa, title_en, title);

    public string LocalizedDescription => LocalizationManager.Pick(description_fa, description_en, description);

    public string LocalizedDateTitle => LocalizationManager.Pick(date_title_fa, date_title_en, date_title);

    public string LocalizedMainPanelDescription =>
        LocalizationManager.Pick(main_panel_description_fa, main_panel_description_en, main_panel_description);

    public string LocalizedUncertainRewards => LocalizationManager.Pick(uncertain_rewards_fa, uncertain_rewards_en, uncertain_rewards);

    public string LocalizedCertainRewards => LocalizationManager.Pick(certain_rewards_fa, certain_rewards_en, certain_rewards);

    public string LocalizedLogoUrl => LocalizationManager.PickUrl(logo_url, logo_url_foreign);

    public string LocalizedImageUrl => LocalizationManager.PickUrl(image_url, image_url_foreign);

    string ITimedEvent.LocalizedDateTimeString => LocalizedDateTitle;

    public long GetStartSeconds() => PuzzlePopupUtils.GetStartSeconds(start_iso, start_iso_tehran, start_timestamp);

    public long GetDeadlineSeconds() => PuzzlePopupUtils.ToSeconds(deadline_timestamp);

    public bool IsOverAt(long now) => GetDeadlineSeconds() is > 0 and var deadline && now >= deadline;

    /// <summary>False for what was told before the start or the end, once that has passed: only the server knows who has won.</summary>
    public bool HoldsAt(long now) => tournament_is_active == (now >= GetStartSeconds() && !IsOverAt(now));

    /// <summary>Whoever has joined sees the ranking for as long as the server calls it active, whatever the clock says.</summary>
    public EventState StateAt(long now) =>
        tournament_is_active && in_tournament ? EventState.Joined
        : (GetStartSeconds() is > 0 and var start ? now < start : !tournament_is_active) ? EventState.Waiting
        : tournament_is_active && !IsOverAt(now) ? EventState.Open
        : EventState.Over;
}
