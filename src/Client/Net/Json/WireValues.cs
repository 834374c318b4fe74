using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>Reads the values of messages whose keys and kinds have changed over the years.</summary>
static class WireValues
{
    /// <summary>The value of the first key that is there, also when it is null.</summary>
    public static JsonNode? First(this JsonObject from, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            if (from.TryGetPropertyValue(key, out var value))
                return value;
        }

        return null;
    }

    /// <summary>The value of the first of the two keys that holds one.</summary>
    public static JsonNode? FirstGiven(this JsonObject from, string key, string otherKey) => from[key] ?? from[otherKey];

    public static bool HasAny(this JsonObject from, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            if (from.ContainsKey(key))
                return true;
        }

        return false;
    }

    /// <summary>A whole number, also when it is written as a text; else null.</summary>
    public static int? ReadInt(JsonNode? token)
    {
        if (token is not JsonValue value)
            return null;
        if (value.TryGetValue(out double number))
            return number is >= int.MinValue and <= int.MaxValue ? (int)Math.Round(number) : null;
        return value.TryGetValue(out string? text) && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var read) ? read : null;
    }

    public static int ReadOptionalInt(JsonNode? token, int otherwise) => ReadInt(token) ?? otherwise;

    public static bool ReadOptionalBool(JsonNode? token, bool otherwise)
    {
        if (token is not JsonValue value)
            return otherwise;
        if (value.TryGetValue(out bool flag))
            return flag;
        if (value.TryGetValue(out double number))
            return number != 0;
        if (!value.TryGetValue(out string? text))
            return otherwise;
        return text is "1" or "0" ? text is "1"
            : bool.TryParse(text, out var read) ? read
            : otherwise;
    }

    /// <summary>A value of any kind as a text, an object or a list as its JSON.</summary>
    public static string? ReadText(JsonNode? token) => token?.GetValueKind() switch
    {
        null or JsonValueKind.Null => null,
        JsonValueKind.True => bool.TrueString,
        JsonValueKind.False => bool.FalseString,
        JsonValueKind.String => token.GetValue<string>(),
        // The server's scripts may write a whole number with a fraction.
        JsonValueKind.Number when token.AsValue().TryGetValue(out double number) && double.IsInteger(number) && Math.Abs(number) < 1e15 =>
            number.ToString("F0", CultureInfo.InvariantCulture),
        _ => token.ToJsonString(),
    };
}
