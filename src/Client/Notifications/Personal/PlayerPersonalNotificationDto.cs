/*
 * Builds a personal notification from the parts of a server notification: the JSON content is read
 * first, then a title is chosen, and the remaining fields are copied over.
 */
using System.Text.Json;

namespace Brelta.Client;

/// <summary>A personal message of the game's makers.</summary>
public sealed class PlayerPersonalNotificationDto : PlayerPersonalNotificationNotif
{
    /// <summary>Null when the content can't be read, or neither it nor the subject gives a title.</summary>
    public static PlayerPersonalNotificationDto? TryParse(string? notifId, string? subject, string? contentJson, string? nakamaCreateTime)
    {
        // Covers broken JSON, for which TryRead gives null, as well as content that reads as null.
        if (TryRead(contentJson) is not { } content)
            return null;
        // An empty title with the subject "Hello" gives "Hello". A title of spaces only is not
        // empty and is kept.
        var title = string.IsNullOrEmpty(content.title) ? subject : content.title;
        return string.IsNullOrEmpty(title) ? null : new()
        {
            notifId = notifId,
            title = title,
            description = content.description,
            image_url = content.image_url,
            redirect_url = content.redirect_url,
            ok_button_text = content.ok_button_text,
            notifType = content.notifType,
            sentDate = string.IsNullOrEmpty(nakamaCreateTime) ? null : NotificationSentDateUtility.FormatFromNakamaCreateTime(nakamaCreateTime),
        };
    }

    static PlayerPersonalNotificationContentDto? TryRead(string? contentJson)
    {
        try
        {
            return Wire.Read<PlayerPersonalNotificationContentDto>(contentJson);
        }
        catch (JsonException)
        {
            // Unreadable content costs only this one notification, as the caller gets null and no
            // exception.
            return null;
        }
    }
}
