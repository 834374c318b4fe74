using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A match that looks like an online one. Like those, it can't be taken up again after a while.</summary>
public sealed class FakeOnlineSavedState : SavedMatch
{
    /// <summary>In steps of 100 ns since the year 1.</summary>
    public long SavedAtUtcTicks { get; set; }

    public override string? MatchId { get; set; }

    /// <summary>The id under which the server knows the match.</summary>
    public string? FakeOnlineGameId { get; set; }

    [JsonPropertyOrder(1)]
    public override GameMode GameMode { get; set; }
}
