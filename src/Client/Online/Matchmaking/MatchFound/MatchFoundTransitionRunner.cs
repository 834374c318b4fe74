namespace Brelta.Client;

/// <summary>
/// Plays the way into a match: the door falls shut over the screen, the match scene loads behind it, and it opens on the
/// board. Whatever happens on the way, the door is gone in the end and a loaded match begins.
/// </summary>
public sealed class MatchFoundTransitionRunner
{
    const double PauseBeforeDoorSeconds = 0.2;
    const double PostSceneRevealHoldBeforeSeparationSeconds = 1.3;

    bool isRunning;
    bool abortRequested;

    static MatchFoundTransitionRunner Current => Host.Current.Own<MatchFoundTransitionRunner>();

    /// <summary>While it plays, nothing may block the game.</summary>
    public static bool IsRunning => Current.isRunning;

    /// <summary>The match isn't wanted any more: the transition ends after the step that is being played.</summary>
    public static void RequestAbort() => Current.abortRequested = true;

    public static void ClearAbort() => Current.abortRequested = false;

    /// <summary>A match on this device needs nobody else, so nothing that happens outside can call it off.</summary>
    public static bool ShouldAbort => Current.abortRequested && !ServiceLocator.Get<NetworkGameManager>().IsLocalOfflineMatchEntryInProgress;

    /// <param name="door">Without one, the scene just changes.</param>
    /// <param name="lobby">What the player saw while the match was searched.</param>
    public static async Task RunAsync(MatchFound_SlapDoorPopup? door, GameMode mode, IReadOnlyList<GamePlayerInfo> seats, Func<Task> loadScene, MatchFoundLobby? lobby = null)
    {
        Current.isRunning = true;
        try
        {
            foreach (var step in door is null ? [loadScene] : Steps(door, mode, seats, loadScene, lobby))
            {
                if (ShouldAbort)
                    break;
                await step();
            }
        }
        finally
        {
            Current.isRunning = false;
            door?.Destroy();
            GameManager.Instance?.OnMatchFoundSlapDoorFinished();
        }
    }

    static Func<Task>[] Steps(MatchFound_SlapDoorPopup door, GameMode mode, IReadOnlyList<GamePlayerInfo> seats, Func<Task> loadScene, MatchFoundLobby? lobby)
    {
        var view = door.TransitionView;
        var preparation = Task.CompletedTask;
        return
        [
            () => MatchFound_SlapDoorPopup.AnimateMagnifyingGlassOutAsync(lobby?.MagnifyingGlass, lobby?.PartyMatchFull),
            () => view.Hold(PauseBeforeDoorSeconds),
            () => view.ConfigureAsync(mode, seats),
            () => view.AnimateMatchmakingBadgeHandoffAsync(lobby?.GameModeBadge),
            view.PlayAssembleAsync,
            loadScene,
            () =>
            {
                preparation = GameManager.PrepareVisualsUnderMatchFoundCoverAsync();
                return view.PlayProfilesEnterAsync();
            },
            view.PlayStampAsync,
            () => view.Hold(PostSceneRevealHoldBeforeSeparationSeconds),
            () => preparation,
            () =>
            {
                GameUIMatchServices.EnsureMenuVisible();
                return view.PlayDisassembleAsync();
            },
        ];
    }
}
