/*
 * Draws a single bill from plain shapes, centred by default; MoneyStackEffect creates it, moves it
 * and destroys it.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>One paper bill in flight.</summary>
sealed class Bill : Node
{
    static readonly Vector2 size = new(76, 44);
    static readonly Brush paper = new(Color.Parse("#8FE3AE"), Color.Parse("#4CC07E"));
    static readonly Color print = Look.DarkGreen;

    public Bill() => Place = Place.Center(size.X, size.Y);

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area.MovedBy(new(0, 4)), Look.Shadow, 8);
        painter.Fill(Area, paper, 8);
        painter.Outline(Area.Grown(-4), print.Fade(0.55f), 2.5f, 5);
        painter.Circle(Area.Center, 11, print);
        painter.Circle(Area.Center, 5, paper.Top);
    }

    /// <summary>
    /// The shadow reaches 4 below the bill, so a margin of 5 takes it in.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(5);
}
