namespace Brelta.Client;

/// <summary>A screen that fills the window. The coordinator usually shows one at a time.</summary>
public abstract class Panel : Node
{
    protected bool openWithAnimation = true;

    /// <summary>Its press closes the panel.</summary>
    public Node? closeButton;

    /// <summary>The back key leaves any panel but a home screen, where it asks whether to quit.</summary>
    public virtual bool IsHome => false;

    protected override void OnCreated() => closeButton?.Pressed += ClosePanel;

    public virtual void OnOpen()
    {
        if (openWithAnimation)
            PlayOpenAnimation();
    }

    public virtual void OnClose()
    {
        if (openWithAnimation)
            PlayCloseAnimation();
    }

    protected virtual void PlayOpenAnimation() { }

    protected virtual void PlayCloseAnimation() { }

    public void ClosePanel() => ClientCoordinator.Instance?.ClosePanel(this);

    /// <summary>The back key was pressed and it is this panel's turn.</summary>
    public virtual void HandleHardwareBackPress() => ClosePanel();
}
