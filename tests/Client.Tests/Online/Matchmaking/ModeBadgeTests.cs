/*
 * Checks how GameModeVisualLibrary.GetVisuals picks a badge when no entry matches the request
 * exactly. The static library holds a few entries whose icon text spells out their own mode,
 * difficulty and player count, so the icon that comes back tells which entry was chosen.
 */
namespace Brelta.Client.Tests.Online;

public sealed class ModeBadgeTests
{
    /// <summary>
    /// The order matters: a request for Online2Vs2 Simple with 0 players fits both Simple entries,
    /// and the one with 4 is expected, which stands first.
    /// </summary>
    static readonly GameModeVisualLibrary library = new(
        Badge(GameMode.Online4Player, GameDifficulty.Simple, 0),
        Badge(GameMode.Online2Vs2, GameDifficulty.Difficult, 4),
        Badge(GameMode.Online2Vs2, GameDifficulty.Simple, 4),
        Badge(GameMode.Online2Vs2, GameDifficulty.Simple, 0),
        Badge(GameMode.OfflineBot, GameDifficulty.Difficult, 2));

    static GameModeVisualLibrary.Entry Badge(GameMode mode, GameDifficulty difficulty, int players) =>
        new(mode, difficulty, new(Tone.White, $"{mode} {difficulty} {players}", ""), players);

    /// <summary>
    /// Three players in Online2Vs2 Difficult fit no entry with 4, so the entry with 0 players is
    /// taken although its difficulty differs. OfflineBot with 3 has no entry with 0 to fall back on
    /// and ends at the Online4Player badge, as does a mode without entries.
    /// </summary>
    [Theory]
    [InlineData(GameMode.Online2Vs2, GameDifficulty.Difficult, 0, "Online2Vs2 Difficult 4")]
    [InlineData(GameMode.Online2Vs2, GameDifficulty.Simple, 0, "Online2Vs2 Simple 4")]
    [InlineData(GameMode.Online2Vs2, GameDifficulty.Simple, 4, "Online2Vs2 Simple 4")]
    [InlineData(GameMode.Online2Vs2, GameDifficulty.Difficult, 3, "Online2Vs2 Simple 0")]
    [InlineData(GameMode.OfflineBot, GameDifficulty.Simple, 2, "OfflineBot Difficult 2")]
    [InlineData(GameMode.OfflineBot, GameDifficulty.Difficult, 3, "Online4Player Simple 0")]
    [InlineData(GameMode.OfflineTutorial, GameDifficulty.Simple, 0, "Online4Player Simple 0")]
    public void TheClosestBadgeIsTaken(GameMode mode, GameDifficulty difficulty, int players, string badge)
    {
        Assert.Equal(badge, library.GetVisuals(mode, difficulty, players)!.Icon);
        // A library without entries has no last resort and gives null instead of throwing.
        Assert.Null(new GameModeVisualLibrary().GetVisuals(mode, difficulty, players));
    }
}
