namespace Brelta.Client;

// The steps of a return that talk to the server.
public sealed partial class NetworkGameManager
{
    /// <summary>This stay in the background has been dealt with.</summary>
    public bool backgroundLeaveHandled;

    public bool ShouldCloseSocketOnBackground => InGame
        ? !IsOfflineGameMode(gameState.gameMode)
        : IsEnteringMatch || HasMatch && !IsOfflineGameMode(gameState.gameMode) && !gameState.gameMode.IsFakeOnline;

    public void OnApplicationForeground()
    {
        backgroundLeaveHandled = false;
        connectionService?.FlushPendingBackgroundDisconnectUi();
    }

    // AWAITS recovery: closing the socket, by the phase that the player is in.
    public void DisconnectOnBackground(bool forceDisconnectSocket = false) { }

    // AWAITS recovery: the look at the server's record of the last match, and the way back into it.
    public Task<bool> CheckUnCompletedMatchAsync() => Task.FromResult(false);

    // AWAITS recovery: joining the match again through the new socket.
    public void OnReConnected() => connectionService?.ClearInGameReconnectLoadingState();

    // AWAITS recovery: marking the player as cut off.
    void SocketClosed(string reason) { }

    // AWAITS recovery: asking for the snapshot, with its retries and its time limit.
    void TrySendReconnectSnapshotReady() { }

    // AWAITS recovery: gathering the parts; then ApplyMatchStateCore, and ApplyPendingStartTurnIfAny or StartTurnAction.
    void ReceiveReconnectSnapshotPart(MatchStateSyncDto part) { }

    // AWAITS recovery: the gathered parts, the ready signal and the time limit are forgotten.
    void ForgetSnapshotHandshake() { }

    // AWAITS recovery: home from a match that the server no longer has.
    Task ForceEndMatch() => Task.CompletedTask;

    // AWAITS recovery: the error with its retry, for a match that still runs.
    Task ShowRetryableRejoinFailureAsync() => Task.CompletedTask;
}
