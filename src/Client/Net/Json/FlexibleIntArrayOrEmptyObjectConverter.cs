using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>The server writes an empty list as an empty object. Whatever is no list reads as an empty one, and only its whole numbers count.</summary>
public sealed class FlexibleIntArrayOrEmptyObjectConverter : LenientListConverter<int>
{
    protected override IEnumerable<int> ItemsOf(JsonElement value, JsonSerializerOptions options) =>
        value.ValueKind == JsonValueKind.Array ? JsonArray.Create(value)!.Select(WireValues.ReadInt).OfType<int>() : [];
}
