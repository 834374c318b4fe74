using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>Pieces, floors and cities come as a list of names, as a single name, or as an object whose members are named after them.</summary>
public sealed class StringListOrObjectConverter : JsonConverter<List<string>>
{
    public override bool HandleNull => true;

    public override List<string> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        using var value = JsonDocument.ParseValue(ref reader);
        return value.RootElement.ValueKind switch
        {
            JsonValueKind.Array => [.. value.RootElement.EnumerateArray().Select(item => item.ToString())],
            JsonValueKind.String => [value.RootElement.GetString()!],
            JsonValueKind.Object => [.. value.RootElement.EnumerateObject().Select(member => member.Value.ValueKind == JsonValueKind.String ? member.Value.GetString()! : member.Name)],
            _ => [],
        };
    }

    public override void Write(Utf8JsonWriter writer, List<string>? value, JsonSerializerOptions options)
    {
        writer.WriteStartArray();
        foreach (var name in value ?? [])
            writer.WriteStringValue(name);
        writer.WriteEndArray();
    }
}
