namespace Brelta.Client;

/// <summary>
/// Plays the way into a match: the door falls shut over the screen, the match scene loads behind it, and it opens on the
/// board. Whatever happens on the way, the door is gone in the end and a loaded match begins.
/// </summary>
public sealed class MatchFoundTransitionRunner
{
    const double PauseBeforeDoorSeconds = 0.2;
    const int PostSceneRevealHoldBeforeSeparationMs = 1300;

    /// <summary>One way into one match. Calling it off leaves the next one as it is.</summary>
    sealed class Way
    {
        public bool HasDoor;
        public bool IsCalledOff;
    }

    /// <summary>The latest, while it plays. One that was overtaken ends.</summary>
    Way? way;

    static MatchFoundTransitionRunner Current => Host.Current.Own<MatchFoundTransitionRunner>();

    /// <summary>While it plays, nothing may block the game.</summary>
    public static bool IsRunning => Current.way is { HasDoor: true };

    /// <summary>The match isn't wanted any more: the transition ends after the step that is being played.</summary>
    public static void RequestAbort() => Current.way?.IsCalledOff = true;

    /// <summary>A match on this device needs nobody else, so nothing that happens outside can call it off.</summary>
    static bool ShouldEnd(Way way) => Current.way != way
        || (ServiceLocator.Get<NetworkGameManager>() is { IsLocalOfflineMatchEntryInProgress: false } driver && (driver.ShouldAbortMatchFoundTransition || way.IsCalledOff));

    /// <param name="door">Without one, the scene just changes.</param>
    /// <param name="lobby">What the player saw while the match was searched.</param>
    public static async Task RunAsync(MatchFound_SlapDoorPopup? door, GameMode mode, IReadOnlyList<GamePlayerInfo> seats, Func<Task> loadScene, MatchFoundLobby? lobby = null)
    {
        var mine = Current.way = new Way { HasDoor = door is not null };
        try
        {
            door?.PrepareForTransition(MatchFoundTransitionDataFactory.ResolveMode(mode, seats.Count));
            foreach (var step in door is null ? [loadScene] : Steps(door, mode, seats, loadScene, lobby))
            {
                if (ShouldEnd(mine))
                    break;
                await step();
            }
        }
        finally
        {
            // Else a later way goes on with the same door.
            if (Current.way == mine)
            {
                Current.way = null;
                lobby?.PutBack();
                AbortPopup(door);
            }
        }
    }

    /// <summary>Takes the door away as it stands. A match that was loaded behind it begins.</summary>
    public static void AbortPopup(MatchFound_SlapDoorPopup? door)
    {
        door?.FinishTransition();
        if (GameManager.Instance is not { } match)
            return;
        GameUIMatchServices.EnsureMenuVisible();
        match.OnMatchFoundSlapDoorFinished();
    }

    /// <summary>Makes the match's screens behind the door. If that fails, each is made when it is needed.</summary>
    static async Task PrepareVisuals()
    {
        try
        {
            await GameManager.PrepareVisualsUnderMatchFoundCoverAsync();
        }
        catch (Exception error)
        {
            Log.Warning(nameof(MatchFoundTransitionRunner), $"Preparing the match's screens failed: {error.Message}");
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
                preparation = PrepareVisuals();
                return view.PlayProfilesEnterAsync();
            },
            view.PlayStampAsync,
            () => view.Hold(PostSceneRevealHoldBeforeSeparationMs / 1000.0),
            () => preparation,
            () =>
            {
                GameUIMatchServices.EnsureMenuVisible();
                return view.PlayDisassembleAsync();
            },
        ];
    }
}
