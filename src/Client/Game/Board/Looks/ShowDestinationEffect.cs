/*
 * Fades a frame and a pin in and out over a tile and lets them breathe while shown. SetActive runs
 * the motion, with breath as its state: null while hidden or fading out. Seat only picks the
 * colour for Draw.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Frames the tile on which the coming move will end, in the colour of the seat, with a pin above it.</summary>
sealed class ShowDestinationEffect : Node
{
    const double ComeSeconds = 0.25;
    const double GoSeconds = 0.15;
    const double BreathSeconds = 0.6;

    readonly Picture pin = Host.Content.Picture("icon-map-marker");
    Tween? breath;

    public ShowDestinationEffect()
    {
        Place = Place.Fill(-5);
        Layer = 1;
        Active = false;
    }

    public PlayerColorType Seat { get; set { field = value; Redraw(); } }

    public void SetActive(bool isActive)
    {
        // A repeated call for the same state must not start the motion anew.
        if (isActive == breath is not null)
            return;
        // Ends the endless breathing before it hides, or a fade-out still under way before it
        // shows again.
        Host.Tweens.Kill(this);
        breath = null;
        if (!isActive)
        {
            this.FadeTo(0, GoSeconds).Then(() => Active = false);
            return;
        }

        Active = true;
        Alpha = 0;
        Scale = new Vector2(1.25f);
        this.FadeTo(1, ComeSeconds);
        breath = this.ScaleTo(1, ComeSeconds, Ease.OutBack);
        // The loop between 1 and 1.05 takes over from the entry, so breath stays set until hiding
        // begins.
        breath.Then(() => breath = this.ScaleTo(1.05f, BreathSeconds, Ease.InOutSine).Repeat(how: Loop.Yoyo));
    }

    protected override void Draw(Painter painter)
    {
        var color = Look.Of(Seat);
        painter.Fill(Area, color.Fade(0.12f), 18);
        painter.Outline(Area, color, 8, 18);
        painter.Outline(Area.Grown(-8), Color.White.Fade(0.9f), 3, 11);
        var spot = Rect.Around(new Vector2(Area.Center.X, 6), new Vector2(54));
        painter.Picture(pin, spot.Grown(6), Color.White);
        painter.Picture(pin, spot, color);
    }

    /// <summary>
    /// The pin's middle is 6 below the upper edge and half its height 27, so it sticks out by 21,
    /// its white rim further.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(40);
}
