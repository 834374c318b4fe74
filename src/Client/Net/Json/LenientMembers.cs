using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Brelta.Client;

/// <summary>Reads every member of a record by itself, so that a value of the wrong kind costs only its own member.</summary>
static class LenientMembers
{
    public static void ReadSeparately(JsonTypeInfo record)
    {
        for (var place = 0; place < record.Properties.Count; place++)
        {
            if (record.Properties[place] is { Set: { } set, CustomConverter: null } member)
                record.Properties[place] = Separate(record, member, set);
        }
    }

    static JsonPropertyInfo Separate(JsonTypeInfo record, JsonPropertyInfo member, Action<object, object?> set)
    {
        var separate = record.CreateJsonPropertyInfo(typeof(JsonElement), member.Name);
        separate.Set = (owner, value) =>
        {
            try
            {
                if (value is JsonElement { ValueKind: not JsonValueKind.Null } told)
                    set(owner, told.Deserialize(member.PropertyType, record.Options));
            }
            catch (JsonException)
            {
                // The member keeps its default.
            }
        };
        return separate;
    }
}
