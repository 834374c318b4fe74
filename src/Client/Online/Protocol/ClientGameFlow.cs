namespace Brelta.Client;

/// <summary>Who decides a match: this device, or (<see cref="AuthoritativeMatchFlow"/>) the server.</summary>
public static class ClientGameFlow
{
    public static bool UseOfflineLegacyFlow(GameState? state) => state?.gameMode is
        GameMode.OfflineTutorial or GameMode.OfflineBot or GameMode.OfflinePlayer
        or GameMode.FakeOnline4Player or GameMode.FakeOnline2Vs2Player;
}
