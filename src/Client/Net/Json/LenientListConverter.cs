using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>For a list that the server writes in several shapes. It is never missing, and is always written as a plain list.</summary>
public abstract class LenientListConverter<T> : JsonConverter<List<T>>
{
    public override bool HandleNull => true;

    public sealed override List<T> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        [.. ItemsOf(JsonElement.ParseValue(ref reader), options)];

    public sealed override void Write(Utf8JsonWriter writer, List<T>? value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize<IList<T>>(writer, value ?? [], options);

    protected abstract IEnumerable<T> ItemsOf(JsonElement value, JsonSerializerOptions options);
}
