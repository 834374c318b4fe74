/*
 * Shows a ring that grows while it fades and then switches itself off; SetColor comes before Play,
 * which starts it from small each time.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The ring that a pawn's step leaves for a moment.</summary>
sealed class PawnPrintEffect : Node
{
    const double FadeSeconds = 0.45;

    PlayerColorType color;

    public PawnPrintEffect()
    {
        Place = Place.Center(96, 96);
        Active = false;
    }

    public void SetColor(PlayerColorType seat) => color = seat;

    public void Play()
    {
        // The ring of the last step may still be running, and its tweens would pull at the same
        // scale and alpha.
        Host.Tweens.Kill(this);
        Active = true;
        Alpha = 0.9f;
        Scale = new Vector2(0.4f);
        this.ScaleTo(1.25f, FadeSeconds, Ease.OutCubic);
        this.FadeTo(0, FadeSeconds, Ease.InQuad).Then(() => Active = false);
    }

    protected override void Draw(Painter painter) => painter.Ring(Size / 2, Size.X / 2, Look.Of(color), 12);
}
