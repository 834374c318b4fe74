namespace Brelta.Client;

// Keeps the lobby in step with the search.
public sealed partial class NetworkGameManager
{
    static MatchmakingPopup? Lobby => MatchmakingPopup.Instance;

    static void CloseLobby() => ClientCoordinator.Instance?.ClosePopup<MatchmakingPopup>();

    /// <summary>Shows somebody in the lobby. Without one, it is opened as that of a guest.</summary>
    public void AddToMatchMaking(GamePlayerInfo seat) => Host.Run(async () =>
    {
        if (IsSceneRejoinFlow)
            return;
        var lobby = Lobby ?? await MatchmakingPopup.OpenAsMember(gameState.gameMode == GameMode.None ? GameMode.Online4Player : gameState.gameMode);
        lobby?.SinglePlayerAddedToMatchmaking(seat);
    });

    public void RemoveFromMatchMaking(string userId) => Lobby?.PlayerDiscconnected(userId);

    public void OnMatchFoundInNetwork() => Lobby?.OnMatchFoundInNetwork();

    [Spare]
    public void ChangeMatchMakingStateToStart()
    {
        if (!IsSceneRejoinFlow)
            Lobby?.StartCreatingGameVisual();
    }

    public void ChangeMatchmakingStateToFoundMatch()
    {
        if (!IsSceneRejoinFlow)
            Lobby?.GameIsFound();
    }
}
