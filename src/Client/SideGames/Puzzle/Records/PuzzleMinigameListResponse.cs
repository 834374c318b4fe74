/*
 * Carries the puzzle events, which the converter brings into one list whatever their shape.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

public sealed class PuzzleMinigameListResponse : RpcResponseBase
{
    [JsonConverter(typeof(PuzzleMinigameListOrObjectConverter))]
    public List<PuzzleMinigameData>? puzzle_minigames;
}
