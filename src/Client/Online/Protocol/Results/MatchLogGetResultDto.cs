/*
 * Reads the server's answer to a request for the whole log. Empty or malformed text gives null,
 * while a readable refusal gives an object whose success is false, so callers have to check both.
 * The lines are in messages, or else in entries.
 */
using System.Text.Json;

namespace Brelta.Client;

/// <summary>The whole log that the server keeps for a match.</summary>
public sealed class MatchLogGetResultDto
{
    public bool success;
    public string requestId = "";
    /// <summary>
    /// Null when the member is missing or is neither list nor object; an empty list when it holds
    /// no readable line.
    /// </summary>
    public List<MatchLogEntryWire>? messages;

    /// <summary>Stands in for <see cref="messages"/> when there are none.</summary>
    public List<MatchLogEntryWire>? entries;

    public bool bankOffersReady;

    public static MatchLogGetResultDto? TryParse(string? rawJson)
    {
        if (string.IsNullOrWhiteSpace(rawJson))
            return null;
        try
        {
            // The parse stays inside the try, as malformed text throws here and must end in a
            // warning and null.
            var root = Wire.Parse(rawJson);
            var state = FlatMessage.From(root);
            // Read ahead of the object, because its count decides whether entries is looked at.
            // Both can end up null.
            var messages = MatchLogEntryWire.ParseMatchLogMessages(root["messages"]);
            return new MatchLogGetResultDto
            {
                success = state.Flag("success"),
                requestId = state.Text("requestId", "request_id") ?? "",
                messages = messages,
                entries = messages is { Count: > 0 } ? null : MatchLogEntryWire.ParseMatchLogMessages(root["entries"]),
                bankOffersReady = state.Flag("bankOffersReady") || state.Flag("bank_offers_ready"),
            };
        }
        catch (JsonException error)
        {
            Log.Warning("MatchLog", $"failed to parse OP_MATCH_LOG_GET_RESULT: {error.Message}");
            return null;
        }
    }
}
