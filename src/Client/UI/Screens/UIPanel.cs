namespace Brelta.Client;

/// <summary>A panel that stands in its scene and shows and hides itself; the coordinator does not know it.</summary>
[Spare]
public class UIPanel : Node
{
    /// <summary>The part that is shown on opening and hidden on closing.</summary>
    public Node? panel;

    public bool openOnStart;

    public bool playSoundForOpenAndClose = true;

    /// <summary>A press on this one closes the panel, one on <see cref="openButton"/> opens it.</summary>
    public Node? closeButton;
    public Node? openButton;
    public IReadOnlyList<Node> additionalCloseButtons = [];

    public float openOnStartDelaySeconds;

    public bool IsOpen { get; protected set; }

    public event Action<UIPanel>? OnOpen;

    PanelTriggers Triggers => field ??= new(this, Open, Close);

    protected override void OnCreated()
    {
        closeButton?.Pressed += Close;
        Triggers.WireButtons(openButton, additionalCloseButtons);
    }

    protected override void OnEnabled()
    {
        if (openOnStart)
            Triggers.OpenOnce(openOnStartDelaySeconds);
    }

    public virtual void Open()
    {
        if (IsOpen)
            return;
        panel.Live()?.Active = true;
        if (playSoundForOpenAndClose)
            AudioManager.Play("OpenPanel");
        IsOpen = true;
        OnOpen?.Invoke(this);
    }

    public virtual void Close()
    {
        if (!IsOpen)
            return;
        panel.Live()?.Active = false;
        if (playSoundForOpenAndClose)
            AudioManager.Play("ClosePanel");
        IsOpen = false;
    }

    public static void LoadeScene(string sceneName)
    {
        var goesHome = ClientCoordinator.IsInGameScene && sceneName == ClientCoordinator.HomeSceneName;
        if (goesHome && ConnectionService.IsOfflineSessionActive)
            ServiceLocator.Get<AllData>().SetConnectionState(ConnectionState.Offline);
        GameUIMatchServices.LeaveTo(sceneName);
    }
}
