namespace Brelta.Client;

/// <summary>What came of a call to the game server. A failure is a value: nobody has to catch it.</summary>
public sealed record ServerResult<T>(bool Success, T? Data);
