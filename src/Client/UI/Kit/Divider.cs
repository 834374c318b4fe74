namespace Brelta.Client;

/// <summary>A quiet line between two parts of a column.</summary>
public sealed class Divider : Node
{
    public Divider() => Height = 4;

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Hollow, 2);
}
