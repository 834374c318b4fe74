using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>Reads what lies nested in the messages of a match.</summary>
public static class MatchRecords
{
    /// <summary>Null for a message that can't be read; the log says why.</summary>
    public static T? TryRead<T>(string rawJson, Func<string, T?> read, string tag, string complaint) where T : class
    {
        try
        {
            return read(rawJson);
        }
        catch (JsonException error)
        {
            Log.Warning(tag, $"{complaint}: {error.Message}");
            return null;
        }
    }

    /// <summary>The members of an object that have a value. Empty for anything else.</summary>
    public static Dictionary<string, string> FlattenStringDictionary(JsonNode? token) =>
        (token as JsonObject ?? []).Where(member => member.Value is not null).ToDictionary(member => member.Key, member => FlatMessage.TextOf(member.Value));

    /// <summary>Numbers from 0 up, in a list or in a text such as "3,17".</summary>
    public static List<int> ParseWireIntArray(JsonNode? token)
    {
        var texts = token is JsonArray list ? list.Select(FlatMessage.TextOf) : FlatMessage.TextOf(token).Split(',', ';', ' ');
        return [.. texts.Select(text => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : -1).Where(number => number >= 0)];
    }

    /// <summary>The numbers under the first of the two keys that holds any.</summary>
    public static List<int> ParseWireIntArray(JsonObject root, string key, string otherKey) =>
        ParseWireIntArray(root[key]) is { Count: > 0 } numbers ? numbers : ParseWireIntArray(root[otherKey]);

    /// <summary>An object, also when it was packed into a text. Null for anything else.</summary>
    public static JsonObject? Unpack(JsonNode? token) => token is JsonValue ? Wire.TryParse(token.ToString()) : token as JsonObject;

    /// <summary>A player's record as it is after a payment. Null for what is no record: what was paid for counts all the same.</summary>
    /// <param name="held">Keeps the tickets and maps that the record leaves out, and every value that can't be read.</param>
    public static PlayerInfo? ReadPlayer(JsonNode? token, PlayerInfo? held)
    {
        if (Unpack(token) is not { } told)
            return null;
        var before = Wire.TryParse(Wire.Write(held));
        foreach (var key in told.Where(member => !IsReadable(member.Key, member.Value)).Select(member => member.Key).ToList())
        {
            told.Remove(key);
            if (before?[key] is { } kept)
                told[key] = kept.DeepClone();
        }

        return PlayerRecordMerge.ReadKeepingMaps(told, held);
    }

    static bool IsReadable(string key, JsonNode? value)
    {
        try
        {
            return Wire.Read<PlayerInfo>(new JsonObject { [key] = value?.DeepClone() }) is not null;
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
