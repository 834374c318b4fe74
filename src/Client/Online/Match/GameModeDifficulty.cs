namespace Brelta.Client;

public static class GameModeDifficulty
{
    extension(GameModeDifficultyRules)
    {
        /// <summary>The mode chooses the board and the money that go with it.</summary>
        public static void ApplyDefaultDifficulty(GameState state) => state.difficulty = GameModeDifficultyRules.GetDefaultDifficulty(state.gameMode);
    }
}
