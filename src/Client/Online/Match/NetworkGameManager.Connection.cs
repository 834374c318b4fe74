/*
 * Keeps the flags by which connection handling judges a match: whether it has ended, is being
 * searched for, was called off in the background or is reconnecting.
 */
namespace Brelta.Client;

// What the connection asks of a match when the line is lost or comes back.
// AWAITS match: all of it for a match on the server.
public sealed partial class NetworkGameManager
{
    public bool gameEnded;
    public bool inMatchMaking;
    public bool matchmakingAbortedByBackground;
    public bool isReconnecting;
    public bool awaitingReconnectSnapshot;

    public bool IsLocalOfflineGameplay => InGame && gameState.gameMode is GameMode.OfflineTutorial or GameMode.OfflineBot or GameMode.OfflinePlayer;

    public bool IsOfflineTutorialMatchEntryInProgress => IsLocalOfflineMatchEntryInProgress && gameState.gameMode == GameMode.OfflineTutorial;

    /// <summary>
    /// Follows gameEnded alone, so ClearData also lets disconnect errors show again.
    /// </summary>
    public bool ShouldSuppressDisconnectErrorUi => gameEnded;

    public bool IsInMatchmakingSession => inMatchMaking;

    public bool IsSceneRejoinFlow => false;

    public bool IsAwaitingSceneRejoinBootstrap => false;

    /// <summary>
    /// The chained assignment clears these three only; the background abort and both reconnect
    /// flags keep their values.
    /// </summary>
    public void ClearData() => InGame = gameEnded = inMatchMaking = false;

    public void ClearBackgroundAbortForHomeReconnect() => matchmakingAbortedByBackground = false;

    public void ClearDisconnectErrorUiSuppression() { }

    /// <summary>
    /// Assigns rather than only sets: on the way into an offline match it turns the flag false,
    /// even if it was true.
    /// </summary>
    public void AbortMatchmakingSessionForDisconnect(string reason) => matchmakingAbortedByBackground = !IsLocalOfflineMatchEntryInProgress;

    public Task<bool> CheckUnCompletedMatchAsync() => Task.FromResult(false);

    public void PrepareForInGameConnectionRetry() { }

    public void OnReConnected() => connectionService?.ClearInGameReconnectLoadingState();
}
