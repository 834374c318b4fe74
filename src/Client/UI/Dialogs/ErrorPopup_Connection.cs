/*
 * Offers two ways on when the connection is lost: the caller's retry, or the offline home screen.
 * The retry goes through the press handler of the base dialog, which then closes it unless a newer
 * error has been shown meanwhile. The other button runs GoOffline, which switches the connection
 * state first, then clears panels, loadings and popups, and opens the offline home last.
 */
namespace Brelta.Client;

/// <summary>Says that the server can't be reached, and offers to play without it.</summary>
public sealed class ErrorPopup_Connection : SceneDialog
{
    readonly Button offlineButton;

    public ErrorPopup_Connection() : this(new Button("home.play_offline", Tone.Gold, "robot")) { }

    /// <summary>
    /// The base constructor needs the button before this class can store it, so the public
    /// constructor makes it and passes it through here.
    /// </summary>
    ErrorPopup_Connection(Button offlineButton) : base("satellite", offlineButton)
    {
        this.offlineButton = offlineButton;
        offlineButton.Pressed = () => Run(GoOffline);
    }

    public static ErrorPopup_Connection? Instance => Single<ErrorPopup_Connection>.Current;

    protected override void OnCreated()
    {
        base.OnCreated();
        Single<ErrorPopup_Connection>.TryClaim(this);
    }

    public void ShowError(string message, Action? retry) => Show(message, "common.connection_error_please_try_again", "home.retry", retry);

    /// <summary>For a screen whose data did not come. The retry connects anew, also when that screen has closed meanwhile.</summary>
    public static void ShowConnectionErrorAndRetry(Action? afterConnecting = null) =>
        ClientCoordinator.Instance?.OpenConnectionErrorPopup()?.ShowError(LocalizationManager.Get("common.connection_error_please_try_again"), () => Run(async () =>
        {
            // If connecting throws, the follow-up below doesn't run.
            await ServiceLocator.Get<ConnectionService>().Connect();
            afterConnecting?.Invoke();
        }));

    public void SetInteractable(bool interactable) => offlineButton.Interactable = retryButton.Interactable = interactable;

    public static void HideLoadings() => ClientCoordinator.Instance?.OpenLoadingPopup()?.HideAll();

    /// <summary>Whatever fails on the way, the player ends on the offline home screen.</summary>
    async Task GoOffline()
    {
        AnalyticsManager.Instance?.LogOnboardingDropoff("offline_mode_selected", AnalyticsManager.TryGetIsNewUserCohort() ?? true);
        ServiceLocator.Get<ConnectionService>().PrepareForOfflineMode();
        ServiceLocator.Get<AllData>().SetConnectionState(ConnectionState.Offline);
        SetInteractable(false);
        var coordinator = ClientCoordinator.Instance;
        // Closing runs foreign code, so a failure is only logged and the way to the home screen
        // goes on.
        Try(() => coordinator?.CloseAllPanels());
        HideLoadings();
        ClosePopup();
        Try(() => coordinator?.CloseAllPopups());
        if (coordinator is not null)
            await coordinator.OpenPanel<HomePanel_Offline>();
        HideLoadings();
        // The dialog is used again, and Show wakes only the retry button, so the offline button
        // must be woken here.
        SetInteractable(true);
    }

    static void Try(Action close)
    {
        try
        {
            close();
        }
        catch (Exception error)
        {
            Log.Error(nameof(ErrorPopup_Connection), error);
        }
    }
}
