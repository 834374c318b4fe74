namespace Brelta.Client;

/// <summary>A pale pane on a sheet, with a small heading over what stands in it.</summary>
public sealed class TitledPane : Column
{
    public TitledPane(string? title, Node content)
    {
        Padding = new Edges(16, 14, 16, 20);
        Gap = 8;
        Title = new TextPrefab(title, Look.Small) { Color = Look.SoftInk, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = Look.Tiny };
        Add(Title, content);
    }

    public TextPrefab Title { get; }

    protected override void Draw(Painter painter) => painter.Fill(Area, Color.White.Fade(0.7f), Look.CardRadius);
}
