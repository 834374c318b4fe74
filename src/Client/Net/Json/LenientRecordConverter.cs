using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>For a record inside another that must not be lost with it: <see cref="Wire.ReadLeniently{T}"/> reads it.</summary>
public sealed class LenientRecordConverter<T> : JsonConverter<T> where T : class
{
    public override T? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonNode.Parse(ref reader) is JsonObject record ? Wire.ReadLeniently<T>(record) : null;

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => JsonSerializer.Serialize(writer, value, options);
}
