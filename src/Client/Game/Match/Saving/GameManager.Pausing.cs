namespace Brelta.Client;

// The game was paused or closed in the middle of a match. It may never come back, so the match is kept.
public partial class GameManager
{
    /// <summary>Saves the match, since a paused program can be killed without a word.</summary>
    void KeepMatch() => Try(networkGameManager.TrySaveLocalStateOnPauseOrQuit);

    protected override void OnPaused()
    {
        KeepMatch();
        if (IsOnlineOrFakeOnline)
            networkGameManager.DisconnectOnBackground();
    }

    protected override void OnResumed()
    {
        if (IsOnlineOrFakeOnline)
            networkGameManager.OnApplicationForeground();
    }

    protected override void OnQuitting()
    {
        KeepMatch();
        if (IsOnlineOrFakeOnline)
            networkGameManager.DisconnectOnBackground(forceDisconnectSocket: true);
    }
}
