namespace Brelta.Client;

/// <summary>How far something has come, from where reading begins.</summary>
public sealed class ProgressBar : Node
{
    public ProgressBar() => Height = 28;

    /// <summary>From 0 to 1.</summary>
    public float Value { get; set { field = Math.Clamp(value, 0, 1); Redraw(); } }

    public Brush Color { get; set { field = value; Redraw(); } } = Tone.Gold.Body;

    public Color Rail { get; set { field = value; Redraw(); } } = Look.Hollow;

    public Tween MoveTo(float value, double seconds = 0.5) => Tween.Value(this, Value, value, seconds, now => Value = now, Ease.OutCubic);

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Rail, Size.Y / 2);
        if (Value <= 0)
            return;
        // Never shorter than its round ends, so that a little is seen as something.
        var length = Math.Max(Size.Y, Size.X * Value);
        var bar = Area with { X = RightToLeft ? Size.X - length : 0, Width = length };
        painter.Fill(bar, Color, Size.Y / 2);
        painter.Fill(new Rect(bar.X + Size.Y / 3, bar.Y + Size.Y * 0.18f, bar.Width - Size.Y / 1.5f, Size.Y * 0.24f), Engine.Color.White.Fade(0.4f), Size.Y * 0.12f);
    }
}
