namespace Brelta.Client;

/// <summary>The colours of one kind of button, and with them its meaning.</summary>
public sealed record Tone(Brush Body, Color Edge, Color Text)
{
    /// <summary>For the one main action of a screen.</summary>
    public static readonly Tone Green = new(new Brush(Color.Parse("#3BB872"), Color.Parse("#1E8E50")), Color.Parse("#14693A"), Color.White);

    /// <summary>For money, and for a screen's second action.</summary>
    public static readonly Tone Gold = new(new Brush(Color.Parse("#FFD262"), Color.Parse("#FBB42A")), Color.Parse("#CE8012"), Color.Parse("#5B3300"));

    /// <summary>For information, and for the second action beside a golden one.</summary>
    public static readonly Tone Blue = new(new Brush(Color.Parse("#5B9DFF"), Color.Parse("#2F7BEE")), Color.Parse("#1F58B4"), Color.White);

    /// <summary>For what can't be undone or gives something away.</summary>
    public static readonly Tone Red = new(new Brush(Color.Parse("#F87375"), Color.Parse("#E04A50")), Color.Parse("#A8323C"), Color.White);

    /// <summary>For going back, passing, and putting off.</summary>
    public static readonly Tone Grey = new(new Brush(Color.Parse("#8D9AB0"), Color.Parse("#6A7891")), Color.Parse("#4C596F"), Color.White);

    /// <summary>For quiet buttons on a coloured ground.</summary>
    public static readonly Tone White = new(new Brush(Color.White, Color.Parse("#FFF1D6")), Color.Parse("#D9C7A3"), Look.Ink);

    public static Tone Of(PlayerColorType seat) => seat switch
    {
        PlayerColorType.Blue => Blue,
        PlayerColorType.Green => Green,
        PlayerColorType.Yellow => Gold,
        PlayerColorType.Red => Red,
        _ => Grey,
    };

    /// <summary>The colours of a button that would refuse: dull, but still there to be pressed and to say why. Light enough for dark letters.</summary>
    internal Tone Dull => new(new Brush(Dulled(Body.Top), Dulled(Body.Bottom)), Dulled(Edge), Look.Ink);

    static Color Dulled(Color color) => Color.Mix(color, Color.Parse("#A6B0C2"), 0.75f);
}
