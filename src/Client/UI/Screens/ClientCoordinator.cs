namespace Brelta.Client;

/// <summary>
/// Opens, stacks, finds and closes the screens of its scene. Every scene has one; the newest is <see cref="Instance"/>.
/// </summary>
public sealed partial class ClientCoordinator : Node
{
    readonly List<Panel> openPanels = [];
    readonly List<Popup> openPopups = [];

    public static ClientCoordinator? Instance => Single<ClientCoordinator>.Current;

    /// <summary>Raised once a popup is open, even if it still waits for its turn.</summary>
    public event Action<Popup>? PopupOpened;

    /// <summary>Raised while the closing popup is still whole.</summary>
    public event Action<Popup>? PopupClosed;

    /// <summary>Raised after a panel has opened or closed.</summary>
    public event Action? PanelsChanged;

    /// <summary>Without the banners, which cover nothing.</summary>
    public int OpenAddressablePopupCount => openPopups.Count(popup => popup is not DynamicNotificationPopup);

    static ScreenTemplates Templates => Host.Own<ScreenTemplates>();

    protected override void OnCreated() => Single<ClientCoordinator>.Replace(this);

    /// <summary>The first open screen of the class or of one derived from it; null when none is open.</summary>
    public static T? Shown<T>() where T : Screen => Instance?.First<T>();

    public (bool IsOpen, T? Popup) IsOpenPopup<T>() where T : Popup => First<T>() is { } popup ? (true, popup) : (false, null);

    public (bool IsOpen, T? Panel) IsOpenPanel<T>() where T : Panel => First<T>() is { } panel ? (true, panel) : (false, null);

    T? First<T>() where T : Screen => openPanels.Concat<Screen>(openPopups).OfType<T>().FirstOrDefault(screen => screen.IsAlive());

    [Spare]
    public Task<T?> GetPopup<T>() where T : Popup => Task.FromResult(First<T>());

    [Spare]
    public Task<T?> GetPanel<T>() where T : Panel => Task.FromResult(First<T>());

    /// <summary>The one in front.</summary>
    public Panel? TopPanel => openPanels.LastOrDefault(panel => panel.IsAlive());

    /// <summary>The one in front.</summary>
    public Popup? TopPopup => openPopups.LastOrDefault(popup => popup is { IsDestroyed: false, ActiveInTree: true });

    [Spare]
    public bool IsMinigameGamePanelOpen => IsOpenPanel<SideGamePanel>().IsOpen;

    public bool HasAnyOpenPanel => openPanels.Exists(panel => panel.IsAlive());

    /// <summary>Has all open screens show what there is now.</summary>
    public void CatchUp()
    {
        foreach (var screen in openPanels.Concat<Screen>(openPopups).Where(screen => screen.IsAlive()).ToArray())
            screen.CatchUpSoon();
    }

    /// <summary>The loading overlay of the scene, to be shown for a source.</summary>
    public LoadingPopup? OpenLoadingPopup() => Opened(LoadingPopup.Instance);

    /// <summary>The error dialog of the scene, visible and in front; its caller then gives it a text.</summary>
    public ErrorPopup? OpenErrorPopup() => Opened(ErrorPopup.Instance);

    /// <summary>Null while the connection mends the line without a word.</summary>
    public ErrorPopup_Connection? OpenConnectionErrorPopup() => ConnectionService.IsMendingQuietly ? null : Opened(ErrorPopup_Connection.Instance);

    static T? Opened<T>(T? dialog) where T : Popup
    {
        dialog?.OnOpen();
        return dialog;
    }
}
