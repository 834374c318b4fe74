namespace Brelta.Client;

// Keeps the lobby in step with the search.
public sealed partial class NetworkGameManager
{
    static MatchmakingPopup? Lobby => ClientCoordinator.Instance?.IsOpenPopup<MatchmakingPopup>().Popup;

    static void CloseLobby() => ClientCoordinator.Instance?.ClosePopup<MatchmakingPopup>();

    /// <param name="isMember">The player is the guest of a party, and only watches its search.</param>
    public void AddToMatchMaking(GamePlayerInfo seat, bool isMember = false)
    {
        // AWAITS lobby: open it when it isn't, as that of a guest, for the present mode.
        if (IsSceneRejoinFlow || Lobby is not { } lobby)
            return;
        lobby.SinglePlayerAddedToMatchmaking(seat);
        if (!isMember)
            return;
        lobby.StartJoinedMatchMakingActions();
        lobby.StartFindingGameVisual();
    }

    public void RemoveFromMatchMaking(string userId) => Lobby?.PlayerDiscconnected(userId);

    public void OnMatchFoundInNetwork() => Lobby?.OnMatchFoundInNetwork();

    public void ChangeMatchmakingStateToFoundMatch()
    {
        if (!IsSceneRejoinFlow)
            Lobby?.GameIsFound();
    }

    public void ChangeMatchMakingStateToStart()
    {
        if (!IsSceneRejoinFlow)
            Lobby?.StartGameSetup();
    }
}
