using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A picture whose pieces are won in matches.</summary>
public sealed class PuzzleMinigameData : MinigameData
{
    public string? puzzle_id;
    public int MinigameId;
    [JsonPropertyName("totalPieces")] public int total_pieces;
    public string? pieces_asset_key;
    public float piece_chance;

    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? filled_piece_ids;

    /// <summary>Owned, but not yet shown to the player.</summary>
    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? pending_reveal_piece_ids;

    public int filled_count;
    public int percentage;
}
