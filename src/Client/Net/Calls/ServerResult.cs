namespace Brelta.Client;

/// <summary>
/// What came of a call to the game server. A failure is a value: nobody has to catch it. A call that only hands on the
/// reply's text succeeds without <paramref name="Data"/> when it was skipped or got no answer.
/// </summary>
public sealed record ServerResult<T>(bool Success, T? Data, string? Error = null, string? Message = null);
