namespace Brelta.Client;

// The back key closes what lies in front, as the mouse could. Where nothing can be closed it asks whether to leave.
public sealed partial class ClientCoordinator
{
    /// <summary>The screen that a press in the middle of the window would reach.</summary>
    internal static Screen? InFront => Screen.Of(Host.Input.NodeAt(Host.CanvasSize / 2, forPress: false));

    protected override void OnEnabled() => Host.Input.Back += OnBack;

    protected override void OnDisabled() => Host.Input.Back -= OnBack;

    void OnBack()
    {
        if (InFront is QuitQuestion)
            TryCloseInFront();
        else if (IsInHomeScene)
            HandleAndroidBackPress();
        else if (IsInGameScene && !TryCloseInFront() && GameManager.Instance is not { isGameOver: true })
            HandleGameAndroidBackPress();
    }

    public static void HandleGameAndroidBackPress() => GameExitConfirmation.TryShowLeaveMatchConfirmation();

    void HandleAndroidBackPress()
    {
        _ = IsHardwareBackFullyBlocked
            || TryDismissLoadingAndTopPopup()
            || TryCloseInFront()
            || TryShowQuitConfirmation();
    }

    bool IsHardwareBackFullyBlocked => IsNetworkDisconnectionLoadingBackBlocked || IsPanelLoadingBackBlocked
        || openPopups.Exists(popup => popup.IsAlive() && popup.BackKey == BackKey.IsDead);

    static bool IsNetworkDisconnectionLoadingBackBlocked => LoadingPopup.Instance is { IsVisible: true, IsShowingNetworkDisconnection: true };

    static bool IsPanelLoadingBackBlocked => LoadingPopup.Instance is { IsVisible: true, IsShowingPanelLoading: true };

    static bool TryDismissLoadingAndTopPopup()
    {
        if (TapsellManager.Instance?.CancelPendingShow() ?? false)
            return true;
        if (InFront is not LoadingPopup loading)
            return false;
        loading.HideAll();
        if (InFront is Popup)
            TryCloseInFront();
        return true;
    }

    static bool TryCloseInFront() => InFront?.HandleHardwareBackPress() ?? false;

    bool TryShowQuitConfirmation()
    {
        if (!openPanels.Exists(panel => panel is { IsDestroyed: false, IsHome: true }))
            return false;
        // Where an online match would end with it, the player has just been asked about that.
        if (!Host.MayClose())
            return true;
        Run(async () =>
        {
            if (await OpenPopup<ConfirmationPopup>() is not { } question)
                return;
            question.Layer = SceneUI.DialogLayer;
            // If it is open already, an error may lie over it by now.
            question.SiblingIndex = int.MaxValue;
            question.Initialize(LocalizationManager.Get("home.do_want_quit_game"), ApplicationManager.Quit);
            question.Warn("home.quit", "home.stay");
        });
        return true;
    }
}
