namespace Brelta.Rules;

/// <summary>Which board a match is played on.</summary>
public enum GameDifficulty
{
    Simple,

    /// <summary>The world board, with stations and utilities.</summary>
    Difficult,
}
