namespace Brelta.Client;

/// <summary>The party that invited the player has begun its game.</summary>
public readonly record struct PartyInviteNotification(string notificationId, string SenderId, string SenderName);
