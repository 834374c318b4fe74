namespace Brelta.Client;

// The back key: the first step that can use a press ends the chain.
public sealed partial class ClientCoordinator
{
    protected override void OnEnabled() => Host.Input.Back += OnBack;

    protected override void OnDisabled() => Host.Input.Back -= OnBack;

    void OnBack()
    {
        if (IsInHomeScene)
            HandleAndroidBackPress();
        else if (IsInGameScene)
            HandleGameAndroidBackPress();
    }

    public static void HandleGameAndroidBackPress() => GameExitConfirmation.TryShowLeaveMatchConfirmation();

    void HandleAndroidBackPress()
    {
        _ = IsHardwareBackFullyBlocked
            || TryHandleMatchmakingBack()
            || TryDismissLoadingAndTopPopup()
            || TryCloseTopAddressablePopup()
            || TryNavigateBackToHomePanel()
            || TryShowQuitConfirmation();
    }

    bool IsHardwareBackFullyBlocked => IsNetworkDisconnectionLoadingBackBlocked || IsPanelLoadingBackBlocked || OpenPopupWith(BackKey.IsDead) is not null;

    static bool IsNetworkDisconnectionLoadingBackBlocked => LoadingPopup.Instance is { IsVisible: true, IsShowingNetworkDisconnection: true };

    static bool IsPanelLoadingBackBlocked => LoadingPopup.Instance is { IsVisible: true, IsShowingPanelLoading: true };

    bool TryHandleMatchmakingBack() => Leave(OpenPopupWith(BackKey.AsksFirst));

    bool TryDismissLoadingAndTopPopup()
    {
        if (TapsellManager.Instance?.CancelPendingShow() ?? false)
            return true;
        if (LoadingPopup.Instance is not { IsVisible: true } loading)
            return false;
        loading.HideAll();
        TryCloseTopAddressablePopup();
        return true;
    }

    bool TryCloseTopAddressablePopup() => Leave(GetTopAddressablePopupForBack());

    Popup? GetTopAddressablePopupForBack() => openPopups.FindLast(popup => popup is { IsDestroyed: false, ActiveInTree: true, BackKey: BackKey.Closes });

    bool TryNavigateBackToHomePanel()
    {
        IEnumerable<Screen> screens =
        [
            .. Enumerable.Reverse(openPanels).Where(panel => !panel.IsHome),
            .. Enumerable.Reverse(openPopups).Where(popup => popup.BackKey == BackKey.LeavesLast),
        ];
        return Leave(screens.Where(screen => screen.IsAlive()).MinBy(screen => screen.BackOrder));
    }

    bool TryShowQuitConfirmation()
    {
        if (!openPanels.Exists(panel => panel is { IsDestroyed: false, IsHome: true }))
            return false;
        Run(async () =>
        {
            if (await OpenPopup<ConfirmationPopup>() is not { } question)
                return;
            question.Layer = SceneUI.DialogLayer;
            question.Initialize(LocalizationManager.Get("home.do_want_quit_game"), ApplicationManager.Quit);
            question.Warn("home.quit", "home.stay");
        });
        return true;
    }

    Popup? OpenPopupWith(BackKey key) => openPopups.Find(popup => popup.IsAlive() && popup.BackKey == key);

    static bool Leave(Screen? screen)
    {
        screen?.HandleHardwareBackPress();
        return screen is not null;
    }
}
