using System.Text.Json.Nodes;

namespace Brelta.Client;

public sealed class ClanLeaderboardEntry
{
    public int rank;
    public int score;
    public string? group_id;
    public string? clan_name;
    public string? clan_avatar;
    public string? description;

    /// <summary>When this is an object, the trophies in it count, and not those beside it.</summary>
    public JsonNode? metadata;

    public int clan_trophies_gold, clan_trophies_silver, clan_trophies_bronze;
}
