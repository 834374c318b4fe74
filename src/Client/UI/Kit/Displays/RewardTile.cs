namespace Brelta.Client;

/// <summary>An amount of something that was or can be won, under its picture: <c>new RewardTile("coin", "gameover.coins") { Value = 220 }</c></summary>
public class RewardTile : Stack
{
    protected readonly Node background = new Pane { Floats = true };
    protected readonly Image icon;
    protected readonly Counter text = new() { FontSize = 52, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 30 };

    /// <param name="name">The key of its name; null where the picture says enough.</param>
    public RewardTile(string picture, string? name = null)
    {
        Grow = 1;
        icon = new Image(picture) { Width = 92, Height = 92 };
        var parts = new Column { Padding = new Edges(8, 16, 8, 12), Gap = 2, Along = Align.Center };
        parts.Add(new Row { Along = Align.Center, Children = [icon] }, text);
        if (name is not null)
            parts.Add(new TextPrefab(name, Look.Tiny) { Color = Look.SoftInk, Align = TextAlign.Center, MaxLines = 1, MinFontSize = 20 });
        Add(background, parts);
    }

    /// <summary>Below 0 it shows as a loss.</summary>
    public long Value
    {
        get => text.Value;
        set
        {
            text.Prefix = value < 0 ? "" : "+";
            text.Color = value < 0 ? Look.DarkRed : Look.Price;
            text.Value = value;
        }
    }

    sealed class Pane : Node
    {
        protected override void Draw(Painter painter) => painter.Fill(Area, Color.White.Fade(0.75f), Look.RowRadius);
    }
}
