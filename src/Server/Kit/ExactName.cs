using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>Takes a name only letter for letter: the games get it as it stands in the file, and know no other.</summary>
sealed class ExactName<T> : JsonConverter<T> where T : struct, Enum
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.String && reader.GetString() is var name && Enum.TryParse(name, out T value) && $"{value}" == name ? value : throw new JsonException();

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteStringValue($"{value}");
}
