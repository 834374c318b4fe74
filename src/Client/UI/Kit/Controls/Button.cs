namespace Brelta.Client;

public enum ButtonSize { Small, Normal, Large }

/// <summary>
/// The button of the whole game: <c>new Button("home.retry", Tone.Green, "repeat") { Pressed = Load }</c>
/// </summary>
public class Button : Pressable
{
    /// <summary>The colour of a button that can't be pressed now: light enough for dark letters, and the same on every ground.</summary>
    static readonly Color resting = Color.Mix(Look.Grey, Color.White, 0.3f);

    Tone tone;
    readonly float radius;

    /// <param name="key">The key of its text; null for a text that is set later on <see cref="Label"/>.</param>
    /// <param name="picture">Stands beside the text.</param>
    public Button(string? key, Tone tone, string? picture = null, ButtonSize size = ButtonSize.Normal)
    {
        this.tone = tone;
        (Height, radius, var letters, var sides) = size switch
        {
            ButtonSize.Small => (88f, 28f, 32f, 24f),
            ButtonSize.Large => (188f, 56f, 66f, 48f),
            _ => (124f, 40f, 44f, 32f),
        };
        Label = new TextPrefab(key, letters) { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = letters * 0.6f };
        var row = new Row { Along = Align.Center, Gap = letters * 0.4f, Padding = new Edges(sides, 0), Children = [Label] };
        if (picture is not null)
            row.Add(Icon = new Image(picture) { Width = letters * 1.5f, Height = letters * 1.5f });
        Add(row);
        ApplyLook();
    }

    public TextPrefab Label { get; }

    public Image? Icon { get; }

    /// <summary>Looks as if it would refuse, but still answers a press, so that the game can say why.</summary>
    public bool Refused
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ApplyLook();
        }
    }

    /// <summary>Whether it is seen in green now, as the main action of its screen.</summary>
    public bool IsGreen => tone == Tone.Green && Interactable && !Refused;

    /// <summary>Gives it another meaning.</summary>
    public void Become(string key, Tone newTone)
    {
        Label.SetLocalizedText(key);
        Recolor(newTone);
    }

    public void Recolor(Tone newTone)
    {
        tone = newTone;
        ApplyLook();
    }

    void ApplyLook()
    {
        ComeAnew();
        var shown = Refused ? tone.Dull : tone;
        Label.Color = IsDull ? Look.Ink : shown.Text;
        Label.Shadow = Label.Color == Color.White ? shown.Edge : null;
        Icon?.Alpha = Refused ? 0.6f : 1;
        // Plain icons take the colour of the text.
        if (Icon is { Tint: not null })
            Icon.Tint = Label.Color;
        PlaceContent();
        Redraw();
    }

    void PlaceContent() => Padding = IsDown || IsDull ? new Edges(0, Look.Edge, 0, 0) : new Edges(0, 0, 0, Look.Edge);

    protected override void OnLookChanged() => ApplyLook();

    protected override void OnHeld(bool isHeld)
    {
        base.OnHeld(isHeld);
        PlaceContent();
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        var shown = Refused ? tone.Dull : tone;
        var isDown = IsDown;
        var ground = new Rect(0, Look.Edge, Size.X, Size.Y - Look.Edge);
        if (IsDull)
        {
            // Flat on the ground: there is nothing to push.
            painter.Fill(ground, resting, radius);
            return;
        }

        painter.Kept((shown, radius, isDown), DrawnArea, () => DrawRaised(painter, ground, shown, isDown));
    }

    void DrawRaised(Painter painter, Rect ground, Tone shown, bool isDown)
    {
        var body = isDown ? ground : ground.MovedBy(new(0, -Look.Edge));
        painter.Shadow(ground.MovedBy(new(0, isDown ? 2 : 8)), radius, isDown ? 8 : 20, Look.Shadow);
        painter.Fill(ground, shown.Edge, radius);
        painter.Fill(body, shown.Body, radius);
        // The light falls from above: a soft pane on the upper half, a thin bright line along the rim.
        var pane = new Rect(body.X + 8, body.Y + 7, body.Width - 16, body.Height * 0.42f);
        painter.Fill(pane, new Brush(Color.White.Fade(0.3f), Color.White.Fade(0.08f)), Math.Min(radius - 7, pane.Height / 2));
        painter.Outline(body, Color.White.Fade(0.18f), 3, radius);
    }

    protected override Rect DrawnArea => Area.Grown(28);
}
