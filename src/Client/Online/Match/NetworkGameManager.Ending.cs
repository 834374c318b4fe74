namespace Brelta.Client;

// The end of a match as far as the server takes part in it. Without one there is no match to leave and nobody to ask.
public sealed partial class NetworkGameManager
{
    /// <summary>Under which the server knows the running match that only looks like an online one.</summary>
    public string? activeFakeOnlineGameId;

    /// <summary>Whoever drives the match for the others; nobody in a match of this device.</summary>
    public string? adminId;

    /// <summary>The match is over: nothing of it has to be kept any more.</summary>
    public void GameOver() => ForgetSavedMatch();

    /// <summary>Asks what a player gets who is out while others play on.</summary>
    public void TrySendMidMatchBrokeRequest(int placement, int addingTessik) { }

    /// <summary>Whoever stays at the standings has left the match all the same.</summary>
    public Task PrepareGameOverPanelStayInSceneAsync() => Task.CompletedTask;
}
