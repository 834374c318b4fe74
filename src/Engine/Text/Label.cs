using System.Numerics;

namespace Brelta.Engine;

/// <summary>
/// A text. It joins and orders Persian, English and mixtures, and may hold tags (<see cref="RichText"/>);
/// texts that players wrote go through <see cref="RichText.Escape"/>.
/// </summary>
public partial class Label : Node
{
    TextLayout? natural;
    TextLayout? placed;
    (Vector2 Room, bool PersianInterface) placedFor;
    bool naturalPersian;
    bool isMeasured;

    public Label(string text = "", float fontSize = 38)
    {
        Text = text;
        FontSize = fontSize;
    }

    public string Text { get; set { if (field != value) { field = value; Reset(); } } } = "";

    public float FontSize { get; set { if (field != value) { field = value; Reset(); } } }

    public Weight Weight { get; set { if (field != value) { field = value; Reset(); } } }

    public Color Color { get; set { if (field != value) { field = value; Redraw(); } } } = Color.Black;

    /// <summary>A darker copy just below the letters, which lifts them from a coloured ground.</summary>
    public Color? Shadow { get; set { if (field != value) { field = value; Redraw(); } } }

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

    protected override Vector2 MeasureContent(Vector2 available)
    {
        isMeasured = true;
        var size = (Wrap ? Fit(available) : Natural).Size;
        return new Vector2(MathF.Ceiling(size.X), size.Y);
    }

    void Reset()
    {
        natural = null;
        placed = null;
        // Only a container that asked for the size has to ask again.
        if (isMeasured)
            Relayout();
        Redraw();
    }

    /// <summary>The text on as many lines as it has itself, however wide.</summary>
    TextLayout Natural
    {
        get
        {
            var persian = RightToLeft;
            if (natural is null || naturalPersian != persian)
                (natural, naturalPersian) = (Set(FontSize), persian);
            return natural;
        }
    }

    TextLayout Set(float fontSize, float? width = null, int? maxLines = null)
    {
        var rightToLeft = Reading.IsRightToLeft(Text, RightToLeft);
        var spans = RichText.Parse(Text, fontSize, Weight);
        if (rightToLeft)
            spans = [.. spans.Select(span => span with { Text = Reading.KeepSigns(span.Text) })];
        return Host.Own<Typesetter>().Set(spans, rightToLeft, LineHeight, width, maxLines);
    }

    TextLayout Fit(Vector2 room)
    {
        if (placed is null || placedFor != (room, RightToLeft))
            (placed, placedFor) = (FitAnew(room), (room, RightToLeft));
        return placed;
    }

    TextLayout FitAnew(Vector2 room)
    {
        // A measured width comes back rounded; half a unit more never shows.
        var width = room.X + 0.5f;
        var whole = Natural;
        if (whole.Size.X <= width && whole.Lines.Count <= LinesIn(room.Y, FontSize))
            return whole;

        if (!Wrap)
        {
            var size = FontSize;
            if (MinFontSize is { } smallest)
                size = Math.Clamp(FontSize * room.X / whole.Size.X, Math.Min(smallest, FontSize), FontSize);
            return Set(size, width, LinesIn(room.Y, size));
        }

        var layout = Set(FontSize, width, LinesIn(room.Y, FontSize));
        if (layout.IsCut && MinFontSize is { } least && least < FontSize)
        {
            var (low, high) = (least, FontSize);
            layout = Set(low, width, LinesIn(room.Y, low));
            while (high - low > 0.5f)
            {
                var middle = (low + high) / 2;
                var attempt = Set(middle, width, LinesIn(room.Y, middle));
                if (attempt.IsCut)
                    high = middle;
                else
                    (low, layout) = (middle, attempt);
            }
        }

        return layout;
    }

    /// <summary>How many lines of this size may be shown in this height.</summary>
    int LinesIn(float height, float fontSize)
    {
        var atMost = Wrap ? MaxLines ?? int.MaxValue : Natural.Lines.Count;
        // A line may stand out a little: its outermost parts are empty.
        var fitting = (int)Math.Clamp(height / (fontSize * LineHeight) + 0.25f, 1, 1000);
        return Math.Min(atMost, fitting);
    }

    protected internal override void Draw(Painter painter)
    {
        if (Text == "" || Size.X <= 0)
            return;
        var (layout, room, side) = (Fit(Size), new Rect(0, 0, Size.X, Size.Y), SideOf(Align, RightToLeft));
        if (Shadow is { } shadow)
            painter.Text(layout, room.MovedBy(new Vector2(0, FontSize / 16)), side, VerticalAlign, shadow);
        painter.Text(layout, room, side, VerticalAlign, Color);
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
    protected internal override Rect DrawnArea => new Rect(0, 0, Size.X, Size.Y).Grown(FontSize * 0.3f);
}
