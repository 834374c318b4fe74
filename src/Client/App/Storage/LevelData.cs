/*
 * Pairs a level's name with a score, empty and zero by default.
 */
namespace Brelta.Client;

[Spare]
public sealed record LevelData(string LevelName = "", int Score = 0);
