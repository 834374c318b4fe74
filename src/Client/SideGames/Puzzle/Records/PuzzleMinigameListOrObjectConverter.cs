using System.Text.Json;

namespace Brelta.Client;

/// <summary>Puzzle events come as a list, as an object that has them as its members, or as a single one by itself.</summary>
public sealed class PuzzleMinigameListOrObjectConverter : LenientListConverter<PuzzleMinigameData>
{
    protected override IEnumerable<PuzzleMinigameData> ItemsOf(JsonElement value, JsonSerializerOptions options)
    {
        if (value.ValueKind == JsonValueKind.Array)
            return value.EnumerateArray().Select(Row);
        if (value.ValueKind != JsonValueKind.Object)
            return [];

        // Asked first, or the entry cost and the rewards of a single event would each be taken for an event.
        if (value.TryGetProperty(nameof(PuzzleMinigameData.puzzle_id), out var id) && id.ValueKind != JsonValueKind.Object && id.ToString() != "")
            return [Row(value)];
        return value.EnumerateObject().Select(member => member.Value).Where(member => member.ValueKind == JsonValueKind.Object).Select(Row);

        PuzzleMinigameData Row(JsonElement row) => row.Deserialize<PuzzleMinigameData>(options)!;
    }
}
