using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>The server's scripts can't tell an empty list from an empty map: <c>{}</c> and <c>[]</c> each stand for both.</summary>
sealed class CollectionConverter : JsonConverterFactory
{
    public override bool CanConvert(Type type) => ConverterOf(type) is not null;

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(ConverterOf(type)!.MakeGenericType(type.GenericTypeArguments))!;

    static Type? ConverterOf(Type type) => !type.IsGenericType ? null
        : type.GetGenericTypeDefinition() == typeof(List<>) ? typeof(ListOf<>)
        : type.GetGenericTypeDefinition() == typeof(Dictionary<,>) ? typeof(MapOf<,>)
        : null;

    static bool SkipsEmpty(ref Utf8JsonReader reader)
    {
        var ahead = reader;
        return reader.TokenType is JsonTokenType.StartObject or JsonTokenType.StartArray
            && ahead.Read() && ahead.TokenType is JsonTokenType.EndObject or JsonTokenType.EndArray
            && reader.Read();
    }

    // Both hand the contents to the usual converter, which they reach by naming an interface in place of their own type.
    sealed class ListOf<T> : JsonConverter<List<T>>
    {
        public override List<T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            SkipsEmpty(ref reader) ? [] : [.. JsonSerializer.Deserialize<IList<T>>(ref reader, options)!];

        public override void Write(Utf8JsonWriter writer, List<T> value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<IList<T>>(writer, value, options);
    }

    sealed class MapOf<TKey, T> : JsonConverter<Dictionary<TKey, T>> where TKey : notnull
    {
        public override Dictionary<TKey, T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            SkipsEmpty(ref reader) ? [] : new(JsonSerializer.Deserialize<IDictionary<TKey, T>>(ref reader, options)!);

        public override void Write(Utf8JsonWriter writer, Dictionary<TKey, T> value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<IDictionary<TKey, T>>(writer, value, options);
    }
}
