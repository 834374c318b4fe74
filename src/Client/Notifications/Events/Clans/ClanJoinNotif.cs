namespace Brelta.Client;

/// <summary>The player was taken into a clan.</summary>
public readonly record struct ClanJoinNotif(string? SenderId, string? GroupId, string? GroupName);
