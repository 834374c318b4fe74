namespace Brelta.Client;

public sealed record LevelConfig(string LevelName);
