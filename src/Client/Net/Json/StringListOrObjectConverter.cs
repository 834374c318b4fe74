using System.Text.Json;

namespace Brelta.Client;

/// <summary>Pieces, floors and cities come as a list of names, as a single name, or as an object whose members are named after them.</summary>
public sealed class StringListOrObjectConverter : LenientListConverter<string>
{
    protected override IEnumerable<string> ItemsOf(JsonElement value, JsonSerializerOptions options) => value.ValueKind switch
    {
        JsonValueKind.Array => value.EnumerateArray().Select(item => item.ToString()),
        JsonValueKind.String => [value.GetString()!],
        JsonValueKind.Object => value.EnumerateObject().Select(member => member.Value.ValueKind == JsonValueKind.String ? member.Value.GetString()! : member.Name),
        _ => [],
    };
}
