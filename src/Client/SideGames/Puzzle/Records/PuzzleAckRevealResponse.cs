/*
 * Carries the answer to an acknowledged reveal; its list replaces the store's queue.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

public sealed class PuzzleAckRevealResponse : RpcResponseBase
{
    public string? puzzle_id;

    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? pending_reveal_piece_ids;
}
