/*
 * Paints stripes in the given color and cream by turns, each ending in a round hem with a shadow,
 * behind a card that bears the title.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The striped roof of a market stall, with a sign on it.</summary>
sealed class Awning : Node
{
    const int Stripes = 11;

    readonly Color color;

    public Awning(string title, Color color)
    {
        this.color = color;
        Height = 150;
        Layer = 1;
        var name = new TextPrefab(title, Look.Title) { Weight = Weight.Bold, Color = Tone.Gold.Text, Align = TextAlign.Center, MinFontSize = Look.Body };
        Add(new Card(name) { Place = Place.TopCenter(480, 104, y: 14), Padding = new Edges(24, 0), Body = Tone.Gold.Body });
    }

    protected override void Draw(Painter painter)
    {
        var width = Size.X / Stripes;
        for (var i = 0; i < Stripes; i++)
        {
            var cloth = i % 2 == 0 ? color : Look.Cream;
            // Half a stripe above the lower edge, so that the round end just touches it: a width
            // of 1100 gives stripes of 100 and a center at 100 of 150.
            var hem = new Vector2((i + 0.5f) * width, Size.Y - width / 2);
            painter.Circle(hem + new Vector2(0, 8), width / 2, Look.Shadow);
            painter.Circle(hem, width / 2, cloth);
            painter.Fill(new Rect(i * width, 0, width + 0.5f, hem.Y), new Brush(Color.Mix(cloth, Look.DeepNight, 0.25f), cloth));
        }
    }

    protected override Rect DrawnArea => Area.Grown(10);
}
