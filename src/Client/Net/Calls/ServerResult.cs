namespace Brelta.Client;

/// <summary>
/// What came of a call to the game server. A failure is a value: nobody has to catch it. A search that finds nothing succeeds without
/// <paramref name="Data"/>, and one without an answer fails. Only a call that hands on the reply's text succeeds without it when it was
/// skipped or got no answer.
/// </summary>
public sealed record ServerResult<T>(bool Success, T? Data, string? Error = null, string? Message = null);
