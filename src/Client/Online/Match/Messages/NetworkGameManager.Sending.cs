using System.Text.Json.Nodes;

namespace Brelta.Client;

// Every message to the match leaves through here.
public sealed partial class NetworkGameManager
{
    /// <summary>Sends a message to the match. It never fails: what can't be sent is logged, and the player is told of a lost line.</summary>
    public async Task SendMatchState(long opCode, string state)
    {
        if (ShouldBlockMatchStateDuringServerAutoMode(opCode))
            return;
        if (OpenSocket is not { } socket)
        {
            Log.Error(Tag, $"Socket is {(connection?.Socket is null ? "null" : "not connected")} when trying to send match state!");
            NotifyLocalSendWhileDisconnected(opCode);
            return;
        }

        try
        {
            await socket.SendMatchStateAsync(HasMatch ? currentMatchId : throw new InvalidOperationException("No match is joined."), opCode, state);
        }
        catch (Exception error)
        {
            Log.Warning(MatchOpcodeDebugLog.Tag, $"SEND failed {OpCodes.GetOpcodeName(opCode)} ({opCode}): {error.Message}");
        }
    }

    void Send(long opCode, string state) => Host.Run(() => SendMatchState(opCode, state));

    void Send(long opCode, JsonObject request) => Send(opCode, Wire.Write(request));

    /// <summary>
    /// While the server plays the seat, the turn is not the player's to play. What they say and what they pay always goes out, also
    /// with the press that takes the seat back, and so do the ways into the match and out of it.
    /// </summary>
    public static bool ShouldBlockMatchStateDuringServerAutoMode(long opCode)
    {
        if (LocalSeat is not { isThisPlayer: true, BlocksGameplayNetworkSends: true } seat || Player.IsSocialGameplayOpcode(opCode)
            || opCode is OpCodes.SpendOperationRequest or OpCodes.AutoModeExitRequest or OpCodes.ReconnectAnswer or OpCodes.MatchLogGet
                or OpCodes.BackToGameConnected or OpCodes.PlayerLeft)
            return false;
        return seat.isAutoModeExitPending || !(Player.IsSideActionGameplayOpcode(opCode) || opCode is OpCodes.HeartBeat or OpCodes.MatchBrokeRequest);
    }

    public void NotifyLocalSendWhileDisconnected(long opCode)
    {
        if (opCode != OpCodes.PlayerLeft && InGame && !IsLocalOfflineGameplay)
            connectionService?.NotifyInGameInteractionWhileDisconnected();
    }

    bool CanAskMatch => InGame && HasMatch && OpenSocket is not null;

    /// <summary>Asks what a player gets who is out while others play on.</summary>
    public void TrySendMidMatchBrokeRequest(int placement, int addingTessik)
    {
        if (!CanAskMatch || gameState.gameMode == GameMode.Online2Vs2 || placement is < 1 or > UsualSeatCount)
            return;
        var request = new JsonObject { ["rank"] = placement, ["requestId"] = MatchDataJson.NewRequestId() };
        if (addingTessik != 0)
            request["addingTessik"] = addingTessik;
        Send(OpCodes.MatchBrokeRequest, request);
    }

    /// <summary>Friends see that the player is in a match.</summary>
    public Task SetPresence(GameMode mode) => BestEffort("SetPresenceIngame", () => IsOfflineGameMode(mode) ? null : handler?.SetPresenceIngameAsync());

    /// <summary>Friends see that the player is out of it again.</summary>
    public Task EndPresence() => BestEffort("SetPresenceOnline", async () =>
    {
        if (handler is null || IsOfflineGameMode(gameState.gameMode) || await handler.SetPresenceOnlineAsync())
            return;
        // Else they would see it for as long as this line stands.
        if (!InGame)
            await handler.SetPresenceOnlineAsync();
    });
}
