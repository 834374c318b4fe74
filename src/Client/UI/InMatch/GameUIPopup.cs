namespace Brelta.Client;

/// <summary>
/// A popup of the match. It is asked for by its class (<see cref="GameUICache.GetOrLoadSync{T}"/>), opens and closes
/// itself, and is gone after closing unless <see cref="KeepCachedWhenClosed"/>.
/// </summary>
public abstract class GameUIPopup : Popup
{
    /// <summary>Seconds after which a panel no longer waits for the server's answer.</summary>
    protected const double MaxWaitSeconds = 10;

    Timer? closeDelayTween;

    /// <summary>The layer to stand in, when it is not the usual one of its class.</summary>
    protected GameUILayer? uiLayer;

    /// <summary>Whether closing takes <see cref="closeAnimationDuration"/>.</summary>
    protected bool activeByAnimation = true;
    protected float closeAnimationDuration = 0.2f;
    protected bool playSoundForOpenAndClose = true;

    /// <summary>Opens by itself when the scene first shows it, and then stays for the whole match.</summary>
    protected bool openOnStart;
    protected float openOnStartDelaySeconds;

    /// <summary>The body, where it is switched apart from the popup itself.</summary>
    protected Node? panel;

    /// <summary>A press on it opens the popup.</summary>
    public Node? openButton;
    public IReadOnlyList<Node> additionalCloseButtons = [];

    public bool IsOpen { get; protected set; }

    internal PopupFrame? Frame => frame;

    /// <summary>The tile that it is about, which stays lit beside it wherever there is room.</summary>
    internal virtual Tile? Subject => null;

    /// <summary>What it asks a seat to pay, if it does.</summary>
    internal virtual Debt? Debt => null;

    /// <summary>The player's money has changed, or what can be made of their tiles, and with it what the popup refuses.</summary>
    public virtual void RefreshForMoney() => Debt?.Refresh();

    public event Action<GameUIPopup>? OnOpened;

    public GameUILayer UILayer => uiLayer ?? GameUILayerRegistry.GetDefaultLayer(GetType());

    public bool OpensOnStart => openOnStart;

    public virtual bool KeepCachedWhenClosed => OpensOnStart;

    /// <summary>Without a cross it shows something that goes on by itself, or waits for a decision.</summary>
    public override BackKey BackKey => HasCross ? BackKey.Closes : BackKey.PassesBy;

    PanelTriggers Triggers => field ??= new(this, Open, Close);

    protected override void OnCreated()
    {
        base.OnCreated();
        Triggers.WireButtons(openButton, additionalCloseButtons);
    }

    protected override void OnEnabled()
    {
        if (openOnStart)
            Triggers.OpenOnce(openOnStartDelaySeconds);
    }

    /// <summary>Shows it in front of the others, behind which it may lie open already.</summary>
    public virtual void Open()
    {
        closeDelayTween?.Cancel();
        var wasOpen = IsOpen;
        // Before it is switched on, so that a first showing finds it open already.
        IsOpen = true;
        Active = true;
        panel.Live()?.Active = true;
        if (ClientCoordinator.IsInGameScene)
            GameUICache.BringToFront(this);
        if (!wasOpen)
            Arrive();
        ArrangeCards();
    }

    void Arrive()
    {
        if (playSoundForOpenAndClose)
            AudioManager.Play("OpenPanel");
        OnOpen();
        OnOpened?.Invoke(this);
    }

    public virtual void Close()
    {
        if (IsDestroyed || (!Active && !IsOpen))
            return;
        closeDelayTween?.Cancel();
        if (playSoundForOpenAndClose)
            AudioManager.Play("ClosePanel");
        IsOpen = false;
        OnClose();
        if (activeByAnimation && closeAnimationDuration > 0)
        {
            PlayCloseAnimation();
            closeDelayTween = After(closeAnimationDuration, FinishClose, ClockKind.Real);
        }
        else
        {
            FinishClose();
        }

        ArrangeCards();
    }

    /// <summary>Closes when an answer has come. Whoever is just pressing something in it doesn't mean what comes to light.</summary>
    protected void CloseByItself()
    {
        Close();
        PressGuard.Distrust(Host.Scenes.Root!);
    }

    /// <summary>In a window of another shape, a card and its tiles lie elsewhere.</summary>
    protected override void OnResized()
    {
        if (IsOpen)
            After(0, ArrangeCards, ClockKind.Real);
    }

    internal static void ArrangeCards() => GameManager.Instance?.boardManager.Live()?.ArrangeCards();

    protected virtual void PlayCloseAnimation() => frame?.Leave();

    void FinishClose()
    {
        if (IsOpen)
            return;
        panel.Live()?.Active = false;
        Active = false;
        if (!KeepCachedWhenClosed)
            GameUICache.Release(this);
    }

    public override void ClosePopup() => Close();

    [Spare]
    public static void LoadeScene(string sceneName) => GameUIMatchServices.LeaveTo(sceneName);

    protected override void OnDestroyed() => GameUICache.ForgetDestroyedPopup(this);
}
