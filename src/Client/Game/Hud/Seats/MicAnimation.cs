/*
 * Shows a microphone on a disc, with a halo that swells and shrinks during talk. ActiveMic changes
 * the colours and starts an endless tween, which feeds Glow; that keeps the strength for Draw and
 * asks for a redraw.
 */
namespace Brelta.Client;

/// <summary>A microphone with a light around it while somebody talks.</summary>
public sealed class MicAnimation : Node
{
    const float Side = 52;

    readonly Image microphone = new("icon-microphone") { Tint = Look.SoftInk, Place = Place.Fill(10) };
    float light;

    public MicAnimation()
    {
        Width = Side;
        Height = Side;
        Add(microphone);
    }

    public bool IsTalking { get; private set; }

    public void ActiveMic(bool isTalking)
    {
        // Repeated reports of the same state leave the pulse running undisturbed.
        if (IsTalking == isTalking)
            return;
        IsTalking = isTalking;
        microphone.Tint = isTalking ? Color.White : Look.SoftInk;
        Host.Tweens.Kill(this);
        Glow(0);
        if (isTalking)
            Tween.Value(this, 0, 1, 0.5, Glow, Ease.InOutSine).Repeat(how: Loop.Yoyo);
    }

    void Glow(float strength)
    {
        light = strength;
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        if (IsTalking)
            painter.Circle(Size / 2, Side / 2 + 9 * light, Look.Green.Fade(0.4f));
        painter.Circle(Size / 2, Side / 2, IsTalking ? Look.Green : Look.Hollow);
    }

    /// <summary>
    /// At full light the halo reaches 9 beyond the disc, which this margin covers.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(10);
}
