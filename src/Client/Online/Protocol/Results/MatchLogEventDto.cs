/*
 * Turns one message about a changed log into an object that says what kind of change it was and
 * which lines and tiles it concerns. Parse reads the flat values and the nested lines separately,
 * then searches several places for the tile. The kind is kept as sent, and the two tests on it
 * ignore case; an unknown or missing kind passes neither.
 */
using System.Text.Json;

namespace Brelta.Client;

/// <summary>A change of the log that the server keeps for a match: offers have come, or one has ended.</summary>
public sealed class MatchLogEventDto
{
    public string eventKind = "";
    /// <summary>
    /// Null when the message member isn't an object, for example a plain text.
    /// </summary>
    public MatchLogEntryWire? entry;
    public List<MatchLogEntryWire> messages = [];
    public List<MatchLogEntryWire> entries = [];
    public List<int> addedTileIds = [];
    public bool bankOffersReady;

    /// <summary>The tile whose offer has ended, -1 for none.</summary>
    public int removedTileId = -1;

    public bool IsAddition => eventKind.ToLowerInvariant() is "added" or "add";
    public bool IsRemoval => eventKind.ToLowerInvariant() is "removed" or "remove" or "cancel" or "cancelled" or "canceled" or "deleted";

    /// <exception cref="JsonException">The text is something else.</exception>
    public static MatchLogEventDto Parse(string rawJson)
    {
        var root = Wire.Parse(rawJson);
        var state = FlatMessage.From(root);
        var change = new MatchLogEventDto
        {
            eventKind = state.Text("event", "eventKind", "event_kind", "type") ?? "",
            entry = MatchLogEntryWire.ParseMatchLogEntry(root["message"]),
            messages = MatchLogEntryWire.ParseMatchLogMessages(root["messages"]) ?? [],
            entries = MatchLogEntryWire.ParseMatchLogMessages(root["entries"]) ?? [],
            addedTileIds = MatchRecords.ParseWireIntArray(root, "addedTileIds", "added_tile_ids"),
            bankOffersReady = state.Flag("bankOffersReady") || state.Flag("bank_offers_ready"),
        };
        // Candidates in order of trust. A 0 at the top may mean nothing, so only a number above 0
        // goes first; the plain reading that admits 0 comes after the lines. With tileId 0 and an
        // entry for tile 7, the result is 7.
        int?[] named =
        [
            AuthoritativeWireInt.Read(state, "tileId", "tile_id", unset: 0) is > 0 and var tileId ? tileId : null,
            change.entry?.tileId,
            .. change.messages.Select(line => line.tileId),
            state.Int("tileId", "tile_id"),
            MatchLogEntryWire.TileOfOffer(state.Text("message")),
        ];
        // Nulls and -1 fail the comparison and are passed over. The tile is filled in for any kind
        // of change, so check IsRemoval before using it.
        change.removedTileId = named.FirstOrDefault(id => id >= 0) ?? -1;
        return change;
    }
}
