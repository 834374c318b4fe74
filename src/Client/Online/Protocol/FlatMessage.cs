using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>
/// Reads a message as a map of texts. Many keys have had several names, so every reader takes all of them and says which counts first.
/// </summary>
public static class FlatMessage
{
    /// <summary>The members of a JSON object, inner objects as their JSON; empty for anything else.</summary>
    public static Dictionary<string, string> Parse(string? json) => Wire.TryParse(json) is { } root ? From(root) : [];

    /// <summary>The members of an object as texts: inner objects as JSON, lists of plain values like "4,9", as the server may also write them.</summary>
    public static Dictionary<string, string> From(JsonObject root) => root.ToDictionary(member => member.Key, member =>
        member.Value is JsonArray list && !list.Any(item => item is JsonObject or JsonArray) ? string.Join(',', list.Select(TextOf)) : TextOf(member.Value));

    /// <summary>The members of an object as texts, without inner objects and lists.</summary>
    public static Dictionary<string, string> ScalarsOf(JsonObject root) =>
        root.Where(member => member.Value is null or JsonValue).ToDictionary(member => member.Key, member => TextOf(member.Value));

    /// <summary>A value as a text; an empty one when there is none.</summary>
    public static string TextOf(JsonNode? token) => WireValues.ReadText(token) ?? "";

    public static bool IsTrue(string? text) => text == "1" || string.Equals(text, "true", StringComparison.OrdinalIgnoreCase);

    public static int? ToInt(string? text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;

    public static float? ToFloat(string? text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

    extension(IReadOnlyDictionary<string, string>? state)
    {
        /// <summary>The value of the first key that is there, even an empty one.</summary>
        public string? Present(params ReadOnlySpan<string> keys) => Find(state, keys, static _ => true);

        /// <summary>The first value that is not empty.</summary>
        public string? Text(params ReadOnlySpan<string> keys) => Find(state, keys, static value => !string.IsNullOrEmpty(value));

        /// <summary>The first value that is not blank, trimmed.</summary>
        public string? Trimmed(params ReadOnlySpan<string> keys) => Find(state, keys, static value => !string.IsNullOrWhiteSpace(value))?.Trim();

        /// <summary>The first value that is a whole number.</summary>
        public int? Int(params ReadOnlySpan<string> keys) => ToInt(Find(state, keys, static value => ToInt(value) is not null));

        /// <summary>Whether the first value that is not empty says "1" or "true".</summary>
        public bool Flag(params ReadOnlySpan<string> keys) => IsTrue(state.Text(keys));
    }

    static string? Find(IReadOnlyDictionary<string, string>? state, ReadOnlySpan<string> keys, Func<string, bool> counts)
    {
        foreach (var key in keys)
        {
            // The server may write "tileId" as "tile_id".
            if (state is not null && ((state.TryGetValue(key, out var value) && counts(value))
                || (state.TryGetValue(JsonNamingPolicy.SnakeCaseLower.ConvertName(key), out value) && counts(value))))
                return value;
        }

        return null;
    }

    /// <summary>Whether a name contains a word, in small or capital letters: "MoveForward" is a move.</summary>
    public static bool Mentions(this string? name, string word) => name is not null && name.Contains(word, StringComparison.OrdinalIgnoreCase);

    public static bool IsNamed(this string? name, string other) => string.Equals(name, other, StringComparison.OrdinalIgnoreCase);
}
