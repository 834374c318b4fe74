namespace Brelta.Client;

// The server plays for whoever is away. It decides when that begins; the player only asks for the seat back.
public sealed partial class NetworkGameManager
{
    public void TrySendAutoModeExitRequest(Player seat)
    {
        if (seat is not { isThisPlayer: true, isServerAutoModeActive: true, isAutoModeExitPending: false } || !CanAskMatch)
            return;
        seat.MarkAutoModeExitPending();
        Send(OpCodes.AutoModeExitRequest, MatchDataJson.AutoModeExitRequest(seat.GetThisPlayerUserId, MatchDataJson.NewRequestId()));
    }

    static void HandleAutoModeEnterResult(string rawJson)
    {
        if (ReadAutoModeResult(rawJson, "AutoModeEnterResult") is { } result && (result.success || result.alreadyInAutoMode || result.serverInitiated))
            Manager?.FindPlayerByUserId(result.userId)?.ApplyServerAutoModeFromSync(true);
    }

    static void HandleAutoModeExitResult(string rawJson)
    {
        if (ReadAutoModeResult(rawJson, "AutoModeExitResult") is not { } result || Manager?.FindPlayerByUserId(result.userId) is not { isThisPlayer: true } seat)
            return;
        // The answer to a second request would set back a turn that the person is playing by now.
        if (!result.wasInAutoMode && seat.WasGivenBack)
            return;
        if (result.success || !result.wasInAutoMode)
            seat.OnServerAutoModeExitSuccess(result);
        else
            seat.OnServerAutoModeExitFailed(MatchServerErrorText.ForUi(ServerRefusal.From(FlatMessage.Parse(rawJson)), LocalizationManager.Get("game.couldn_t_exit_auto_mode")));
    }

    static AutoModeOperationResult? ReadAutoModeResult(string rawJson, string name)
    {
        var result = AutoModeOperationResult.TryParse(rawJson);
        if (result is null)
            Log.Warning(MatchOpcodeDebugLog.Tag, $"{name} parse failed — raw={rawJson}");
        return result;
    }

    /// <param name="isBackFromReconnect">The own seat starts afresh, unless the server still plays it.</param>
    static void ApplyParsedPlayerAutoModeFlags(IEnumerable<ParsedPlayerData> entries, bool isBackFromReconnect)
    {
        foreach (var entry in entries)
        {
            if (isBackFromReconnect && !entry.isAutoMode && LocalSeat is { } own && own.config.playerIndex == entry.playerIndex)
            {
                own.ResetServerAutoModeSessionState();
                own.RefreshPlayableControlsAfterAutoPlayExit();
            }
            else
            {
                Manager?.ApplyPlayerServerAutoMode(entry.playerIndex, entry.isAutoMode);
            }
        }
    }
}
