using System.Numerics;

namespace Brelta.Engine;

/// <summary>
/// A text. It joins and orders Persian, English and mixtures, and may hold tags (<see cref="RichText"/>);
/// texts that players wrote are shown with <see cref="IsVerbatim"/>.
/// </summary>
public partial class Label : Node
{
    public Label(string text = "", float fontSize = 38)
    {
        Text = text;
        FontSize = fontSize;
    }

    public string Text { get; set { if (field != value) { field = value; ComeAnew(); Reset(); } } } = "";

    /// <summary>For what other people wrote: it holds no tags, and may mix languages.</summary>
    public bool IsVerbatim { get; set { if (field != value) { field = value; Reset(); } } }

    /// <summary>Whether it ends in an ellipsis for want of room.</summary>
    public bool IsCut => Size.X > 0 && IsCutIn(Size);

    /// <summary>Whether it would be, with so much room.</summary>
    public bool IsCutIn(Vector2 room) => Text != "" && Fit(room).IsCut;

    public float FontSize { get; set { if (field != value) { field = value; Reset(); } } }

    public Weight Weight { get; set { if (field != value) { field = value; Reset(); } } }

    public Color Color { get; set { if (field != value) { field = value; Redraw(); } } } = Color.Black;

    /// <summary>A darker copy just below the letters, which lifts them from a coloured ground.</summary>
    public Color? Shadow { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>A line around the letters, which keeps them readable on a picture.</summary>
    public Color? Outline { get; set { if (field != value) { field = value; Redraw(); } } }

    public TextAlign Align { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Where it stands in a taller rectangle.</summary>
    public Align VerticalAlign { get; set { if (field != value) { field = value; Redraw(); } } } = Engine.Align.Center;

    /// <summary>Whether a text that is too wide goes on in a new line.</summary>
    public bool Wrap { get; set { if (field != value) { field = value; Reset(); } } }

    /// <summary>What has no room in so many lines ends in an ellipsis.</summary>
    public int? MaxLines { get; set { if (field != value) { field = value; Reset(); } } }

    /// <summary>A text that is too long is written smaller, but never below this size.</summary>
    public float? MinFontSize { get; set { if (field != value) { field = value; Reset(); } } }

    /// <summary>From one line to the next, as a share of the size.</summary>
    public float LineHeight { get; set { if (field != value) { field = value; Reset(); } } } = 1.5f;

    protected internal override void Draw(Painter painter)
    {
        if (Text == "" || Size.X <= 0)
            return;
        var layout = Fit(Size);
        var side = SideOf(Align, RightToLeft);
        if (Shadow is { } shadow)
            painter.TextBehind(layout, Area.MovedBy(new Vector2(0, FontSize / 16)), side, VerticalAlign, shadow);
        if (Outline is { } outline)
            painter.TextBehind(layout, Area, side, VerticalAlign, outline, FontSize / 6);
        painter.Text(layout, Area, side, VerticalAlign, Color);
    }

    /// <summary>0 for the left side, 1 for the right.</summary>
    internal static float SideOf(TextAlign align, bool rightToLeft) => align switch
    {
        TextAlign.Center => 0.5f,
        TextAlign.Left => 0,
        TextAlign.Right => 1,
        TextAlign.Start => rightToLeft ? 1 : 0,
        _ => rightToLeft ? 0 : 1,
    };

    // Tall letters and marks stand out of the line.
    protected internal override Rect DrawnArea => Area.Grown(FontSize * 0.3f);
}
