/*
 * Makes the serializer refuse a negative number in the int member it marks, while reading only; a
 * key that is left out never gets here.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>A price or a reward. What costs less than nothing can't be booked.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
sealed class NotNegativeAttribute() : JsonConverterAttribute(typeof(Converter))
{
    sealed class Converter : JsonConverter<int>
    {
        /// <summary>
        /// 0 passes and -1 throws; the serializer adds the path to the bare exception, from which
        /// ServerContent names the faulty place.
        /// </summary>
        public override int Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.GetInt32() is >= 0 and var number ? number : throw new JsonException();

        public override void Write(Utf8JsonWriter writer, int value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
    }
}
