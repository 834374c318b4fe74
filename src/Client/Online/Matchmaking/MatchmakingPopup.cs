namespace Brelta.Client;

/// <summary>The lobby, in which a player waits for the others of an online match.</summary>
public partial class MatchmakingPopup : Popup
{
    public override BackKey BackKey => BackKey.AsksFirst;

    // AWAITS lobby: the markers on the seats to which friends can now be invited.
    public void RefreshFriendLevelUnlockIndicators() { }

    // AWAITS lobby: set while the search runs.
    public bool finidngGameIsStarted;

    // AWAITS lobby: the screen itself, and with it all that the search tells it from here down.
    /// <summary>What the door takes over from it.</summary>
    public MatchFoundLobby? TransitionMarkers => null;

    public void SinglePlayerAddedToMatchmaking(GamePlayerInfo seat) { }

    public void PlayerDiscconnected(string userId) { }

    public void StartJoinedMatchMakingActions() { }

    public void StartFindingGameVisual() { }

    public void OnMatchFoundInNetwork() { }

    public void GameIsFound() { }

    public void StartGameSetup() { }

    public void RestartMatchmakingAfterAbort(GameMode mode) => ServiceLocator.Get<NetworkGameManager>().FindMatch(mode);
}
