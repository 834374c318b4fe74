namespace Brelta.Client;

/// <summary>The only way out of a running match: asks first, then leaves it in good order and goes home.</summary>
public static class GameExitConfirmation
{
    public static void TryShowLeaveMatchConfirmation() => Ask(MatchQuestion, QuitGameAsync);

    public static void TryShowLeaveTutorialConfirmation() => Ask("game.sure_want_leave_tutorial", QuitTutorialAsync);

    static NetworkGameManager Driver => ServiceLocator.Get<NetworkGameManager>();

    /// <summary>Names what is lost, the seat and the travel tickets, or says that the match waits.</summary>
    static string MatchQuestion => GameManager.Instance switch
    {
        { isOnline: true, thisPlayer: not { isBroke: true } } when ServiceLocator.Get<AllData>().IsInActiveEnteredIranTourismMinigame() => "game.sure_want_leave_game_ll",
        { IsOnlineOrFakeOnline: true, thisPlayer: not { isBroke: true }, isGameOver: false } => "game.sure_want_leave_for_good",
        _ when Driver.WaitsForPlayer => "game.sure_want_leave_for_now",
        _ => "game.sure_want_leave_game",
    };

    static bool IsOver => GameManager.Instance is { isGameOver: true };

    static void Ask(string key, Func<Task> quit)
    {
        if (ClientCoordinator.Instance is not { } coordinator || Driver.IsGoingHome)
            return;
        var wasOver = IsOver;
        Host.Run(async () =>
        {
            if (await coordinator.OpenPopup<GameConfirmationPopup>() is not { } question)
                return;
            question.Layer = SceneUI.DialogLayer;
            // If it is open already, an error may lie over it by now.
            question.SiblingIndex = int.MaxValue;
            question.Initialize(LocalizationManager.Get(key), () => Host.Run(quit));
            question.Warn("game.leave", "game.keep_playing");
            question.AsksToLeave = true;
            if (IsOver != wasOver)
                Withdraw();
        });
    }

    /// <summary>What the question says no longer holds. Whoever is just answering doesn't mean what comes to light.</summary>
    public static void Withdraw()
    {
        if (ClientCoordinator.Shown<GameConfirmationPopup>() is not { AsksToLeave: true } question)
            return;
        ClientCoordinator.Instance!.ClosePopup(question);
        PressGuard.Distrust(Host.Current.Scenes.Root!);
    }

    public static Task QuitGameAsync() => GameManager.Instance is { isFakeOnline: true } match
        ? match.LeaveBrokeMatchToHomeAsync()
        : Quit();

    public static Task QuitTutorialAsync()
    {
        TutorialManager.instance?.AbortTutorialSession();
        return Quit();
    }

    static Task Quit() => Driver.GoHome(() => Driver.QuitMatch(resetData: false));
}
