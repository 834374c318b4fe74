/*
 * Shows one text on a card that fades in and out with the panel. The text is set through
 * SetPendingInfoText before Open; the open and close hooks then hand the card to an
 * AnimationInfoPanel.
 */
namespace Brelta.Client;

/// <summary>A short explanation over whatever is shown. A press anywhere closes it.</summary>
public sealed class InfoPanel : GameUIPopup
{
    readonly AnimationInfoPanel animationInfoPanel;
    readonly TextPrefab infoText = new() { Wrap = true, Align = TextAlign.Center, MinFontSize = Look.Tiny };

    public InfoPanel()
    {
        Body = new Card(new Column { Gap = 20, Across = Align.Center, Children = [new Image("information") { Width = 96, Height = 96 }, infoText] }) { Width = 780, Padding = 44 };
        closeButton = Add(new Node());
        animationInfoPanel = new AnimationInfoPanel(Body);
        // Keeps the closing time of the base equal to the fade of 0.2 seconds.
        closeAnimationDuration = (float)AnimationInfoPanel.fadeOutDuration;
    }

    internal override Node? KeyTarget => closeButton;

    public void SetPendingInfoText(string? text) => infoText.SetText(text);

    protected override void PlayOpenAnimation()
    {
        // The base goes first: the fade that follows stops any tween running on Body and starts it
        // from full scale.
        base.PlayOpenAnimation();
        animationInfoPanel.PlayFadeIn();
    }

    protected override void PlayCloseAnimation()
    {
        base.PlayCloseAnimation();
        animationInfoPanel.PlayFadeOut();
    }
}
