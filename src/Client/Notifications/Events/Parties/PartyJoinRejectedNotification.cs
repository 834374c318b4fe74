namespace Brelta.Client;

/// <summary>The player came too late: the party is already looking for a match.</summary>
public readonly record struct PartyJoinRejectedNotification(string notificationId, string SenderId, string SenderName);
