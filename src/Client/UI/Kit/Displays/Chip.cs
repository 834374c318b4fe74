namespace Brelta.Client;

/// <summary>A small tag with a white rim, which hangs on the corner of something.</summary>
public class Chip : Row
{
    readonly Tone tone;

    public Chip(Tone tone, params Node[] parts)
    {
        (this.tone, Floats, Layer, Along, Gap, Children) = (tone, true, 1, Align.Center, 6, parts);
        foreach (var letters in parts.OfType<TextPrefab>())
            (letters.FontSize, letters.Weight, letters.Color, letters.LineHeight) = (parts.Length > 1 ? Look.Small : Look.Tiny, Weight.Bold, tone.Text, 1.2f);
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.White, Size.Y / 2);
        painter.Fill(Area.Grown(-3), tone.Body, Size.Y / 2 - 3);
    }
}
