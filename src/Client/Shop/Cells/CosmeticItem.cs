namespace Brelta.Client;

/// <summary>A small card with one cosmetic and its name. It takes the size that it is given.</summary>
public class CosmeticItem : Pressable
{
    protected readonly Showcase showcase = new() { Grow = 1 };
    protected readonly TextPrefab title = new(fontSize: Look.Small) { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 20, Height = 50 };
    protected readonly Column parts;

    public CosmeticItem()
    {
        Height = 280;
        parts = Add(new Column { Padding = new Edges(12, 12, 12, 12 + Look.Edge), Gap = 6, Children = [showcase, title] });
    }

    /// <summary>A golden frame.</summary>
    public bool IsChosen { get; set { field = value; Redraw(); } }

    public string Title => title.GetText();

    public void InitializeItem(CosmeticItemData? item)
    {
        showcase.Show(item?.config);
        title.SetText(item?.LocalizedName);
    }

    // An edge in place of a shadow: there may be fifty of these in a list that scrolls.
    protected override void Draw(Painter painter)
    {
        var body = Area with { Height = Size.Y - Look.Edge };
        var foot = 2 * Look.CardRadius + Look.Edge;
        painter.Fill(new Rect(0, Size.Y - foot, Size.X, foot), IsChosen ? Tone.Gold.Edge : Tone.White.Edge, Look.CardRadius);
        painter.Fill(body, Color.White, Look.CardRadius);
        if (IsChosen)
            painter.Outline(body, Look.Gold, 8, Look.CardRadius);
    }
}
