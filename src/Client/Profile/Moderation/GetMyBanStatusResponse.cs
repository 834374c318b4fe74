using System.Text.Json.Nodes;

namespace Brelta.Client;

public sealed class GetMyBanStatusResponse
{
    public bool success;
    public string? error;
    public bool banned;

    /// <summary>In Unix seconds. At 0 or less, <see cref="remainingSeconds"/> tells the end.</summary>
    public long bannedUntil;

    public long remainingSeconds;
    public JsonObject? ban;
}
