using System.Text.Json;

namespace Brelta.Client;

/// <summary>The standings of a match as the server sends them to everybody.</summary>
public sealed class GameOverBroadcastDto
{
    public bool success;
    public List<GameOverResultRowDto>? results;
    public List<GameOverResultRowDto>? players;
    public int? winner_side_index;
    public int? winnerSideIndex;

    /// <summary>One row a player.</summary>
    public IEnumerable<GameOverResultRowDto> Rows => results is { Count: > 0 } ? results : players ?? [];

    public int? WinnerSide => (winner_side_index ?? winnerSideIndex) is >= 0 and var side ? side : null;

    /// <summary>Whether it is worth reading.</summary>
    public static bool HasRows(string text) => text.Contains("\"results\"", StringComparison.OrdinalIgnoreCase) || text.Contains("\"players\"", StringComparison.OrdinalIgnoreCase);

    /// <exception cref="JsonException">The text is something else.</exception>
    public static GameOverBroadcastDto Read(string text) => Wire.ReadLeniently<GameOverBroadcastDto>(text);
}
