namespace Brelta.Client;

// What may leave the device while the socket is down, and what the player sees when something may not.
public sealed partial class ConnectionService
{
    public static bool ShouldAllowRpcWithoutRealtimeSocket(string rpcId) => rpcId == NakamaConnection.LastOnlineRpc;

    public static bool IsOptionalHomeCosmeticRpc(string rpcId) => rpcId is "get_discount_packages" or "get_adplay" or "get_daily_rewards";

    /// <summary>A popup that shows the server's data can't have it now.</summary>
    public bool ShouldBlockOnlinePopupLoad => !IsOffline && !IsSocketConnected;

    /// <summary>True when the call is refused. Many refusals in a row give one error.</summary>
    public bool BlockRpcAndShowDisconnectIfSocketDown(string rpcId)
    {
        if (ShouldAllowRpcWithoutRealtimeSocket(rpcId) || IsOffline || IsSocketConnected || IsLocalMatchAboutToBegin)
            return false;
        if (!IsConnectionErrorPopupVisible && LoadingPopup.Instance is not { IsShowingNetworkDisconnection: true })
            NotifyUserDisconnectedForRpc();
        return true;
    }

    public void NotifyUserDisconnectedForRpc()
    {
        if (ClearDisconnectUiIfOffline())
            return;
        // The attempt that is under way will tell the player how it went.
        if (IsLocalMatchAboutToBegin || IsConnectInProgress)
            return;
        if (gameService.InGame && !AreDisconnectMessagesSuppressed)
        {
            DropConnection();
            RequestInGameDisconnectError();
        }
        else
        {
            RequestHomeDisconnectErrorUi();
        }
    }

    /// <summary>
    /// Shows the error when a call got no answer. On the way home or into a match, and in it, that costs only what was asked
    /// for: a load knows which answers it needs, and a match tells by itself whether the line still lives.
    /// </summary>
    public void NotifyUserRpcTimedOut(string rpcId)
    {
        var isDispensable = rpcId == ServerHandler.InventoryRpc || ShouldAllowRpcWithoutRealtimeSocket(rpcId) || (IsConnectInProgress && IsOptionalHomeCosmeticRpc(rpcId));
        if (!isDispensable && !IsOffline && !attempt.IsLoading && !gameService.IsEnteringMatch && !IsInGameDisconnectWatchContext)
            Queue(RequestHomeDisconnectErrorUi);
    }

    /// <summary>False when the player can't look for a match, since the line has still to be mended.</summary>
    public Task<bool> EnsureSocketConnectedForMatchmakingAsync()
    {
        if (IsSocketConnected)
            return Task.FromResult(true);
        MatchmakingDebugLog.Warn("EnsureSocketConnectedForMatchmaking — socket down, showing disconnect");
        SessionIsDown();
        ShowHomeConnectionError(HomeConnectionErrorMessage);
        return Task.FromResult(false);
    }

    /// <summary>Whether a match of this device is about to begin, which nothing may disturb.</summary>
    bool IsLocalMatchAboutToBegin => gameService.IsLocalOfflineMatchEntryInProgress && !IsInGameDisconnectWatchContext;
}
