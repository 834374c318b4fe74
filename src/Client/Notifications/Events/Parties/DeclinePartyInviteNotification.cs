namespace Brelta.Client;

/// <summary>A friend declined the player's invitation to a game.</summary>
public readonly record struct DeclinePartyInviteNotification(string notificationId, string SenderId, string SenderName, PlayerInfo? Sender);
