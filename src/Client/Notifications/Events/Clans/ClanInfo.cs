namespace Brelta.Client;

/// <summary>Who asks to join, and which clan.</summary>
public readonly record struct ClanInfo(string? username, string? group_id);
