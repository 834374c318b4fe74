/*
 * A press on the online button leads to PlayOnline, which turns away a banned player, switches the
 * button off and fetches a fresh configuration. TryBeginOnlineFlow then picks the league popup,
 * the tutorial question or the tutorial itself. False from it means that nothing has taken over,
 * and PlayOnline switches the button on at once. After true the button stays off until a later
 * call, such as NotifyOnlineMatchmakingFlowEnded, switches it on.
 */
namespace Brelta.Client;

// The green button. It stays off from its press until the search, or the question before it, has ended without a match.
public sealed partial class HomePanel
{
    const int TutorialChoiceStep = 8;

    readonly PermissionCtrl permissionCtrl = new();

    /// <summary>
    /// Both flags count: a player still marked as new who has entered a game once goes to
    /// ChooseMode like everybody else.
    /// </summary>
    bool NeedsFirstLoginOnlineOnboarding => allData.IsNewUser && !allData.HasEnteredGameAtLeastOnce;

    public void SetOnlineGameButtonInteractable(bool interactable) => onlineGameButton.Interactable = interactable;

    /// <summary>The player may look for an online match again.</summary>
    public static void NotifyOnlineMatchmakingFlowEnded() => ClientCoordinator.Shown<HomePanel>()?.SetOnlineGameButtonInteractable(true);

    async Task PlayOnline()
    {
        // Leaves before the button is switched off, so there is nothing to undo.
        if (allData.TryNotifyBanBlockedIfNeeded())
            return;
        AnalyticsManager.Instance?.LogOnboardingStepForSession(6, "online_play_click");
        AnalyticsManager.Instance?.LogRetentionMilestone("first_online_play_click");
        permissionCtrl.CheckPermission();
        // Must come before the await below, or a second press during the fetch could start a
        // second flow.
        SetOnlineGameButtonInteractable(false);
        // Without a configuration the flow is not tried at all; either failure gives the button
        // back.
        if (await FetchConfiguration(fresh: true) is not { } info || !await TryBeginOnlineFlow(info))
            SetOnlineGameButtonInteractable(true);
    }

    async Task<bool> TryBeginOnlineFlow(GameInfo info)
    {
        if (info.IsServerUpdatingForActiveStore)
        {
            Toast.Plain("home.server_updating_hang_bit", ToastHold);
            HapticManager.Haptic(HapticKind.Failure);
            return false;
        }

        if (!NeedsFirstLoginOnlineOnboarding)
            return await ChooseMode();
        if (!info.forceTutorial)
            return await OfferTutorial();
        AnalyticsManager.Instance?.LogOnboardingStep(TutorialChoiceStep, "tutorial_choice:forced_tutorial");
        StartTutorial();
        return true;
    }

    static async Task<bool> ChooseMode()
    {
        if (await Open<LeaguePopup>() is null)
            return false;
        HapticManager.Haptic(HapticKind.Success);
        return true;
    }

    async Task<bool> OfferTutorial()
    {
        if (await Open<FullConfirmationPopup>() is not { } question)
            return false;
        AnalyticsManager.Instance?.LogOnboardingStepForSession(TutorialChoiceStep, "tutorial_prompt_shown");
        question.InitializeWithOutClose(
            LocalizationManager.Get("home.game_tutorial"),
            LocalizationManager.GetFormatted("home.want_try_game_tutorial", allData.GetGameEntryCoinCost(GameMode.Online4Player)),
            () =>
            {
                AnalyticsManager.Instance?.LogOnboardingStepForSession(TutorialChoiceStep, "tutorial_choice:play_tutorial");
                StartTutorial(question);
            },
            () => Run(() => PlayWithoutTutorial(question)),
            NotifyOnlineMatchmakingFlowEnded);
        // True once the question is up, not once it is answered. From here on its callbacks have
        // to give the button back.
        return true;
    }

    /// <summary>
    /// The question is null when the tutorial is forced, as no popup was opened then.
    /// </summary>
    void StartTutorial(Popup? question = null)
    {
        TutorialManager.CommitOnboardingTutorialEntry();
        Run(async () =>
        {
            try
            {
                await ServiceLocator.Get<NetworkGameManager>().HandleOfflineMode(GameMode.OfflineTutorial, playerCount: 4, screen: question);
            }
            finally
            {
                // Runs after a failure too, so that a tutorial that did not start cannot leave the
                // button off.
                NotifyOnlineMatchmakingFlowEnded();
            }
        });
        HapticManager.Haptic(HapticKind.Success);
    }

    static async Task PlayWithoutTutorial(Popup question)
    {
        AnalyticsManager.Instance?.LogOnboardingStepForSession(TutorialChoiceStep, "tutorial_choice:skip_tutorial");
        ServiceLocator.Get<TutorialState>().MarkTutorialSkipped();
        TutorialManager.SetTurtorialDone();
        question.ClosePopup();
        // Both the lobby and the search must succeed. A lobby that did not open, or a search that
        // returned false, ends in the else branch, which frees the button.
        if (await MatchmakingPopup.OpenAsLeader(GameMode.Online4Player) is { } lobby
            && await lobby.BeginSoloOnlineMatchmakingAsync(allowFakeOnlineFallback: true, NetworkGameManager.FirstTimeOnboardingMatchmakingTimeoutSeconds))
            HapticManager.Haptic(HapticKind.Success);
        else
            NotifyOnlineMatchmakingFlowEnded();
    }

    void CompleteFirstLoginOnboarding()
    {
        if (allData.IsNewUser)
            allData.SetNewUserEntered();
    }

    /// <summary>
    /// Open calls this before it fills the panel, so a player who is still marked as new but has
    /// entered a game is settled before the buttons are shown.
    /// </summary>
    void SyncFirstLoginOnboardingFlags()
    {
        if (allData.HasEnteredGameAtLeastOnce)
            CompleteFirstLoginOnboarding();
    }
}
