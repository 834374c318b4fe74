using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace Brelta.Client;

/// <summary>
/// Reads and writes the JSON that the game and its server speak. A record's public fields are its keys, in any letter case.
/// A key that is missing keeps the field's default, and so does a null where the field can't be null; only a null in place
/// of a number or a flag fails. For messages that fit no record, see <see cref="WireValues"/>.
/// </summary>
public static class Wire
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        Encoder = new PlainTextEncoder(),
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { ShapeRecord } },
        Converters = { new PlainValueConverter(), new CollectionConverter() },
    };

    static readonly JsonSerializerOptions lenient = MakeLenient();

    /// <summary>Null for a blank text and for the JSON null.</summary>
    /// <exception cref="JsonException">The text is no such record.</exception>
    public static T? Read<T>(string? text) => string.IsNullOrWhiteSpace(text) ? default : JsonSerializer.Deserialize<T>(text, options);

    /// <inheritdoc cref="Read{T}(string)"/>
    public static T? Read<T>(JsonNode? token) => token is null ? default : token.Deserialize<T>(options);

    /// <summary>For what the server says only once, as in a match: a value of the wrong kind counts as missing, and the rest is read.</summary>
    public static T ReadLeniently<T>(JsonObject record) where T : class => record.Deserialize<T>(lenient)!;

    /// <inheritdoc cref="ReadLeniently{T}(JsonObject)"/>
    /// <exception cref="JsonException">The text is no object.</exception>
    public static T ReadLeniently<T>(string text) where T : class => JsonSerializer.Deserialize<T>(text, lenient) ?? throw new JsonException("The text is no object.");

    /// <summary>Reads only these keys, and only in this spelling.</summary>
    /// <exception cref="JsonException">The text is no such record.</exception>
    public static T? ReadExactly<T>(string? text, params string[] keys) => Read<JsonObject>(text) is { } json
        ? Read<T>(new JsonObject(json.Where(entry => keys.Contains(entry.Key)).Select(entry => KeyValuePair.Create(entry.Key, entry.Value?.DeepClone()))))
        : default;

    /// <summary>The object that the text holds. One in which a key stands twice counts as no object.</summary>
    /// <exception cref="JsonException">It holds anything else.</exception>
    public static JsonObject Parse(string text) => ObjectIn(text) ?? throw new JsonException("The text is no object.");

    /// <summary>As <see cref="Parse"/>, but null for anything else.</summary>
    public static JsonObject? TryParse(string? text)
    {
        try
        {
            return string.IsNullOrWhiteSpace(text) ? null : ObjectIn(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Compact, the keys in the order of their declaration, those without a value as null, and enumerations as numbers.</summary>
    public static string Write(object? value) => JsonSerializer.Serialize(value, options);

    static JsonObject? ObjectIn(string text) => JsonNode.Parse(text, documentOptions: new() { AllowDuplicateProperties = false }) as JsonObject;

    static JsonSerializerOptions MakeLenient()
    {
        var copy = new JsonSerializerOptions(options)
        {
            TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { ShapeRecord, LenientMembers.ReadSeparately } },
        };
        copy.Converters.Insert(0, new LenientItemsConverter());
        return copy;
    }

    static void ShapeRecord(JsonTypeInfo record)
    {
        if (record.Kind != JsonTypeInfoKind.Object || record.Type.IsDefined(typeof(CompilerGeneratedAttribute), inherit: false))
            return;
        foreach (var member in record.Properties.ToList())
        {
            if (member.Set is not { } set)
            {
                // What a record works out by itself is no part of its JSON.
                if (member.AssociatedParameter is null)
                    record.Properties.Remove(member);
                continue;
            }

            if (!member.IsSetNullable && !member.PropertyType.IsValueType)
                member.Set = (owner, value) => { if (value is not null) set(owner, value); };
            foreach (var key in AliasesOf(member))
            {
                var alias = record.CreateJsonPropertyInfo(member.PropertyType, key);
                alias.Set = member.Set;
                alias.CustomConverter = member.CustomConverter;
                record.Properties.Add(alias);
            }
        }
    }

    static IEnumerable<string> AliasesOf(JsonPropertyInfo member) =>
        (member.AttributeProvider?.GetCustomAttributes(typeof(AliasAttribute), inherit: false) ?? [])
        .SelectMany(alias => ((AliasAttribute)alias).Keys)
        .Where(key => !key.Equals(member.Name, StringComparison.OrdinalIgnoreCase));
}
