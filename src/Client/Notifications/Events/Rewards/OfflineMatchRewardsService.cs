/*
 * Turns a notification's content into the flat rewards of one match. TryParse leads through the
 * steps: ParseContentPayload unwraps and reads the JSON, then FromContent checks the values and
 * copies them over. A null from either step ends the work, and no state is kept between calls.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Client;

/// <summary>Reads the notification of a match that ended while the player was away. What it rejects gives null and a warning.</summary>
public static class OfflineMatchRewardsService
{
    public const string ContentType = "authoritative_match_offline_rewards";

    const string Tag = "OfflineMatchRewards";
    const int MaxLoggedContentLength = 240;

    /// <summary>
    /// A null notification fails the comparison too, so it gives null like one of another code,
    /// without a warning.
    /// </summary>
    public static OfflineMatchRewardsNotificationDto? TryParse(IApiNotification? notification) =>
        notification?.Code == (int)NotificationType.OfflineMatchRewards ? TryParse(notification.Id, notification.Content) : null;

    public static OfflineMatchRewardsNotificationDto? TryParse(string? notifId, string? contentJson)
    {
        if (ParseContentPayload(contentJson) is not { } content)
        {
            // Missing content passes silently. Broken JSON is logged twice: the reason in
            // ParseContentPayload, the shortened text here.
            if (!string.IsNullOrEmpty(contentJson))
                Log.Warning(Tag, $"Failed to parse notification content (notifId={notifId}): {TruncateForLog(contentJson, MaxLoggedContentLength)}");
            return null;
        }

        var rewards = FromContent(notifId, content);
        if (rewards is null)
            Log.Warning(Tag, $"Rejected content type={content.type} success={content.success} rank={content.rank} match_id={content.match_id}");
        return rewards;
    }

    /// <summary>The object may also come wrapped in a JSON text.</summary>
    public static OfflineMatchRewardsContentDto? ParseContentPayload(string? contentJson)
    {
        try
        {
            // A JSON string such as "{\"rank\":1}" yields its inner text, which is then read as
            // the object. A plain object is no JsonValue, so contentJson itself is read. Only one
            // layer is unwrapped.
            var json = Wire.Read<JsonNode>(contentJson) is JsonValue value && value.TryGetValue(out string? wrapped) ? wrapped : contentJson;
            return string.IsNullOrWhiteSpace(json) ? null : Wire.ReadLeniently<OfflineMatchRewardsContentDto>(json);
        }
        catch (JsonException error)
        {
            Log.Warning(Tag, $"ParseContentPayload exception: {error.Message}");
            return null;
        }
    }

    public static OfflineMatchRewardsNotificationDto? FromContent(string? notifId, OfflineMatchRewardsContentDto? content)
    {
        // Fields absent from the JSON keep their defaults, so a missing rank counts as 0 and is
        // rejected, as is a missing success.
        if (content is not { type: ContentType, success: true, rank: >= 1 and <= 4 } || string.IsNullOrWhiteSpace(content.match_id))
            return null;
        var rewards = GameRewardsWire.MapGameRewardsWire(content.rewards);
        return new()
        {
            notifId = notifId,
            match_id = content.match_id.Trim(),
            rank = content.rank,
            game_mode = content.game_mode,
            success = true,
            coins = rewards.coins,
            cups = rewards.cups,
            xp = rewards.xp,
            already_granted = content.result is { already_granted: true },
        };
    }

    /// <summary>
    /// With max 240, a text of 241 letters becomes its first 240 and the ellipsis. A null text
    /// fails the comparison and gives an empty one.
    /// </summary>
    public static string TruncateForLog(string? s, int max) => s?.Length > max ? $"{s[..max]}…" : s ?? "";
}
