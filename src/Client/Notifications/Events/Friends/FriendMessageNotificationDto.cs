namespace Brelta.Client;

/// <summary>A friend wrote a direct message, or deleted one.</summary>
public sealed class FriendMessageNotificationDto
{
    public bool deleted;
    public string? message_id;
    public string? message;
    public string? sender_id;
    public string? sender_username;
}
