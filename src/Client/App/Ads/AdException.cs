namespace Brelta.Client;

/// <summary>A network has no film, or can't show it.</summary>
public sealed class AdException(string message) : Exception(message);
