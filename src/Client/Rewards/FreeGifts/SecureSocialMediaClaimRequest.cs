namespace Brelta.Client;

/// <summary>The player has followed the game's channel in a messenger.</summary>
public sealed record SecureSocialMediaClaimRequest(string provider);
