using System.Numerics;

namespace Brelta.Client;

/// <summary>One paper bill in flight.</summary>
sealed class Bill : Node
{
    static readonly Vector2 size = new(76, 44);
    static readonly Brush paper = new(Color.Parse("#8FE3AE"), Color.Parse("#4CC07E"));
    static readonly Color print = Color.Parse("#1F8F50");

    public Bill() => Place = Place.Center(size.X, size.Y);

    protected override void Draw(Painter painter)
    {
        var area = new Rect(0, 0, Size.X, Size.Y);
        painter.Fill(area.MovedBy(new(0, 4)), Look.Shadow, 8);
        painter.Fill(area, paper, 8);
        painter.Outline(area.Grown(-4), print.Fade(0.55f), 2.5f, 5);
        painter.Circle(area.Center, 11, print);
        painter.Circle(area.Center, 5, paper.Top);
    }

    protected override Rect DrawnArea => new Rect(0, 0, Size.X, Size.Y).Grown(5);
}
