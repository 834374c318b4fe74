namespace Brelta.Client;

/// <summary>The badge by which players know a mode: in the lobby, and on the door that leads into the match.</summary>
public static class GameModeVisualLibrary
{
    /// <param name="Holder">The colour of the badge.</param>
    /// <param name="Icon">The picture on it.</param>
    /// <param name="Name">The key of the name that stands beside it.</param>
    public sealed record VisualSet(Tone Holder, string Icon, string Name);

    public static VisualSet GetVisuals(GameMode mode) => mode switch
    {
        GameMode.Online2Vs2 or GameMode.FakeOnline2Vs2Player => new(Tone.Red, "handshake", "menu.two_vs_two"),
        GameMode.OfflineBot => new(Tone.Blue, "robot", "offline.against_bots"),
        GameMode.OfflinePlayer => new(Tone.Green, "hugging-face", "offline.on_this_phone"),
        GameMode.OfflineTutorial => new(Tone.Green, "graduation-cap", "home.game_tutorial"),
        _ => new(Tone.Gold, "trophy", "menu.four_player_game"),
    };
}
