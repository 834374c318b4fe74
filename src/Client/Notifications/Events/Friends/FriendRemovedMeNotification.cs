namespace Brelta.Client;

/// <summary>A friend ended the friendship.</summary>
public readonly record struct FriendRemovedMeNotification(string notificationId, string SenderId, string SenderName, PlayerInfo? Sender);
