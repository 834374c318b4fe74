namespace Brelta.Engine;

/// <summary>This machine can't show the game. The message is for whoever started it.</summary>
public sealed class NoWindowException(string message) : Exception(message);
