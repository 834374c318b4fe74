namespace Brelta.Client;

/// <summary>Which of the two ways a match is played: decided on this device, or by the server.</summary>
[Spare]
public static class ClientGameFlow
{
    public static bool IsOfflineLocalGameplay(GameState? gameState) =>
        gameState is { gameMode: var mode } && (NetworkGameManager.IsOfflineGameMode(mode) || mode.IsFakeOnline);

    public static bool UseOfflineLegacyFlow(GameState? gameState) => IsOfflineLocalGameplay(gameState);

    public static bool IsOnlineAuthoritativeGameplay(GameState? gameState) => AuthoritativeMatchFlow.IsOnlineAuthoritative(gameState);

    public static bool UseOnlineOrchestratedFlow(GameState? gameState) => AuthoritativeMatchFlow.IsOnlineAuthoritative(gameState);
}
