namespace Brelta.Client;

/// <summary>Opens and closes something by two states of its animator.</summary>
[Spare]
public sealed class UIAnimatable(Animator animator)
{
    public string openTrigger = "Open";
    public string closeTrigger = "Close";

    public void PlayOpen() => animator.Play(openTrigger);

    public void PlayClose() => animator.Play(closeTrigger);
}
