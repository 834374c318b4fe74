namespace Brelta.Client;

/// <summary>The red mark on the corner of something that has news: a number, or a dot when nobody counts.</summary>
public sealed class Badge : Node
{
    const float DotSize = 34;
    const float NumberSize = 52;

    readonly TextPrefab letters = new(fontSize: 30) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center };

    public Badge()
    {
        Floats = true;
        Layer = 10;
        Add(letters);
        ShowDot();
    }

    public void ShowDot() => Show("", DotSize);

    /// <summary>The highest number that is written out; beyond it the badge says "99+".</summary>
    public int MaxCount { get; init; } = 99;

    /// <summary>Shows a number, and hides at 0.</summary>
    public void ShowCount(int count)
    {
        var text = count > MaxCount ? $"{MaxCount}+" : count.ToString();
        Show(text, NumberSize + (text.Length - 1) * 14);
        Active = count > 0;
    }

    void Show(string text, float width)
    {
        letters.SetText(text);
        var height = text == "" ? DotSize : NumberSize;
        Place = Place.TopEnd(width, height, -width * 0.3f, -height * 0.3f);
        Active = true;
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.White, Size.Y / 2);
        painter.Fill(Area.Grown(-4), Tone.Red.Body, Size.Y / 2 - 4);
    }
}
