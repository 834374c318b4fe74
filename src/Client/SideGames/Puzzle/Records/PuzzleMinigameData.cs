using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A picture whose pieces are won in matches.</summary>
public sealed class PuzzleMinigameData : MinigameData
{
    public const int UsualPieces = 25;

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

    public override string? GetId() => puzzle_id;

    /// <summary>The Puzzle goes by the number alone.</summary>
    public override long GetStartSeconds() => PuzzlePopupUtils.ToSeconds(start_timestamp);

    public int GetTotalPieces() => total_pieces < 1 ? UsualPieces : total_pieces;

    /// <summary>Pieces that are won count only once they have been revealed.</summary>
    public int GetRevealedPercent(int waiting) => Math.Clamp((filled_count - waiting) * 100 / GetTotalPieces(), 0, 100);
}
