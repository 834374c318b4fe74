namespace Brelta.Gallery;

/// <summary>A popup to copy: two texts, a button, a motion.</summary>
sealed class ExamplePopup : Popup
{
    readonly TextPrefab thanks = new("home.thanks_feedback", Look.Heading) { Wrap = true, Weight = Weight.Bold, Align = TextAlign.Center };

    public ExamplePopup()
    {
        var ok = new Button("home.ok", Tone.Green, "thumbs-up");
        closeButton = ok;
        Body = new Sheet("home.thanks_support", Look.Blue, "gift") { Width = 860, Gap = 48, Children = [thanks, ok] };
    }

    public override void OnOpen()
    {
        base.OnOpen();
        thanks.PunchScale(0.1f, seconds: 0.4).After(0.3);
    }
}

static class ExamplePages
{
    [Page]
    static Node Example() => DialogPages.OverHome(new ExamplePopup());
}
