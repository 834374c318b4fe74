/*
 * Lays out a message above the answers that its owner adds, and draws paper with a medal centred
 * on its top edge. Half of the medal therefore lies outside the sheet, which the padding and the
 * drawn area both allow for.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The paper of short dialogs: a picture in a medal that looks over the edge, a message, and whatever answers it.</summary>
public sealed class MessageSheet : Column
{
    const float MedalSize = 210;

    static readonly Brush paper = new(Color.White, Look.DeepCream);

    readonly Tone tone;

    public MessageSheet(string picture, Tone tone)
    {
        this.tone = tone;
        Blocks = true;
        Width = 880;
        Gap = 48;
        // The top keeps 210 / 2 + 44 = 149 free, so the text starts 44 below the medal.
        Padding = new Edges(54, MedalSize / 2 + 44, 54, 50);
        Add(Message, new Image(picture) { Floats = true, Place = Place.TopCenter(MedalSize * 0.62f, MedalSize * 0.62f, y: -MedalSize * 0.31f) });
    }

    public TextPrefab Message { get; } = new(fontSize: 50) { Wrap = true, Align = TextAlign.Center, Weight = Weight.Bold, LineHeight = 1.45f };

    protected override void Draw(Painter painter)
    {
        var middle = new Vector2(Size.X / 2, 0);
        painter.Shadow(Area.MovedBy(new(0, 16)), Look.SheetRadius, 60, Look.Shadow);
        painter.Fill(Area, paper, Look.SheetRadius);
        painter.Circle(middle, MedalSize / 2, Color.White);
        // The radius of 93 inside 105 leaves a white ring 12 wide.
        painter.Circle(middle, MedalSize / 2 - 12, tone.Body);
    }

    protected override Rect DrawnArea => Area.Grown(MedalSize / 2);
}
