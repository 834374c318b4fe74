namespace Brelta.Client;

/// <summary>Somebody accepted the player's friend request.</summary>
public readonly record struct FriendAccNotification(string notificationId, string SenderId, string SenderName, PlayerInfo? Sender);
