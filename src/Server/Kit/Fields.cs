using System.Text.Json;

namespace Brelta.Server;

/// <summary>
/// A JSON object from outside. What is of the wrong kind refuses the request, and so does a missing text or number, so a
/// handler need not check. A null counts as missing.
/// </summary>
public class Fields(JsonElement json)
{
    /// <summary>Nothing at all reads as an empty object.</summary>
    public static JsonElement Parse(byte[] utf8) =>
        utf8.Length == 0 ? default
        : TryParse(utf8) is { ValueKind: JsonValueKind.Object } parsed ? parsed
        : throw Invalid();

    /// <summary>Reads a JSON value; null for what is no JSON, or holds a text that can't be read.</summary>
    public static JsonElement? TryParse(byte[] utf8)
    {
        try
        {
            for (var reader = new Utf8JsonReader(utf8); reader.Read();)
            {
                if (reader.TokenType is JsonTokenType.String or JsonTokenType.PropertyName)
                    reader.GetString();
            }

            return JsonElement.Parse(utf8, new JsonDocumentOptions { AllowDuplicateProperties = false });
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    public IEnumerable<string> Keys => json.ValueKind == JsonValueKind.Object ? json.EnumerateObject().Select(pair => pair.Name) : [];

    /// <summary>A copy, to be stored or passed on.</summary>
    public JsonObject ToTree() => json.ValueKind == JsonValueKind.Object ? JsonObject.Create(json)! : [];

    public string Text(string key) => TextOrNull(key) ?? throw Invalid();

    public string? TextOrNull(string key) => Find(key, JsonValueKind.String)?.GetString();

    public int Int(string key) => IntOrNull(key) ?? throw Invalid();

    public int? IntOrNull(string key) =>
        LongOrNull(key) is not { } number ? null
        : number is > int.MinValue and <= int.MaxValue ? (int)number
        : throw Invalid();

    /// <summary>The protocol writes large numbers as texts, so these are taken too.</summary>
    public long? LongOrNull(string key) => Find(key) switch
    {
        null => null,
        { ValueKind: JsonValueKind.Number } value when value.TryGetInt64(out var number) => number,
        { ValueKind: JsonValueKind.String } value when long.TryParse(value.GetString(), out var number) => number,
        _ => throw Invalid(),
    };

    public bool Flag(string key) => FlagOrNull(key) ?? false;

    public bool? FlagOrNull(string key) => Find(key)?.ValueKind switch
    {
        null => null,
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => throw Invalid(),
    };

    /// <summary>A missing one is empty.</summary>
    public Fields Object(string key) => new(Find(key, JsonValueKind.Object) ?? default);

    /// <summary>A missing list is empty.</summary>
    public IReadOnlyList<string> Texts(string key) => [.. Items(key, JsonValueKind.String).Select(item => item.GetString()!)];

    /// <summary>A missing list is empty.</summary>
    public IReadOnlyList<Fields> Objects(string key) => [.. Items(key, JsonValueKind.Object).Select(item => new Fields(item))];

    IEnumerable<JsonElement> Items(string key, JsonValueKind kind) =>
        Find(key, JsonValueKind.Array)?.EnumerateArray().Select(item => item.ValueKind == kind ? item : throw Invalid()) ?? [];

    JsonElement? Find(string key, JsonValueKind kind) =>
        Find(key) is not { } value ? null
        : value.ValueKind == kind ? value
        : throw Invalid();

    JsonElement? Find(string key) =>
        json.ValueKind == JsonValueKind.Object && json.TryGetProperty(key, out var value) && value.ValueKind != JsonValueKind.Null ? value : null;

    static Refusal Invalid() => new(Refusal.InvalidRequest);
}
