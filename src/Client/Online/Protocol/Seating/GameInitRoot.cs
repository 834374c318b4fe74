using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>The message with which the server opens a match: who plays, and what was drawn before the first turn.</summary>
public sealed class GameInitRoot
{
    public List<MatchmakingEntry>? players;

    /// <summary>Board, mode, auction tiles and start money; inner objects as their JSON.</summary>
    public Dictionary<string, string>? game_data;

    public int Board => game_data.Int("board") ?? 0;

    public GameMode? Mode => MatchStateKeys.ModeOf(game_data);

    public int[] AuctionTileIds => AuthoritativeMatchFlow.ParseAuctionTileIds(game_data.Text("auctionTileIds"));

    /// <exception cref="JsonException">The text is something else.</exception>
    public static GameInitRoot Parse(string rawJson)
    {
        var root = Wire.Parse(rawJson);
        return new GameInitRoot
        {
            players = root["players"] is JsonArray entries ? [.. entries.OfType<JsonObject>().Select(ReadEntry)] : null,
            game_data = root.First("game_data", "gameData") is JsonObject data ? MatchRecords.FlattenStringDictionary(data) : null,
        };
    }

    /// <summary>The server has taken its fee: from those whom it lists, or from all when it lists nobody.</summary>
    public bool ChargesEntryTo(string userId) => userId != "" && Wire.TryParse(game_data.Text("start_entry")) is { } entry
        && (entry["results"] is not JsonArray { Count: > 0 } charged
            || charged.OfType<JsonObject>().Any(row => FlatMessage.From(row).Text("user_id", "userId") == userId));

    static MatchmakingEntry ReadEntry(JsonObject element)
    {
        var profile = MatchRecords.Unpack(element["metadata"] ?? element["user_metadata"]);
        element.Remove("metadata");
        var entry = Wire.ReadLeniently<MatchmakingEntry>(element);
        if (profile is null)
            return entry;

        var record = entry.metadata = Wire.ReadLeniently<PlayerInfo>(profile);
        record.badges = CountsOf(Progress("badges")) ?? record.badges;
        record.medals = CountsOf(Progress("medals")) ?? record.medals;
        if (WireValues.ReadInt(Progress("collections_owned_total")) is > 0 and var collections)
            record.collections_owned_total = collections;
        return entry;

        JsonNode? Progress(string key) => profile[key] ?? (profile["progressive_rewards"] as JsonObject)?[key];
    }

    /// <summary>Null unless it is a map of whole numbers with something in it.</summary>
    static Dictionary<string, int>? CountsOf(JsonNode? token) =>
        token is JsonObject { Count: > 0 } counts && counts.All(count => WireValues.ReadInt(count.Value) is not null)
            ? counts.ToDictionary(count => count.Key, count => WireValues.ReadOptionalInt(count.Value, 0))
            : null;
}
