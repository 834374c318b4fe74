namespace Brelta.Client;

public sealed partial class ClientCoordinator
{
    /// <summary>Closing everything must not open the door between lobby and match.</summary>
    public static bool ShouldPreservePopupDuringMatchFoundTransition(Popup popup) =>
        popup is MatchFound_SlapDoorPopup door && (door.IsPersistedForSceneChange || MatchFoundTransitionRunner.IsRunning);

    /// <summary>The door, ready to outlive this scene and no longer looked after here.</summary>
    public async Task<MatchFound_SlapDoorPopup?> OpenMatchFoundTransitionPopupAsync()
    {
        var door = First<MatchFound_SlapDoorPopup>()
            ?? Host.Root.FindAll<MatchFound_SlapDoorPopup>().FirstOrDefault(door => door.IsPersistedForSceneChange)
            ?? await OpenPopup<MatchFound_SlapDoorPopup>();
        if (door is null)
            return null;
        door.PersistAcrossSceneLoad();
        DetachPopupInstance(door);
        HomePanel.NotifyOnlineMatchmakingFlowEnded();
        return door;
    }
}
