namespace Brelta.Client;

// A lost line during a match: the spinner, and over it, if the line isn't soon back, an error whose only button tries again at once.
public sealed partial class ConnectionService
{
    /// <summary>The error has still to be shown, or the spinner of a retry is up.</summary>
    bool pendingInGameDisconnectError;

    /// <summary>A match is on the screen, running or just over.</summary>
    public static bool IsInGameDisconnectWatchContext =>
        ClientCoordinator.IsInGameScene && ServiceLocator.Get<NetworkGameManager>() is { InGame: true } or { GameEnded: true };

    /// <summary>Its standings are open, or about to open. They stay until the player leaves them.</summary>
    bool IsOnlineMatchOver => Mode.IsOnline && gameService.GameEnded;

    public static bool IsOfflineTutorialInGameContext => IsInGameDisconnectWatchContext && Mode == GameMode.OfflineTutorial;

    public bool IsInGameLocalOfflineGameplay => IsInGameDisconnectWatchContext && gameService.IsLocalOfflineGameplay;

    static GameMode Mode => Host.Current.Own<GameState>().gameMode;

    /// <summary>Against bots or around one device nobody needs the server, not even for the standings.</summary>
    bool IsPlayingWithoutServer =>
        (gameService.InGame || ClientCoordinator.IsInGameScene) && Mode is GameMode.OfflineBot or GameMode.OfflinePlayer;

    public bool TryFinishInGameLocalOfflineRetry()
    {
        if (!IsInGameLocalOfflineGameplay)
            return false;
        ClearInGameReconnectLoadingState();
        return true;
    }

    void OweInGameDisconnectError() => pendingInGameDisconnectError = true;

    public void ClearPendingInGameDisconnectError() => pendingInGameDisconnectError = false;

    void ClearPendingDisconnectErrors()
    {
        ClearPendingInGameDisconnectError();
        ClearPendingHomeDisconnectError();
    }

    /// <summary>Called when the match has not been heard for too long, or could not be joined again.</summary>
    public void NotifyInGameMatchOpcodeSilence()
    {
        StartStuckDisconnectLoadingWatchdog();
        RequestInGameDisconnectError();
    }

    public void NotifyInGameSocketClosedFromBackground()
    {
        DropConnection();
        NotifyInGameMatchOpcodeSilence();
    }

    public void NotifyInGameInteractionWhileDisconnected()
    {
        // The attempt that is under way will tell the player how it went.
        if (!IsMatchBeingRejoined && !IsConnectInProgress && !attempt.IsLoading && !IsAnyConnectionErrorPopupVisible)
            RequestInGameDisconnectError();
    }

    /// <summary>Called when the scene of a match is there. A line that was lost on the way into the lessons is mended from then on.</summary>
    public void NotifyGameSceneLoadedForDisconnectUi()
    {
        ClearPendingInGameDisconnectError();
        if (IsMendedUnseen)
            Try();
    }

    bool IsMatchBeingRejoined => gameService.isReconnecting || gameService.IsAwaitingReconnectSnapshot;

    void RequestInGameDisconnectError()
    {
        OweInGameDisconnectError();
        TryShowPendingInGameDisconnectError();
    }

    /// <summary>Shows the error if it has still to be shown, but never inside the caller.</summary>
    public void TryShowPendingInGameDisconnectError()
    {
        if (pendingInGameDisconnectError && !ClearDisconnectUiIfOffline())
            Queue(ShowPendingInGameDisconnectErrorNow);
    }

    public void ShowPendingInGameDisconnectErrorNow()
    {
        if (pendingInGameDisconnectError && !ClearDisconnectUiIfOffline()
            && IsInGameDisconnectWatchContext && gameService.InGame && !AreDisconnectMessagesSuppressed)
            ShowInGameDisconnectErrorImmediate();
    }

    public void ShowInGameDisconnectErrorImmediate()
    {
        if (IsForcedUpdateShowing || (!IsInGameDisconnectWatchContext && ClearDisconnectUiIfOffline()))
            return;
        if (IsPlayingWithoutServer)
        {
            ClearDisconnectUiWhenIntentionallyOffline();
            return;
        }

        if (Connection.IsPlayerGone)
        {
            if (IsInGameDisconnectWatchContext && !IsOnlineMatchOver)
                Host.Run(gameService.LeaveForOtherPlayer);
            return;
        }

        DropConnection();
        gameService.PrepareForInGameConnectionRetry();
        ClearPendingDisconnectErrors();
        OpenInGameRetryLoading();
        if (!MendQuietly() && !IsMendedUnseen && !IsAnyConnectionErrorPopupVisible)
            Coordinator?.OpenErrorPopup()?.ShowError(ErrorMessage, Retry);
        TryAgainSoon();
    }

    /// <summary>Hands a restored socket to the running match.</summary>
    public void inGameReconnect()
    {
        ClearPendingInGameDisconnectError();
        // It may have come while the line was being mended.
        ErrorPopup.Instance?.Dismiss();
        try
        {
            gameService.PrepareForInGameConnectionRetry();
            OpenInGameRetryLoading();
            gameService.OnReConnected();
        }
        catch (Exception error)
        {
            Log.Error(nameof(ConnectionService), $"Failed to enqueue connection callback: {error.Message}");
            SessionIsDown();
        }
    }
}
