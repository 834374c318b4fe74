using System.Numerics;

namespace Brelta.Client;

/// <summary>Lies over the card of a seat that is out of the match, with a stamp that says so.</summary>
sealed class BrokeOverlay : Node
{
    readonly Node stamp = new Stamp();

    public BrokeOverlay()
    {
        Active = false;
        Add(stamp);
    }

    public void Appear()
    {
        if (Active)
            return;
        (Active, Alpha, stamp.Scale) = (true, 0, new Vector2(2.2f));
        this.FadeTo(1, 0.3);
        stamp.ScaleTo(1, 0.35, Ease.InCubic);
    }

    protected override void Draw(Painter painter) => painter.Fill(new Rect(0, 0, Size.X, Size.Y), Look.Night.Fade(0.66f), Look.CardRadius);

    sealed class Stamp : Node
    {
        public Stamp()
        {
            (Place, Turn) = (Place.Center(330, 96), -7);
            Add(new TextPrefab("game.bankrupt", 52) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MinFontSize = Look.Small, Place = Place.Fill(20, 0) });
        }

        protected override void Draw(Painter painter)
        {
            var area = new Rect(0, 0, Size.X, Size.Y);
            painter.Fill(area, Look.DarkRed.Fade(0.88f), 20);
            painter.Outline(area.Grown(-7), Color.White.Fade(0.85f), 4, 14);
        }
    }
}
