using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>Leaves out the items of a list that can't be read.</summary>
sealed class LenientItemsConverter : JsonConverterFactory
{
    public override bool CanConvert(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(type.GenericTypeArguments))!;

    sealed class Of<T> : LenientListConverter<T>
    {
        protected override IEnumerable<T> ItemsOf(JsonElement value, JsonSerializerOptions options)
        {
            foreach (var item in value.ValueKind == JsonValueKind.Array ? value.EnumerateArray() : default)
            {
                if (TryRead(item, options) is (true, var read))
                    yield return read!;
            }
        }

        static (bool, T?) TryRead(JsonElement item, JsonSerializerOptions options)
        {
            try
            {
                return (item.ValueKind != JsonValueKind.Null, item.Deserialize<T>(options));
            }
            catch (JsonException)
            {
                return default;
            }
        }
    }
}
