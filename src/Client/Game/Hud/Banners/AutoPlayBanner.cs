namespace Brelta.Client;

/// <summary>Stays in sight as long as the game plays for the person at this device.</summary>
public sealed class AutoPlayBanner : SlidingBanner
{
    public AutoPlayBanner() : base("robot", Tone.Gold)
    {
        messageText.SetLocalizedText("game.auto_mode_enabled");
        // A tap on it is one on nothing else.
        Blocks = true;
    }

    public void Show()
    {
        if (!IsVisible)
            SlideIn();
    }
}
