using System.Text.Json;

namespace Brelta.Client;

/// <summary>The server writes an empty list as an empty object. Whatever is no list reads as an empty one.</summary>
public sealed class FlexibleIntArrayOrEmptyObjectConverter : LenientListConverter<int>
{
    protected override IEnumerable<int> ItemsOf(JsonElement value, JsonSerializerOptions options) =>
        value.ValueKind == JsonValueKind.Array ? value.EnumerateArray().Select(item => item.GetInt32()) : [];
}
