namespace Brelta.Rules;

/// <summary>Chooses the board and the money that goes with it.</summary>
public enum GameDifficulty { Simple = 0, Difficult = 1 }
