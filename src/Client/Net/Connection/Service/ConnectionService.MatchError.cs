namespace Brelta.Client;

// A lost line during a match: the spinner, under which the game tries once to bring it back, and over it an error whose only way on
// is to try again.
public sealed partial class ConnectionService
{
    /// <summary>A line that is lost sooner is none that one more try would mend.</summary>
    const double SteadySeconds = 20;

    /// <summary>For login and socket, since the turn's clock runs.</summary>
    const double SecondsToMend = 5;

    /// <summary>When a connect or a return into the match was last under way. Without end once the game has given up the line itself.</summary>
    double mendingAt;

    /// <summary>The error has still to be shown, or the spinner of a retry is up.</summary>
    bool pendingInGameDisconnectError;

    /// <summary>A match is on the screen, running or just over.</summary>
    public static bool IsInGameDisconnectWatchContext =>
        ClientCoordinator.IsInGameScene && ServiceLocator.Get<NetworkGameManager>() is { InGame: true } or { GameEnded: true };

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
        mendingAt = double.PositiveInfinity;
        DropConnection();
        NotifyInGameMatchOpcodeSilence();
    }

    public void NotifyInGameInteractionWhileDisconnected()
    {
        // The attempt that is under way will tell the player how it went.
        if (!IsMatchBeingRejoined && !IsConnectInProgress && !attempt.IsLoading && !IsAnyConnectionErrorPopupVisible)
            RequestInGameDisconnectError();
    }

    /// <summary>Called when the scene of a match is there. Only the tutorial then shows an error from the way into it.</summary>
    public void NotifyGameSceneLoadedForDisconnectUi()
    {
        if (Mode == GameMode.OfflineTutorial)
            TryShowPendingInGameDisconnectError();
        else
            ClearPendingInGameDisconnectError();
    }

    void NoteMending() => mendingAt = host.Clock.Real;

    /// <summary>From the standings a retry leads home.</summary>
    bool MayMendByItself => IsInGameDisconnectWatchContext && !gameService.GameEnded && Mode != GameMode.OfflineTutorial
        && host.Clock.Real - mendingAt >= SteadySeconds;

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
        if (tutorialDisconnectRetryInProgress || IsForcedUpdateShowing || (!IsInGameDisconnectWatchContext && ClearDisconnectUiIfOffline()))
            return;
        if (IsPlayingWithoutServer)
        {
            ClearDisconnectUiWhenIntentionallyOffline();
            return;
        }

        if (Connection.IsPlayerGone)
        {
            if (IsInGameDisconnectWatchContext)
                Host.Run(gameService.LeaveForOtherPlayer);
            return;
        }

        DropConnection();
        gameService.PrepareForInGameConnectionRetry();
        ClearPendingDisconnectErrors();
        OpenInGameRetryLoading();
        if (MayMendByItself)
            Host.Run(() => Connect(SecondsToMend));
        else if (!IsAnyConnectionErrorPopupVisible)
            Coordinator?.OpenErrorPopup()?.ShowError(ErrorMessage, Retry);
    }

    /// <summary>Hands a restored socket to the running match.</summary>
    public void inGameReconnect()
    {
        ClearPendingInGameDisconnectError();
        // It may have come while the line was being mended.
        ErrorPopup.Instance?.Dismiss();
        if (gameService.IsLocalOfflineGameplay)
        {
            ClearInGameReconnectLoadingState();
            return;
        }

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
