/*
 * Draws a banner with a text that shrinks to fit on one line. Show and ShowWinner set the words
 * and then call Dress, which keeps the tone that Draw paints with.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The outcome of a match in large letters on a ribbon.</summary>
public sealed class Ribbon : Node
{
    const float Tail = 70, Fold = 30;

    /// <summary>
    /// The band starts 70 from each side and the letters 140, so they keep clear of its ends. The
    /// 14 at the bottom lifts them, as the band stops 16 above the lower edge.
    /// </summary>
    readonly TextPrefab letters = new(fontSize: 74)
    {
        Weight = Weight.Bold,
        Align = TextAlign.Center,
        Color = Color.White,
        MinFontSize = Look.Heading,
        MaxLines = 1,
        Place = Place.Fill(Tail * 2, 0, Tail * 2, 14),
    };

    Tone tone = Tone.Gold;

    public Ribbon() => Add(letters);

    /// <param name="key">The key of what it says.</param>
    public void Show(string key, bool hasWon)
    {
        letters.SetLocalizedText(key);
        Dress(hasWon ? Tone.Gold : Tone.Blue);
    }

    public void ShowWinner(string name)
    {
        letters.SetText(LocalizationManager.GetFormatted("gameover.player_won", RichText.Name(name)));
        Dress(Tone.Gold);
    }

    /// <summary>
    /// Letters and ribbon have to change together: the letters take their colours at once, while
    /// the ribbon gets its own only with the next drawing, hence the call to Redraw.
    /// </summary>
    void Dress(Tone newTone)
    {
        tone = newTone;
        letters.Color = tone.Text;
        letters.Shadow = tone == Tone.Gold ? Color.White.Fade(0.5f) : tone.Edge;
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        // Two tails with a notch behind the band, in its shadow.
        var left = 0f;
        var right = Size.X;
        var top = 26f;
        var bottom = Size.Y;
        painter.Fill(Shape.Polygon(new(left, top), new(left + Tail * 2, top), new(left + Tail * 2, bottom), new(left, bottom), new(left + Fold, (top + bottom) / 2)), tone.Edge);
        painter.Fill(Shape.Polygon(new(right, top), new(right - Tail * 2, top), new(right - Tail * 2, bottom), new(right, bottom), new(right - Fold, (top + bottom) / 2)), tone.Edge);
        // Painted after the tails because it has to cover their inner halves: the left tail runs
        // from 0 to 140, and the band begins at 70.
        var band = new Rect(Tail, 0, Size.X - Tail * 2, Size.Y - 16);
        painter.Shadow(band.MovedBy(new Vector2(0, 10)), 18, 24, Look.Shadow);
        painter.Fill(band, tone.Body, 18);
        painter.Outline(band.Grown(-8), Color.White.Fade(0.45f), 3, 12);
    }

    protected override Rect DrawnArea => Area.Grown(30);
}
