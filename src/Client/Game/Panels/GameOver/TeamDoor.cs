using System.Numerics;

namespace Brelta.Client;

/// <summary>One half of the wall behind the standings of two teams. Where the halves meet they make a seal.</summary>
public sealed class TeamDoor : Node
{
    readonly Background wall = new(Background.Match);
    readonly Seal seal;

    /// <param name="isTop">Meets the other one with its lower edge.</param>
    public TeamDoor(bool isTop)
    {
        Active = false;
        seal = new Seal(isTop);
        Add(wall, new Seam(isTop), seal);
    }

    public PlayerColorType Team
    {
        get;
        set
        {
            field = value;
            var color = Look.Of(value);
            wall.Color = new Brush(Color.Mix(color, Look.Night, 0.3f), Color.Mix(color, Look.DeepNight, 0.55f));
        }
    }

    /// <summary>Makes room for the players, who come to stand over it.</summary>
    public void FadeSeal(double delay) => seal.FadeTo(0, 0.3).After(delay).OnRealTime();

    sealed class Seam(bool isTop) : Node
    {
        const float Thickness = 14;

        protected override void Draw(Painter painter)
        {
            var edge = new Rect(0, isTop ? Size.Y - Thickness : 0, Size.X, Thickness);
            painter.Fill(edge, Look.DarkGold);
            painter.Fill(edge with { Y = edge.Y + (isTop ? Thickness / 2 : 0), Height = Thickness / 2 }, Look.Gold);
        }
    }

    sealed class Seal(bool isTop) : Node
    {
        const float Radius = 160;

        protected override void Draw(Painter painter)
        {
            var middle = new Vector2(Size.X / 2, isTop ? Size.Y : 0);
            painter.Clip(Area);
            painter.Circle(middle, Radius, Look.DarkGold);
            painter.Circle(middle, Radius - 12, Look.Gold);
            painter.Circle(middle, Radius - 34, Look.Cream);
            painter.Picture(Host.Content.Picture("swords"), Rect.Around(middle, new Vector2(Radius)));
            painter.EndClip();
        }
    }
}
