namespace Brelta.Client;

/// <summary>Somebody wants to be the player's friend.</summary>
public readonly record struct FriendReqNotification(string notificationId, string SenderId, string SenderName, PlayerInfo? Sender);
