/*
 * Reads a request's donations into a list whichever shape they come in, and writes them as a plain
 * list. In the keyed shape, ReadOf turns each pair into an entry.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>Donations come as a list or as an object keyed by the donor. Anything else means that there are none.</summary>
public sealed class DonationEntriesJsonConverter : JsonConverter<List<DonationEntryDto>>
{
    /// <summary>
    /// Without this a JSON null would bypass Read and leave the list null; now it gives an empty
    /// one.
    /// </summary>
    public override bool HandleNull => true;

    public override List<DonationEntryDto> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonNode.Parse(ref reader) switch
        {
            JsonArray list => [.. list.Select(entry => entry.Deserialize<DonationEntryDto>(options)).OfType<DonationEntryDto>()],
            JsonObject byDonor =>
                [.. byDonor.Where(entry => entry.Value is not (null or JsonObject { Count: 0 })).Select(entry => ReadOf(entry.Key, entry.Value, options))],
            _ => [],
        };

    static DonationEntryDto ReadOf(string donorId, JsonNode? value, JsonSerializerOptions options)
    {
        DonationEntryDto entry;
        try
        {
            entry = value.Deserialize<DonationEntryDto>(options) ?? new();
        }
        catch (JsonException)
        {
            // A value that is no entry, such as true, still counts as a gift by the donor in the
            // key, with the default amount of 1.
            entry = new();
        }

        // The key only fills a gap; an id inside the value wins.
        if (string.IsNullOrEmpty(entry.donorId))
            entry.donorId = donorId;
        return entry;
    }

    public override void Write(Utf8JsonWriter writer, List<DonationEntryDto> value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value ?? [], options);
}
