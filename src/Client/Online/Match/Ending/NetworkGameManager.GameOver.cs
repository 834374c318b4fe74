namespace Brelta.Client;

// The server's last word on a match. It gets through at any moment, and waits when the table isn't laid yet.
public sealed partial class NetworkGameManager
{
    const int MaxPendingGameOverRetries = 60;

    string? pendingGameOverRawJson;
    Timer? pendingGameOverRetry;

    public bool GameEnded { get; private set; }

    /// <summary>The match is over: nothing of it has to be kept any more, and a lost line no longer matters.</summary>
    public void GameOver()
    {
        GameEnded = true;
        SuppressErrorsOfLeftMatch();
        CancelMatchOpcodeSilenceWatchdog();
        ForgetSavedMatch();
    }

    void HandleGameOverOpcode(string rawJson)
    {
        if (!InGame && !onlineGameStartInFlight && !isReconnecting && !isRejoined)
            return;
        GameOver();
        FinalizeReconnectSessionForGameOver();
        HideInGameReconnectLoading();
        pendingGameOverRawJson = rawJson == "" ? null : rawJson;
        TryDeliverGameOverToGameManager(MaxPendingGameOverRetries);
    }

    void TryDeliverGameOverToGameManager(int retriesLeft)
    {
        ApplyPendingGameOverIfAny();
        pendingGameOverRetry?.Cancel();
        if (pendingGameOverRawJson is not null && retriesLeft > 0)
            pendingGameOverRetry = AfterRealSeconds(RetrySeconds, () => TryDeliverGameOverToGameManager(retriesLeft - 1));
    }

    public void ApplyPendingGameOverIfAny()
    {
        if (pendingGameOverRawJson is not { } rawJson || !CanApplyStartTurnNow || Manager is not { } manager)
            return;
        pendingGameOverRawJson = null;
        manager.ReciveGameOver(manager.ParseGameOver(rawJson), rawJson);
    }

    void ClearGameEnded() => GameEnded = false;

    void ForgetGameOver()
    {
        GameEnded = false;
        pendingGameOverRawJson = null;
        ClearDisconnectErrorUiSuppression();
        pendingGameOverRetry?.Cancel();
    }
}
