/*
 * Draws a red pill with a percentage, which the owner passes to Show; the owner also decides
 * through Active whether it is seen.
 */
using System.Globalization;

namespace Brelta.Client;

/// <summary>The red tag that says how much is taken off.</summary>
public sealed class DiscountTag : Stack
{
    readonly TextPrefab letters;

    public DiscountTag(float fontSize = Look.Small)
    {
        Padding = new Edges(fontSize * 0.5f, 0);
        letters = Add(new TextPrefab(fontSize: fontSize) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MinFontSize = 20 });
    }

    /// <summary>
    /// At most one decimal, with a point in any culture: 20 gives "20" and 12.34 gives "12.3".
    /// </summary>
    public void Show(float percent) => letters.SetText(LocalizationManager.GetFormatted("common.off", percent.ToString("0.#", CultureInfo.InvariantCulture)));

    protected override void Draw(Painter painter) => painter.Fill(Area, Tone.Red.Body, Size.Y / 2);
}
