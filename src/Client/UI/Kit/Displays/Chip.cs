/*
 * Lines up the given parts in a floating row and paints a pill in the tone behind them. The
 * constructor overwrites the size, weight, colour and line height of texts passed directly as
 * parts.
 */
namespace Brelta.Client;

/// <summary>A small tag with a white rim, which hangs on the corner of something.</summary>
public class Chip : Row
{
    readonly Tone tone;

    public Chip(Tone tone, params Node[] parts)
    {
        this.tone = tone;
        Floats = true;
        Layer = 1;
        Along = Align.Center;
        Gap = 6;
        Children = parts;
        foreach (var letters in parts.OfType<TextPrefab>())
        {
            // Pictures count as parts too, so a text beside a lock gets Small, and a text alone
            // Tiny.
            letters.FontSize = parts.Length > 1 ? Look.Small : Look.Tiny;
            letters.Weight = Weight.Bold;
            letters.Color = tone.Text;
            letters.LineHeight = 1.2f;
        }
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.White, Size.Y / 2);
        painter.Fill(Area.Grown(-3), tone.Body, Size.Y / 2 - 3);
    }
}
