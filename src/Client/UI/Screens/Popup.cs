namespace Brelta.Client;

/// <summary>
/// A dialog over whatever is shown. It builds its <see cref="Body"/> in its constructor, is opened by its class
/// (<c>await ClientCoordinator.Instance.OpenPopup&lt;SettingPopup&gt;()</c>) and is destroyed when it closes.
/// <see cref="ConfirmationPopup"/> is a good one to begin from.
/// </summary>
public abstract class Popup : Node
{
    protected PopupFrame? frame;

    /// <summary>Whether <see cref="OnOpen"/> plays <see cref="PlayOpenAnimation"/>.</summary>
    protected bool openWithAnimation = true;

    /// <summary>An exclusive popup waits, hidden, until no other exclusive one is showing.</summary>
    protected bool cantBeOpenWithOthers;

    /// <summary>Its press closes the popup.</summary>
    public Node? closeButton;

    public bool CantOpenWithOthers => cantBeOpenWithOthers;

    public virtual BackKey BackKey => BackKey.Closes;

    /// <summary>What pops up in the middle of the darkened screen. To be set once, in the constructor.</summary>
    protected Node? Body
    {
        get => frame?.Body;
        set => frame = Add(new PopupFrame(value!));
    }

    /// <summary>For popups in which nothing waits for an answer: a press beside the body closes them, too.</summary>
    protected void CloseOnPressBeside() => frame!.Insert(1, new ClosePopupOnClick());

    protected override void OnCreated() => closeButton?.Pressed += ClosePopup;

    /// <summary>Called by whoever shows the popup: once for an opened one, each time for one that lives in its scene.</summary>
    public virtual void OnOpen()
    {
        if (openWithAnimation)
            PlayOpenAnimation();
    }

    /// <summary>Called just before the popup is destroyed.</summary>
    public virtual void OnClose() { }

    protected virtual void PlayOpenAnimation() => frame?.Arrive();

    /// <summary>Lets the player see the popup go, although it is destroyed at once.</summary>
    internal void LeaveTrace() => frame?.LeaveTrace(Parent);

    public virtual void ClosePopup() => ClientCoordinator.Instance?.ClosePopup(this);

    /// <summary>The back key was pressed and it is this popup's turn.</summary>
    public virtual void HandleHardwareBackPress() => ClosePopup();
}
