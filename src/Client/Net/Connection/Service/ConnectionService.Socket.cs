using Nakama;

namespace Brelta.Client;

// Hearing that the line is lost, and choosing which error that means.
public sealed partial class ConnectionService
{
    static readonly string[] partyRefusals = ["Invalid party ID", "party not found", "party member not found"];

    ISocket? boundSocket;

    /// <summary>The session is up as far as the screens are concerned.</summary>
    public bool IsConnected { get; private set; }

    static bool IsMatchmakingLobbyOpen => Coordinator?.IsOpenPopup<MatchmakingPopup>().IsOpen ?? false;

    /// <summary>Once the table is laid, the match runs, though the doors may still open on it.</summary>
    bool IsMatchmakingUiActive => !IsInGameDisconnectWatchContext
        && (IsMatchmakingLobbyOpen || gameService.InMatchmaking || gameService.IsInMatchmakingSession || MatchFoundTransitionRunner.IsRunning);

    /// <summary>The match wants no word about the line for now. Once it is over, that no longer counts.</summary>
    bool AreDisconnectMessagesSuppressed => gameService.ShouldSuppressDisconnectErrorUi && !gameService.GameEnded;

    /// <summary>Listens to the present socket, once. A dropped socket calls none of these again.</summary>
    public void BindSocketHandlers()
    {
        if (Connection.Socket is not { } socket || socket == boundSocket)
            return;
        boundSocket = socket;
        socket.ReceivedChannelMessage += RecievedChannelMessage;
        socket.ReceivedNotification += OnReceivedNotification;
        socket.ReceivedStatusPresence += OnReceivedStatusPresence;
        socket.Closed += _ => OnSocketDisconnected();
        socket.ReceivedError += OnErrorReceived;
    }

    public void OnSocketDisconnected() => Queue(HandleSocketDisconnected);

    public void OnErrorReceived(Exception error) => Queue(() => HandleSocketError(error));

    /// <summary>A word to a party that is gone, or that has not let the player in, says nothing about the line.</summary>
    public static bool IsNonFatalNakamaSocketError(string? message) =>
        message is not null && partyRefusals.Any(words => message.Contains(words, StringComparison.OrdinalIgnoreCase));

    public void DisconnectSocketAndNotify()
    {
        Connection.DropSocket();
        OnSocketDisconnected();
    }

    void SessionIsUp() => IsConnected = true;

    void SessionIsDown() => IsConnected = false;

    void DropConnection()
    {
        SessionIsDown();
        Connection.DropSocket();
    }

    void HandleSocketDisconnected()
    {
        if (ClearDisconnectUiIfOffline())
            return;
        SessionIsDown();
        if (AreDisconnectMessagesSuppressed)
        {
            ClearAllInGameReconnectLoadings();
            return;
        }

        allData.GotOutfChannels();
        if (IsLocalMatchAboutToBegin)
            return;
        var wasMatchmaking = AbortMatchmaking("disconnect");
        var belongsHome = IsOnHome || wasMatchmaking || gameService.MatchmakingAbortedByBackground || HasPendingHomeDisconnectError;
        if (!IsSocketConnected && (IsOnHome || attempt.IsGivenUp))
            DropConnection();
        if (belongsHome)
        {
            OweHomeDisconnectError();
            ShowPendingHomeDisconnectError();
        }
        else if (!IsSocketConnected || attempt.IsGivenUp || gameService.GameEnded || IsInGameDisconnectWatchContext)
        {
            ShowInGameDisconnectErrorImmediate();
        }
    }

    void HandleSocketError(Exception error)
    {
        if (ClearDisconnectUiIfOffline() || (IsSocketConnected && IsNonFatalNakamaSocketError(error.Message)))
            return;
        DropConnection();
        if (IsLocalMatchAboutToBegin)
            return;
        if (!IsInGameDisconnectWatchContext)
            RequestHomeDisconnectErrorUi();
        else if (!AreDisconnectMessagesSuppressed)
            ShowInGameDisconnectErrorImmediate();
    }

    /// <summary>Calls off the search for a match. False when there was none.</summary>
    bool AbortMatchmaking(string trouble)
    {
        if (!IsMatchmakingUiActive)
            return false;
        if (!gameService.MatchmakingAbortedByBackground)
        {
            MatchmakingDebugLog.Warn($"Socket {trouble} during matchmaking — aborting session");
            gameService.AbortMatchmakingSessionForDisconnect($"socket {trouble}");
        }

        return true;
    }

    [Spare]
    public bool IsAppPaused { get; private set; }

    public void NotifyAppPaused() => IsAppPaused = true;

    public void NotifyAppResumed() => IsAppPaused = false;

    /// <summary>Shows the error for a line that was lost while the window was away.</summary>
    public void FlushPendingBackgroundDisconnectUi()
    {
        if (ClearDisconnectUiIfOffline())
            return;
        if (pendingInGameDisconnectError && gameService.InGame)
        {
            DropConnection();
            TryShowPendingInGameDisconnectError();
        }
        else if (HasPendingHomeDisconnectError || gameService.MatchmakingAbortedByBackground)
        {
            RequestHomeDisconnectErrorUi();
        }
    }
}
