namespace Brelta.Gallery;

static class ExamplePages
{
    [Page]
    static Node Example() => DialogPages.OverHome(new WelcomePopup());
}

/// <summary>The shortest whole popup: two texts, a button and a motion. Copy it to begin a new one.</summary>
sealed class WelcomePopup : Popup
{
    readonly Button startButton = new("home.play", Tone.Green, "die");

    public WelcomePopup()
    {
        var sheet = new Sheet("home.game_tutorial", Look.Blue, "party-popper")
        {
            Width = 880,
            Children = [new TextPrefab("home.want_try_game_tutorial") { Wrap = true, Align = TextAlign.Center }, startButton],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
        startButton.Pressed = ClosePopup;
    }

    protected override void PlayOpenAnimation()
    {
        base.PlayOpenAnimation();
        startButton.PunchScale(0.12f, 0.5).After(0.4);
    }
}
