using System.Numerics;

namespace Brelta.Client;

/// <summary>The back of a seat's card: a star around an unknown player, inside a golden line.</summary>
sealed class LobbyCardBack : Node
{
    static readonly Pattern stars = new(new Vector2(StarPattern.Size), StarPattern.Draw);

    /// <summary>The star moves up, for a button.</summary>
    public bool MakesRoomBelow { get; set { field = value; Redraw(); } } = true;

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 8)), Look.CardRadius, 24, Look.Shadow);
        painter.Clip(Area, Look.CardRadius);
        painter.Fill(Area, new Brush(Look.DarkBlue, Look.Night));
        painter.Fill(Area, stars);
        painter.EndClip();
        painter.Outline(Area.Grown(-16), Look.Gold.Fade(0.7f), 4, Look.CardRadius - 12);
        var middle = new Vector2(Size.X / 2, MakesRoomBelow ? 172 : Size.Y / 2);
        painter.Fill(Shape.Star(middle, 8, 112, 86), Color.White.Fade(0.14f));
        painter.Outline(Shape.Star(middle, 8, 112, 86), Look.Gold.Fade(0.7f), 4);
        painter.Picture(Host.Content.Picture("icon-account"), Rect.Around(middle, new Vector2(130)), Color.White.Fade(0.55f));
    }

    protected override Rect DrawnArea => Area.Grown(34);
}
