/*
 * Paints one chance card and lays its emblem and text over the paint as child nodes. Draw reads
 * Config, through Kind, and IsFaceUp, so both setters ask for a redraw. AnimationChanceCardPanel
 * sets the two together while the turning card has no width, which keeps the change of side out of
 * sight.
 */
using System.Numerics;
using System.Text.RegularExpressions;

namespace Brelta.Client;

/// <summary>One chance card, from either side.</summary>
sealed partial class ChanceCardFace : Node
{
    const float Radius = 56;

    static readonly Brush paper = new(Color.White, Look.DeepCream);

    /// <summary>
    /// Starts 430 below the top and ends 50 above the bottom, which leaves 320 of the 800 units of
    /// height.
    /// </summary>
    readonly TextPrefab tileDescription = new(fontSize: Look.Heading + 4) { Wrap = true, Align = TextAlign.Center, Weight = Weight.Bold, LineHeight = 1.5f, Place = Place.Fill(64, 430, 64, 50), MinFontSize = Look.Body };
    readonly Node front = new() { Active = false };

    /// <param name="verdict">Stands above the picture, which then makes room for it.</param>
    public ChanceCardFace(Verdict? verdict = null)
    {
        Place = Place.Center(AnimationChanceCardPanel.CardWidth, AnimationChanceCardPanel.CardHeight);
        var emblem = new Emblem(this);
        front.Add(new Column { Place = Place.Top(370, sides: 40, y: 65), Gap = 8, Along = Align.Center, Children = verdict is null ? [emblem] : [verdict, emblem] }, tileDescription);
        Add(front);
    }

    public ChanceCardConfig? Config
    {
        get;
        set
        {
            field = value;
            // Without a config the text is emptied, so no words of an earlier card stay behind.
            tileDescription.SetText(InLines(value?.description ?? ""));
            Redraw();
        }
    }

    public bool IsFaceUp { get; set { field = value; front.Active = value; Redraw(); } }

    (string Picture, Color Color) Kind => Config?.ChanceType switch
    {
        ChanceType.Move => ("footprints", Look.Blue),
        ChanceType.GetMoney => ("money-bag", Look.Green),
        ChanceType.GiveMoney => ("money-with-wings", Look.Red),
        _ => ("question", Look.Gold),
    };

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 16)), Radius, 60, Look.Shadow);
        painter.Fill(Area, Color.White, Radius);
        // The back is the same for each kind of card, so a card without a config can lie face
        // down.
        if (!IsFaceUp)
        {
            painter.Fill(Area.Grown(-26), ChanceCard.Back, Radius - 16);
            painter.Picture(Host.Content.Picture("question"), Area.Grown(-150));
            return;
        }

        painter.Fill(Area.Grown(-16), paper, Radius - 10);
        painter.Outline(Area.Grown(-16), Kind.Color, 10, Radius - 10);
    }

    /// <summary>
    /// The shadow lies 16 lower and spreads 60, so it reaches about 76 past the card; a larger
    /// shadow needs a larger margin here.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(80);

    /// <summary>What has happened, and what to do about it, each begin a line.</summary>
    public static string InLines(string sentences) => SentenceEnd().Replace(sentences, "\n");

    /// <summary>
    /// Matches only the space, so the mark before it stays: "Pay 50. Go on!" becomes two lines,
    /// while "1.5" stays whole.
    /// </summary>
    [GeneratedRegex("(?<=[.!]) ")]
    private static partial Regex SentenceEnd();

    /// <summary>The picture on its disc, smaller where something else needs the room.</summary>
    sealed class Emblem(ChanceCardFace card) : Node
    {
        protected override Vector2 MeasureContent(Vector2 available) => new(300);

        protected override void Draw(Painter painter)
        {
            var (picture, color) = card.Kind;
            // Measured by the height, which shrinks when a verdict shares the column: 300 gives a
            // radius of 150 and a picture of 210.
            painter.Circle(Area.Center, Size.Y / 2, color.Fade(0.18f));
            painter.Picture(Host.Content.Picture(picture), Rect.Around(Area.Center, new Vector2(0.7f * Size.Y)));
        }
    }
}
