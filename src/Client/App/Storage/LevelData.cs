namespace Brelta.Client;

public sealed record LevelData(string LevelName = "", int Score = 0);
