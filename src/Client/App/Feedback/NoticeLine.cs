using System.Numerics;

namespace Brelta.Client;

/// <summary>One line of text on a dark pill, readable over everything. It is as wide as its text needs.</summary>
sealed class NoticeLine : Row
{
    const float Widest = 980;
    const double SecondsToReadALetter = 0.05;

    readonly Label label = new("", Look.Body) { Weight = Weight.Bold, Wrap = true };
    readonly Image icon = new() { Width = 52, Height = 52 };

    public NoticeLine()
    {
        Active = false;
        Gap = 18;
        Padding = new Edges(44, 20);
        Add(icon, label);
    }

    public double SecondsToRead => SecondsToReadALetter * label.Text.Length;

    /// <summary>Ready to appear: at its place, transparent, and free of whatever moved it before.</summary>
    public void Prepare(string text, NoticeKind kind)
    {
        Host.Tweens.Kill(this);
        label.Text = text;
        label.Color = kind.Color;
        icon.Active = kind.Icon is not null;
        if (kind.Icon is not null)
            icon.Picture = Host.Content.Picture(kind.Icon);
        icon.Tint = kind.Color;
        Offset = Vector2.Zero;
        Alpha = 0;
        Active = true;
        // Toast and error line share a place, and the older may still stand there.
        Parent!.SiblingIndex = int.MaxValue;
        var size = Measure(new Vector2(Widest, 600));
        Place = Place.Center(size.X, Math.Max(100, size.Y));
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 10)), 50, 36, Look.Shadow);
        painter.Fill(Area, Look.DeepNight.Fade(0.94f), 50);
        painter.Outline(Area, Color.White.Fade(0.14f), 3, 50);
    }

    protected override Rect DrawnArea => Area.Grown(50);
}
