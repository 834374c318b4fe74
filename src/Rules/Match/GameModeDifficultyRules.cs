namespace Brelta.Rules;

/// <summary>What follows from the mode of a match alone.</summary>
public static class GameModeDifficultyRules
{
    public const int TwoVsTwoFromLevel = 9;

    public static bool IsTwoVsTwo(GameMode mode) => mode is GameMode.Online2Vs2 or GameMode.FakeOnline2Vs2Player;

    /// <summary>Teams play on the larger board.</summary>
    public static GameDifficulty GetDefaultDifficulty(GameMode mode) => IsTwoVsTwo(mode) ? GameDifficulty.Difficult : GameDifficulty.Simple;
}
