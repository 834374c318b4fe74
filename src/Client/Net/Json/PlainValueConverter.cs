using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>
/// The server's scripts are loose about kinds: a number or a flag may come as a text, a flag also as "1" or "0", a text as a number,
/// a whole number with a fraction, and an enumeration by its name or its number.
/// </summary>
sealed class PlainValueConverter : JsonConverterFactory
{
    static readonly Type[] kinds = [typeof(string), typeof(bool), typeof(int), typeof(long), typeof(float), typeof(double)];

    public override bool CanConvert(Type type) => type.IsEnum || kinds.Contains(type);

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(type))!;

    sealed class Of<T> : JsonConverter<T> where T : IConvertible
    {
        static CultureInfo Invariant => CultureInfo.InvariantCulture;

        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => From(reader.TokenType switch
        {
            JsonTokenType.String => reader.GetString()!,
            JsonTokenType.True or JsonTokenType.False => reader.GetBoolean(),
            JsonTokenType.Number => reader.TryGetInt64(out var whole) ? whole : (object)reader.GetDouble(),
            _ => throw new JsonException(),
        });

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => From(reader.GetString()!);

        static T From(object value)
        {
            try
            {
                return (T)(typeof(T).IsEnum ? Enum.Parse(typeof(T), Convert.ToString(value, Invariant)!, ignoreCase: true)
                    : typeof(T) == typeof(bool) && value is "1" or "0" ? value is "1"
                    : Convert.ChangeType(value, typeof(T), Invariant));
            }
            catch (Exception error) when (error is FormatException or OverflowException or ArgumentException)
            {
                // Without a message, the reader's own says where in the text it happened, and gives no value away.
                throw new JsonException();
            }
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
        {
            switch (value)
            {
                case string text: writer.WriteStringValue(text); break;
                case bool flag: writer.WriteBooleanValue(flag); break;
                case float real: writer.WriteNumberValue(real); break;
                case double real: writer.WriteNumberValue(real); break;
                default: writer.WriteNumberValue(value.ToInt64(Invariant)); break;
            }
        }

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WritePropertyName(value.ToString(Invariant));
    }
}
