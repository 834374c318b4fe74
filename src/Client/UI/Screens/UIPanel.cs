namespace Brelta.Client;

/// <summary>A panel that stands in its scene and shows and hides itself; the coordinator does not know it.</summary>
public class UIPanel : Node
{
    bool openedOnStart;

    /// <summary>The part that is shown on opening and hidden on closing.</summary>
    public Node? panel;

    public bool openOnStart;

    public bool playSoundForOpenAndClose = true;

    /// <summary>Their press closes and opens it.</summary>
    public Node? closeButton;
    public Node? openButton;
    public IReadOnlyList<Node> additionalCloseButtons = [];

    /// <summary>In real time, so that a frozen game does not hold it back.</summary>
    public float openOnStartDelaySeconds;

    public bool IsOpen { get; protected set; }

    public event Action<UIPanel>? OnOpen;

    protected override void OnCreated()
    {
        closeButton?.Pressed += Close;
        openButton?.Pressed += Open;
        foreach (var button in additionalCloseButtons)
            button.Pressed += Close;
    }

    protected override void OnEnabled()
    {
        if (!openOnStart || openedOnStart)
            return;
        openedOnStart = true;
        if (openOnStartDelaySeconds <= 0)
            Open();
        else
            After(openOnStartDelaySeconds, Open, ClockKind.Real);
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
            ServiceLocator.Get<AllData>().connectionState = ConnectionState.Offline;
        GameUIMatchServices.LeaveTo(sceneName);
    }
}
