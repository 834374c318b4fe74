using System.Collections;
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Brelta.Server;

/// <summary>JSON on the wire and in storage: keys as the fields and properties are named, and nothing for a null.</summary>
public static class ServerJson
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    static readonly JsonSerializerOptions strict = new(options)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveNoRoomForOthers, DemandNoNumbers, RefuseNullInTables } },
    };

    /// <summary>Under it an exception keeps the key.</summary>
    const string NullEntry = "null entry";

    /// <summary>A text counts as JSON already.</summary>
    public static string Write(object value) => value as string ?? JsonSerializer.Serialize(value, options);

    public static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, options)!;

    /// <summary>
    /// For what is written by hand: refuses a key that nobody reads, since a misspelt one would do nothing, and a null or a gap where
    /// something has to be. A number or flag that is left out is 0 or false.
    /// </summary>
    public static T ReadStrictly<T>(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json, strict)!;
        }
        catch (JsonException error) when (error.Data[NullEntry] is string key && error.Path is { } place)
        {
            // The serializer names the entry of that table which it has read last.
            throw new JsonException("It is null.", place[..(place.LastIndexOf('.') + 1)] + key, null, null);
        }
    }

    /// <summary>Takes away what would hold the keys that no member is named like.</summary>
    static void LeaveNoRoomForOthers(JsonTypeInfo type)
    {
        if (type.Properties.FirstOrDefault(member => member.IsExtensionData) is { } others)
            type.Properties.Remove(others);
    }

    static void DemandNoNumbers(JsonTypeInfo type)
    {
        foreach (var member in type.Properties)
            member.IsRequired &= !member.IsSetNullable && (!member.PropertyType.IsValueType || member.PropertyType.IsEnum);
    }

    /// <summary>The serializer can't see what the annotations say of the entries of a table.</summary>
    static void RefuseNullInTables(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Dictionary)
            return;
        type.OnDeserialized = table =>
        {
            foreach (DictionaryEntry entry in (IDictionary)table)
            {
                if (entry.Value is null)
                    throw new JsonException { Data = { [NullEntry] = $"{entry.Key}" } };
            }
        };
    }

    /// <summary>A copy to which keys can be added.</summary>
    public static JsonObject Tree(object value) => JsonNode.Parse(Write(value))!.AsObject();

    /// <summary>As the real server hands back what it has stored: shorter keys first, and a blank after each colon and comma.</summary>
    public static string AsStored(object value) => Spaced(JsonElement.Parse(Write(value)));

    static string Spaced(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.Object => "{" + string.Join(", ", json.EnumerateObject()
            .OrderBy(pair => pair.Name.Length).ThenBy(pair => pair.Name, StringComparer.Ordinal)
            .Select(pair => $"{JsonSerializer.Serialize(pair.Name, options)}: {Spaced(pair.Value)}")) + "}",
        JsonValueKind.Array => "[" + string.Join(", ", json.EnumerateArray().Select(Spaced)) + "]",
        _ => json.GetRawText(),
    };

    /// <summary>2026-12-26T11:23:04Z</summary>
    public static string Time(DateTimeOffset time) => time.UtcDateTime.ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);

    public static string Time(long unixSeconds) => Time(DateTimeOffset.FromUnixTimeSeconds(unixSeconds));

    public static bool IsUuid(string? text) => Guid.TryParseExact(text, "D", out _);

    // The built-in forms leave out what is empty, false or zero.

    public static string? OrNull(this string? text) => text == "" ? null : text;

    public static bool? OrNull(this bool flag) => flag ? true : null;

    public static int? OrNull(this int number) => number == 0 ? null : number;

    public static IReadOnlyList<T>? OrNull<T>(this IEnumerable<T> items) => items.ToArray() is { Length: > 0 } all ? all : null;
}
