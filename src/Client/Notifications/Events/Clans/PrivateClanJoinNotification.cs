namespace Brelta.Client;

/// <summary>Somebody asks to join the player's clan.</summary>
public readonly record struct PrivateClanJoinNotification(string notificationId, string SenderId, string SenderName, ClanInfo clanInfo, PlayerInfo? Sender);
