namespace Brelta.Client;

/// <summary>The lobby, in which a player waits for the others of an online match.</summary>
public partial class MatchmakingPopup : Popup
{
    public override BackKey BackKey => BackKey.AsksFirst;

    // AWAITS lobby: the markers on the seats to which friends can now be invited.
    public void RefreshFriendLevelUnlockIndicators() { }

    // AWAITS lobby: set while the search runs.
    public bool finidngGameIsStarted;
}
