namespace Brelta.Client;

/// <summary>A clan declined the player's request to join.</summary>
public readonly record struct ClanDecline(string? senderId, string? clanName, string? clanId, string? notifId, string? clanAvatar);
