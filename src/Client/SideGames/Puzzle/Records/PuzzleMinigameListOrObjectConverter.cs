using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>Puzzle events come as a list, as an object that has them as its members, or as a single one by itself.</summary>
public sealed class PuzzleMinigameListOrObjectConverter : JsonConverter<List<PuzzleMinigameData>>
{
    public override bool HandleNull => true;

    public override List<PuzzleMinigameData> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var value = JsonElement.ParseValue(ref reader);
        if (value.ValueKind == JsonValueKind.Array)
            return [.. value.EnumerateArray().Select(Row)];
        if (value.ValueKind != JsonValueKind.Object)
            return [];

        // Asked first, or the entry cost and the rewards of a single event would each be taken for an event.
        if (value.TryGetProperty(nameof(PuzzleMinigameData.puzzle_id), out var id) && id.ValueKind != JsonValueKind.Object && id.ToString() != "")
            return [Row(value)];
        return [.. value.EnumerateObject().Select(member => member.Value).Where(member => member.ValueKind == JsonValueKind.Object).Select(Row)];

        PuzzleMinigameData Row(JsonElement row) => row.Deserialize<PuzzleMinigameData>(options)!;
    }

    public override void Write(Utf8JsonWriter writer, List<PuzzleMinigameData>? value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, options);
}
