using System.Numerics;

namespace Brelta.Client;

/// <summary>What every screen stands on: a colour that darkens downwards, with quiet stars woven into it.</summary>
public sealed class Background(Brush color) : Node
{
    /// <summary>The day side of the game: home and everything that is reached from there.</summary>
    public static readonly Brush Home = new(Look.Teal, Look.Night);

    /// <summary>The match.</summary>
    public static readonly Brush Match = new(Look.Night, Look.DeepNight);

    static readonly Pattern stars = new(new Vector2(StarPattern.Size), StarPattern.Draw);

    public Brush Color { get; set { field = value; Redraw(); } } = color;

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color);
        painter.Fill(Area, stars);
    }
}
