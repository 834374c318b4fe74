/*
 * Holds a level's name; records with equal names are equal.
 */
namespace Brelta.Client;

[Spare]
public sealed record LevelConfig(string LevelName);
