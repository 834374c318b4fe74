namespace Brelta.Client;

/// <summary>A white field on a profile's paper.</summary>
public class ProfilePane : Column
{
    public ProfilePane() => Padding = new Edges(16, 12);

    protected override void Draw(Painter painter) => painter.Fill(Area, Color.White, Look.RowRadius);
}
