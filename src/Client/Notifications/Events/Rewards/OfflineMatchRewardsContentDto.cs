namespace Brelta.Client;

/// <summary>The rewards of a match that ended without the player, as the server writes them.</summary>
public sealed class OfflineMatchRewardsContentDto
{
    public string? type;
    public string? match_id;
    public int rank;
    public string? game_mode;
    public bool success;
    public GameRewardsWire? rewards;
    public OfflineMatchRewardsResultDto? result;
}
