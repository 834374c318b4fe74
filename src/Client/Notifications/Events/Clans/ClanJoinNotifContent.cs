namespace Brelta.Client;

/// <summary>The clan that took the player in, as the server writes it.</summary>
public sealed class ClanJoinNotifContent
{
    public string? name;
    public string? group_id;
}
