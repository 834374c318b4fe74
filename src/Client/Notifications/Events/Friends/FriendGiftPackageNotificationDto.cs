namespace Brelta.Client;

/// <summary>A friend gave the player a gift. It waits in their chat.</summary>
public sealed class FriendGiftPackageNotificationDto
{
    public string? type;
    public string? purchaser_id;
    public string? package_id;
    public string? store_key;

    /// <summary>The chat message that carries the gift.</summary>
    public string? message_id;
}
