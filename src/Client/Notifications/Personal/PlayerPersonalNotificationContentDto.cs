namespace Brelta.Client;

/// <summary>A personal message of the game's makers, as the server writes it.</summary>
public sealed class PlayerPersonalNotificationContentDto
{
    public string? type;
    public string? title;
    public string? description;
    public string? image_url;
    public string? redirect_url;
    public string? ok_button_text;
    public string? notifType;
}
