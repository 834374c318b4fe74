using System.Numerics;

namespace Brelta.Client;

/// <summary>One line of text on a dark pill, readable over everything. It is as wide as its text needs.</summary>
sealed class NoticeLine : Node
{
    const float Padding = 48;
    const float Widest = 960;

    static readonly Brush night = Color.Parse("#0B2138").Fade(0.92f);

    readonly Label label = new("", 38) { Weight = Weight.Bold, Wrap = true, Align = TextAlign.Center, Place = Place.Fill(Padding, 12) };

    public NoticeLine()
    {
        Active = false;
        Add(label);
    }

    /// <summary>Ready to appear: at its place, transparent, and free of whatever moved it before.</summary>
    public void Prepare(string text, Color color)
    {
        Host.Tweens.Kill(this);
        label.Text = text;
        label.Color = color;
        Offset = Vector2.Zero;
        Alpha = 0;
        Active = true;
        var size = label.Measure(new Vector2(Widest - 2 * Padding, 400));
        Place = Place.Center(size.X + 2 * Padding + 2, Math.Max(96, size.Y + 40));
    }

    protected override void Draw(Painter painter) => painter.Fill(new Rect(0, 0, Size.X, Size.Y), night, radius: 48);
}
