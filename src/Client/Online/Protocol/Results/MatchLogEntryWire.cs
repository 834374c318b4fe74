using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>One line of the log that the server keeps for a match.</summary>
/// <param name="message">The line itself; <see cref="MatchLogLine"/> reads it.</param>
/// <param name="tileId">The tile that it is about, -1 for none.</param>
public sealed record MatchLogEntryWire(string? message, string logId, int tileId)
{
    public static MatchLogEntryWire? ParseMatchLogEntry(JsonNode? token)
    {
        if (token is not JsonObject entry)
            return null;
        var state = FlatMessage.From(entry);
        var message = state.Text("message");
        var tileId = AuthoritativeWireInt.Read(state, "tileId", "tile_id", unset: 0);
        return new MatchLogEntryWire(message, state.Text("logId", "log_id") ?? "", tileId > 0 ? tileId : TileOfOffer(message));
    }

    /// <summary>Lines come as a list, or as the members of an object. Null for anything else.</summary>
    public static List<MatchLogEntryWire>? ParseMatchLogMessages(JsonNode? token) => token switch
    {
        JsonArray lines => [.. lines.Select(ParseMatchLogEntry).OfType<MatchLogEntryWire>()],
        JsonObject lines => [.. lines.Select(member => ParseMatchLogEntry(member.Value)).OfType<MatchLogEntryWire>()],
        _ => null,
    };

    public static int TileOfOffer(string? message) => MarketplaceOfferHash.TryGetTileIdFromMessage(message, out var tileId) ? tileId : -1;
}
