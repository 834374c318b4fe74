/*
 * Draws its text in faded white with a slanted red line across it.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>What a pack cost before its discount.</summary>
sealed class StruckPrice : TextPrefab
{
    public StruckPrice()
    {
        FontSize = Look.Small;
        Color = Color.White.Fade(0.7f);
        Align = TextAlign.Center;
        LineHeight = 1.2f;
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        // The width is an estimate: ten characters at size 40 give 120 to each side. Empty text
        // gives 0 and no line.
        var half = Text.Length * FontSize * 0.3f;
        if (half > 0)
            painter.Line(Area.Center - new Vector2(half, 0), Area.Center + new Vector2(half, -6), Look.Red, 3);
    }
}
