using Brelta.Engine;

namespace Brelta.Client;

/// <summary>
/// A dialog over whatever is shown. It builds its content in its constructor, is opened by its class
/// (<c>await ClientCoordinator.Instance.OpenPopup&lt;SettingPopup&gt;()</c>) and destroyed when it closes.
/// </summary>
public abstract class Popup : Node
{
    /// <summary>Whether <see cref="OnOpen"/> plays <see cref="PlayOpenAnimation"/>.</summary>
    protected bool openWithAnimation = true;

    /// <summary>An exclusive popup waits, hidden, until no other exclusive one is showing.</summary>
    protected bool cantBeOpenWithOthers;

    public bool CantOpenWithOthers => cantBeOpenWithOthers;

    /// <summary>Called by whoever shows the popup: once for an opened one, each time for one that lives in its scene.</summary>
    public virtual void OnOpen()
    {
        if (openWithAnimation)
            PlayOpenAnimation();
    }

    /// <summary>Called just before the popup is destroyed.</summary>
    public virtual void OnClose() { }

    protected virtual void PlayOpenAnimation() { }

    /// <summary>What the close button and the back key do.</summary>
    public virtual void ClosePopup() => ClientCoordinator.Instance?.ClosePopup(this);
}
