namespace Brelta.Client;

/// <summary>A screen that fills the window. The coordinator usually shows one at a time.</summary>
public abstract class Panel : Screen
{
    /// <summary>On a home screen the back key asks whether to quit.</summary>
    public virtual bool IsHome => false;

    protected override void OnCreated() => closeButton?.Pressed += ClosePanel;

    public override void OnClose()
    {
        if (openWithAnimation)
            PlayCloseAnimation();
    }

    protected virtual void PlayCloseAnimation() { }

    [Spare]
    public static void PlayOpenAudio() => AudioManager.Play("OpenPanel");

    public void ClosePanel() => ClientCoordinator.Instance?.ClosePanel(this);
}
