namespace Brelta.Client;

// The game is paused or closed. Whoever others would wait for gives up the socket, and finds the error with its retry on return.
// A minimised window never loses it, for it pauses only a game that nobody waits for.
public sealed partial class NetworkGameManager
{
    /// <summary>This stay in the background has been dealt with; several screens report the same one.</summary>
    public bool backgroundLeaveHandled;

    public bool ShouldCloseSocketOnBackground => InGame
        ? !IsOfflineGameMode(gameState.gameMode)
        : IsEnteringMatch || (HasMatch && !IsOfflineGameMode(gameState.gameMode) && !gameState.gameMode.IsFakeOnline);

    bool ShouldEndSearchOnBackground => Lobby is not null || IsInMatchmakingSession || IsEnteringMatch;

    /// <summary>A search, a party or a match that isn't only this device's is under way. It lasts until the standings have been left.</summary>
    public bool IsAwaited => ShouldCloseSocketOnBackground || ShouldEndSearchOnBackground;

    public void OnApplicationForeground()
    {
        ForgetBackgroundLeave();
        connectionService?.FlushPendingBackgroundDisconnectUi();
    }

    void ForgetBackgroundLeave() => backgroundLeaveHandled = false;

    /// <param name="forceDisconnectSocket">The program ends. That is no leaving: the seat is kept.</param>
    public void DisconnectOnBackground(bool forceDisconnectSocket = false)
    {
        var doorsMove = onlineGameStartInFlight || MatchFoundTransitionRunner.IsRunning;
        var isBusy = IsAwaited;
        if (backgroundLeaveHandled || (!forceDisconnectSocket && (doorsMove || !isBusy)))
            return;

        backgroundLeaveHandled = true;
        if (InGame)
        {
            MarkLocalDisconnectedForInGameReconnect();
        }
        else if (isBusy)
        {
            LogMatchmaking($"DisconnectOnBackground abort closeForMM={ShouldEndSearchOnBackground} closeForMatchOrGame={ShouldCloseSocketOnBackground} force={forceDisconnectSocket}");
            AbortMatchmakingSessionForDisconnect("app background");
        }

        connectionService?.WaitForPlayer();
        if (connection is not null)
            Host.Run(connection.CloseSocketBestEffort);
        if (InGame)
            connectionService?.NotifyInGameSocketClosedFromBackground();
        else if (isBusy)
            connectionService?.RequestHomeDisconnectErrorUi();
    }

    /// <summary>
    /// Gives up the socket when the game was paused behind the doors or during a return, and the match has gone on from
    /// there. No die or pawn moves meanwhile, so it would fall behind with every turn.
    /// </summary>
    void DisconnectIfSeatedInBackground()
    {
        if (!Host.Current.IsPaused || isDisconnected || Manager is not { gameStarted: true, isGameOver: false })
            return;
        ForgetBackgroundLeave();
        DisconnectOnBackground();
    }
}
