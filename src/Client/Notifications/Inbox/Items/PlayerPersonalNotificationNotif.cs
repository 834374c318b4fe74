/*
 * Holds a personal message for the news tab, where sentDate decides its place.
 */
namespace Brelta.Client;

public class PlayerPersonalNotificationNotif : InboxItem
{
    public string? title;
    public string? description;
    public string? image_url;
    public string? redirect_url;
    public string? ok_button_text;
    public string? notifType;
    public string? sentDate;

    /// <summary>
    /// Ignores case, so "Warning" counts too; a null notifType gives false.
    /// </summary>
    public bool IsWarning => "warning".Equals(notifType, StringComparison.OrdinalIgnoreCase);

    public bool IsNews => "news".Equals(notifType, StringComparison.OrdinalIgnoreCase);
}
