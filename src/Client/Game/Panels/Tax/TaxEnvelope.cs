/*
 * Draws an envelope that is open or closed for its whole life, as the constructor was told. Draw
 * paints from back to front: the shadow, the raised flap and the letter if open, the body over
 * them, the folds, and on a closed one the lowered flap with its seal. The amount is a child of
 * the open envelope alone.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The letter of the tax office. Open, it shows how much is due.</summary>
sealed class TaxEnvelope : Node
{
    /// <summary>
    /// The body starts this far down to leave room for the raised flap, whose tip reaches 110 - 96
    /// = 14.
    /// </summary>
    const float BodyTop = 110;
    const float FlapDepth = 96;

    static readonly Brush paper = new(Color.Parse("#F3E2BF"), Color.Parse("#E3C58B"));
    static readonly Color fold = Color.Parse("#C9A261");

    readonly bool isOpen;
    readonly TextPrefab amount = new(fontSize: 44) { Weight = Weight.Bold, Color = Look.DarkRed, Align = TextAlign.Center, Place = Place.Top(60, 70, 38) };

    public TaxEnvelope(bool isOpen)
    {
        this.isOpen = isOpen;
        Place = Place.Center(360, 300);
        if (isOpen)
            Add(amount);
    }

    public int Amount { set => amount.SetText(LocalizationManager.FormatNumber(value)); }

    protected override void Draw(Painter painter)
    {
        var body = new Rect(0, BodyTop, Size.X, Size.Y - BodyTop);
        var middle = Size.X / 2;
        painter.Shadow(body.MovedBy(new(0, 8)), 22, 24, Look.Shadow);
        if (isOpen)
        {
            painter.Fill(Shape.Polygon(new(6, BodyTop + 14), new(middle, BodyTop - FlapDepth), new(Size.X - 6, BodyTop + 14)), Color.Mix(fold, Color.White, 0.25f));
            // The letter spans 22 to 202 in height and the body painted next starts at 110, so its
            // upper 88 stay in view and it seems to stick out of the envelope.
            painter.Fill(new Rect(50, 22, Size.X - 100, 180), Color.White, 12);
        }

        painter.Fill(body, paper, 22);
        Vector2 left = new(10, body.Bottom - 12), right = new(Size.X - 10, body.Bottom - 12);
        painter.Line(left, new(middle - 30, BodyTop + 100), fold, 4);
        painter.Line(right, new(middle + 30, BodyTop + 100), fold, 4);
        if (!isOpen)
        {
            painter.Fill(Shape.Polygon(new(4, BodyTop + 8), new(Size.X - 4, BodyTop + 8), new(middle, BodyTop + 8 + FlapDepth)), Color.Mix(fold, Color.White, 0.4f));
            painter.Circle(new(middle, BodyTop + FlapDepth - 4), 24, Look.Red);
        }
        else
        {
            painter.Line(new(14, BodyTop + 10), new(middle, BodyTop + 110), fold, 4);
            painter.Line(new(Size.X - 14, BodyTop + 10), new(middle, BodyTop + 110), fold, 4);
        }
    }

    /// <summary>
    /// The shadow lies 8 below the body and so leaves the node's own area.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(34);
}
