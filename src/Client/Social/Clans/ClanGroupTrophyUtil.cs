using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>Reads a clan's monthly trophies wherever the server has put them. What can't be read counts as none.</summary>
public static class ClanGroupTrophyUtil
{
    public const string MetadataGoldKey = "clan_trophies_gold", MetadataSilverKey = "clan_trophies_silver", MetadataBronzeKey = "clan_trophies_bronze";

    public static ClanTrophyCounts EmptyCounts => new();

    public static ClanTrophyCounts ReadTrophyCountsFromGroup(ClanGroup? group) => ReadTrophyCountsFromJObject(Wire.TryParse(group?.Metadata));

    public static ClanTrophyCounts ReadTrophyCountsFromJObject(JsonObject? json) =>
        new() { gold = ReadInt(json, MetadataGoldKey), silver = ReadInt(json, MetadataSilverKey), bronze = ReadInt(json, MetadataBronzeKey) };

    public static ClanTrophyCounts ReadTrophyCountsFromLeaderboardEntry(ClanLeaderboardEntry? entry) => entry switch
    {
        null => EmptyCounts,
        { metadata: JsonObject json } => ReadTrophyCountsFromJObject(json),
        _ => new() { gold = entry.clan_trophies_gold, silver = entry.clan_trophies_silver, bronze = entry.clan_trophies_bronze },
    };

    public static bool AnyTrophies(ClanTrophyCounts? counts) => counts is { gold: > 0 } or { silver: > 0 } or { bronze: > 0 };

    public static int ReadInt(JsonObject? json, string key) => WireValues.ReadOptionalInt(json?[key], 0);

    /// <summary>A description that was left empty is stored as a zero-width space.</summary>
    public static string SanitizeClanDescriptionForDisplay(string? description) => description?.Replace("\u200B", "").Trim() ?? "";
}
