using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>The party that wants to leave the queue; empty for a player alone.</summary>
[Spare]
public sealed class TryCancelMatchmakingPayload
{
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? party_id;
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string[]? member_ids;
}
