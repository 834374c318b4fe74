/*
 * Draws the stamp that closes an auction. It is built inactive, ComeDown makes it appear, and the
 * owning panel hides it again through Active.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Ends an auction. It falls on the buttons, and leaves the winner to be seen.</summary>
sealed class SoldStamp : Node
{
    const double ComeDownSeconds = 0.12;

    public SoldStamp()
    {
        Floats = true;
        Layer = 5;
        Active = false;
        Turn = -2;
        Place = Place.BottomCenter(750, 184, y: 10);
        Add(new TextPrefab("auction.sold", 90) { Weight = Weight.Bold, Color = Look.DarkRed, Align = TextAlign.Center, MinFontSize = 60, Place = Place.Fill(30, 14) });
    }

    public void ComeDown()
    {
        Active = true;
        // The start values are set before the tweens: it shrinks from 1.4 to 1 while fading in,
        // and OutBack carries it slightly past 1 before it settles.
        Alpha = 0;
        Scale = new Vector2(1.4f);
        this.FadeTo(1, ComeDownSeconds);
        this.ScaleTo(1, ComeDownSeconds, Ease.OutBack);
        AudioManager.Play("Stamp");
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.White, 36);
        painter.Outline(Area.Grown(-12), Look.DarkRed, 10, 28);
    }
}
