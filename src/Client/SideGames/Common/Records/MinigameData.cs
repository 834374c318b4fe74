using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>One event of a side game as the player sees it: what all four games have in common.</summary>
public abstract class MinigameData : ITimedEvent
{
    public string? title, title_fa, title_en;
    public string? description, description_fa, description_en;
    public string? dateTimeString, dateTimeString_fa, dateTimeString_en;
    public PuzzleEntryCost? entry_cost;

    /// <summary>In Unix time: the start, the end of play, and the end of its button on the home screen.</summary>
    public long start_timestamp, deadline_timestamp, show_days_timestamp;

    public string? start_iso, deadline_iso, show_iso;
    [JsonPropertyName("startDateTehran")] public string? start_iso_tehran;
    [JsonPropertyName("deadlineTehran")] public string? deadline_iso_tehran;
    [JsonPropertyName("showTehran")] public string? show_iso_tehran;
    public bool is_active, is_upcoming, is_finished;
    [JsonPropertyName("logoUrl")] public string? logo_url;
    [JsonPropertyName("imageUrl")] public string? image_url;
    public string? logo_url_foreign, image_url_foreign;
    public bool has_entered;
    public PuzzleSafepointRewards? safepoint_rewards;

    /// <summary>The milestones' rewards in their order. As far as this list goes, it counts before the other.</summary>
    [JsonPropertyName("safepointRewards")] public List<RewardAndCosts?>? safepoint_rewards_list;

    public List<int>? safepoint_show_as_box;
    public Dictionary<string, bool>? claimed_safepoints;

    public string LocalizedTitle => LocalizationManager.Pick(title_fa, title_en, title);

    public string LocalizedDescription => LocalizationManager.Pick(description_fa, description_en, description);

    public string LocalizedDateTimeString => LocalizationManager.Pick(dateTimeString_fa, dateTimeString_en, dateTimeString);

    public string LocalizedLogoUrl => LocalizationManager.PickUrl(logo_url, logo_url_foreign);

    public string LocalizedImageUrl => LocalizationManager.PickUrl(image_url, image_url_foreign);

    /// <summary>The id of the round, new in each.</summary>
    public abstract string? GetId();

    public virtual long GetStartSeconds() => PuzzlePopupUtils.GetStartSeconds(start_iso, start_iso_tehran, start_timestamp);

    public long GetDeadlineSeconds() => PuzzlePopupUtils.ToSeconds(deadline_timestamp);

    public bool IsOverAt(long now) => is_finished || (GetDeadlineSeconds() is > 0 and var deadline && now >= deadline);

    /// <summary>The days for collecting are over, too: from now on the server refuses all that belongs to this round.</summary>
    public bool IsGone => AllData.IsAfterUnix(PuzzlePopupUtils.ToSeconds(show_days_timestamp));

    public EventState StateAt(long now) =>
        is_upcoming && now < GetStartSeconds() ? EventState.Waiting
        : IsOverAt(now) ? EventState.Over
        : is_active && has_entered ? EventState.Joined
        : EventState.Open;

    public RewardAndCosts? GetSafepointReward(int index) => index switch
    {
        >= 0 when index < safepoint_rewards_list?.Count => safepoint_rewards_list[index],
        0 => safepoint_rewards?.p20,
        1 => safepoint_rewards?.p40,
        2 => safepoint_rewards?.p60,
        3 => safepoint_rewards?.p80,
        4 => safepoint_rewards?.p100,
        _ => null,
    };

    public bool IsSafepointShowAsBox(int index) => safepoint_show_as_box?.Contains(index) == true;

    /// <summary>The milestone's reward holds a cosmetic.</summary>
    public bool IsSafepointShowAsSpecialBox(int index) => GetSafepointReward(index) is { } reward
        && new[] { reward.logoId, reward.pawnId, reward.bannerId, reward.boardId, reward.avatarId, reward.frameId, reward.textStickerId }
            .Any(id => id != RewardAndCosts.NoItem);
}
