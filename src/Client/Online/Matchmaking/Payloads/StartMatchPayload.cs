namespace Brelta.Client;

/// <summary>A full party asks for a match of its own.</summary>
public sealed class StartMatchPayload
{
    public string[]? player_ids;
    public string? game_mode;
    public string? game_type;
    public string? party_id;
    public string[]? party_member_ids;
}
