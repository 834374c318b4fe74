using Brelta.Engine;

namespace Brelta.Client;

/// <summary>A screen that fills the window. The coordinator usually shows one at a time.</summary>
public abstract class Panel : Node
{
    protected bool openWithAnimation = true;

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
}
