namespace Brelta.Client;

/// <summary>One line of a list: <c>new RowCard(new Image("key"), name, price) { Pale = i % 2 == 1 }</c></summary>
public class RowCard : Pressable
{
    static readonly Color pale = Color.Mix(Look.Cream, Color.White, 0.3f);

    public RowCard(params ReadOnlySpan<Node> parts)
    {
        Line = Add(new Row { Gap = 20, Padding = new Edges(28, 14) });
        foreach (var part in parts)
            Line.Add(part);
    }

    /// <summary>What holds its parts, for rows that add some later.</summary>
    protected Row Line { get; }

    /// <summary>Every second row is, so that the eye keeps its line.</summary>
    public bool Pale { get; set { field = value; Redraw(); } }

    protected override void Draw(Painter painter) => painter.Fill(Area, Pale ? pale : Color.White, Look.RowRadius);
}
