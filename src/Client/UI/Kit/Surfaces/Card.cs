namespace Brelta.Client;

/// <summary>A light surface with rounded corners that carries something; with <see cref="Node.Pressed"/> it can be pressed.</summary>
public class Card : Pressable
{
    static readonly Brush paper = new(Color.White, Look.Cream);

    public Card(params ReadOnlySpan<Node> parts)
    {
        Padding = 24;
        foreach (var part in parts)
            Add(part);
    }

    public Brush Body { get; set { field = value; Redraw(); } } = paper;

    public float Radius { get; set { field = value; Redraw(); } } = Look.CardRadius;

    /// <summary>A golden frame: the seat on turn, the thing that is chosen.</summary>
    public bool Selected { get; set { field = value; Redraw(); } }

    protected override void Draw(Painter painter)
    {
        painter.Kept((nameof(Card), Body, Radius), Area.Grown(34), () =>
        {
            painter.Shadow(Area.MovedBy(new(0, 8)), Radius, 24, Look.Shadow);
            painter.Fill(Area, Body, Radius);
        });
        if (Selected)
            painter.Outline(Area.Grown(6), Look.Gold, 8, Radius + 6);
    }

    protected override Rect DrawnArea => Area.Grown(34);
}
