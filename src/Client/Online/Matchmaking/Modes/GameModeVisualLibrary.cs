namespace Brelta.Client;

/// <summary>The badges by which players know a mode: in the lobby, and on the door that leads into the match.</summary>
public sealed class GameModeVisualLibrary(params GameModeVisualLibrary.Entry[] entries)
{
    /// <param name="Holder">The colour of the badge.</param>
    /// <param name="Icon">The picture on it.</param>
    /// <param name="Name">The key of the name that stands beside it.</param>
    public sealed record VisualSet(Tone Holder, string Icon, string Name);

    /// <param name="playerCount">0 for any.</param>
    public sealed record Entry(GameMode gameMode, GameDifficulty difficulty, VisualSet visuals, int playerCount = 0);

    /// <summary>How the modes look. The first entry stands for the modes that have none.</summary>
    public static GameModeVisualLibrary Shipped { get; } = new(
        new(GameMode.Online4Player, GameDifficulty.Simple, new(Tone.Gold, "trophy", "menu.four_player_game")),
        new(GameMode.Online2Vs2, GameDifficulty.Difficult, new(Tone.Red, "handshake", "menu.two_vs_two")),
        new(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult, new(Tone.Red, "handshake", "menu.two_vs_two")),
        new(GameMode.OfflineBot, GameDifficulty.Simple, new(Tone.Blue, "robot", "offline.against_bots")),
        new(GameMode.OfflinePlayer, GameDifficulty.Simple, new(Tone.Green, "hugging-face", "offline.on_this_phone")),
        new(GameMode.OfflineTutorial, GameDifficulty.Simple, new(Tone.Green, "graduation-cap", "home.game_tutorial")));

    /// <summary>The entry that fits best: its player count matters more than its difficulty. Null only in an empty library.</summary>
    /// <param name="playerCount">0 when it doesn't matter.</param>
    public VisualSet? GetVisuals(GameMode mode, GameDifficulty difficulty, int playerCount = 0)
    {
        var ofMode = entries.Where(entry => entry.gameMode == mode).ToArray();
        var forCount = ofMode.Where(entry => playerCount > 0 && entry.playerCount == playerCount).ToArray();
        var forAnyCount = ofMode.Where(entry => playerCount <= 0 || entry.playerCount == 0).ToArray();
        var found = forCount.FirstOrDefault(entry => entry.difficulty == difficulty || entry.difficulty == GameDifficulty.Simple)
            ?? forCount.FirstOrDefault()
            ?? forAnyCount.FirstOrDefault(entry => entry.difficulty == difficulty)
            ?? forAnyCount.FirstOrDefault()
            ?? entries.FirstOrDefault();
        return found?.visuals;
    }
}
