namespace Brelta.Client;

/// <summary>The server could not be reached, or answered with an error.</summary>
[Spare]
public sealed class WebRequestException(string error) : Exception($"Request failed: {error}");
