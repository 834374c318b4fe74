namespace Brelta.Client;

/// <summary>The player's pawn, on the golden sun that marks it in a match too.</summary>
sealed class PathPawn : Node
{
    public Picture? Face { get; set { field = value; Redraw(); } }

    protected override Rect DrawnArea => Area.Grown(24);

    protected override void Draw(Painter painter)
    {
        var radius = Size.X / 2;
        painter.Fill(Shape.Star(Area.Center, 12, radius * 1.42f, radius * 1.14f), Look.DeepNight);
        painter.Fill(Shape.Star(Area.Center, 12, radius * 1.32f, radius * 1.07f), Look.Gold);
        if (Face is { } face)
            painter.Picture(face, Area);
    }
}
