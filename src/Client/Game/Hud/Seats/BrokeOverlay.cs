/*
 * Darkens a seat's card and lands a tilted stamp on it. The node is built hidden, and Appear shows
 * it; once Active is cleared from outside, the next Appear plays the entrance again.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Lies over the card of a seat that is out of the match, with a stamp where its money was.</summary>
sealed class BrokeOverlay : Node
{
    readonly Node stamp = new Stamp();

    public BrokeOverlay()
    {
        Floats = true;
        Active = false;
        Add(stamp);
    }

    public void Appear()
    {
        // A repeated call while the overlay is in sight must not send it back to transparent.
        if (Active)
            return;
        Active = true;
        Alpha = 0;
        // Starts at 2.2 times its size and shrinks to 1, landing just after the fade ends.
        stamp.Scale = new Vector2(2.2f);
        this.FadeTo(1, 0.3);
        stamp.ScaleTo(1, 0.35, Ease.InCubic);
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Night.Fade(0.55f), Look.CardRadius);

    sealed class Stamp : Node
    {
        public Stamp()
        {
            Place = Place.BottomEnd(286, 84, 12, 14);
            Turn = -5;
            Add(new TextPrefab("game.bankrupt", 46) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MinFontSize = Look.Small, Place = Place.Fill(20, 0) });
        }

        protected override void Draw(Painter painter)
        {
            painter.Fill(Area, Look.DarkRed.Fade(0.88f), 20);
            painter.Outline(Area.Grown(-7), Color.White.Fade(0.85f), 4, 14);
        }
    }
}
