namespace Brelta.Client;

/// <summary>What a line of the event log tells.</summary>
public readonly record struct LogEntry(logType Type, int Value, Player Sender, Player? Receiver, Tile? Tile);
