using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>The server writes an empty list as an empty object. Whatever is no list reads as an empty one.</summary>
public sealed class FlexibleIntArrayOrEmptyObjectConverter : JsonConverter<List<int>>
{
    public override bool HandleNull => true;

    public override List<int> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        using var value = JsonDocument.ParseValue(ref reader);
        return value.RootElement.ValueKind == JsonValueKind.Array ? [.. value.RootElement.EnumerateArray().Select(item => item.GetInt32())] : [];
    }

    public override void Write(Utf8JsonWriter writer, List<int> value, JsonSerializerOptions options)
    {
        writer.WriteStartArray();
        foreach (var number in value)
            writer.WriteNumberValue(number);
        writer.WriteEndArray();
    }
}
