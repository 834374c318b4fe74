namespace Brelta.Client;

/// <summary>The end of a match that waits until the player has seen how it came about.</summary>
/// <param name="RawJson">The server's own words, with the standings of all players.</param>
sealed record PendingGameOver(GameOverResult Result, string? RawJson);
