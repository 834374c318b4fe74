using System.Numerics;

namespace Brelta.Client;

/// <summary>Darkens the screen and holds the body of a popup in its middle. Nothing behind it can be pressed.</summary>
public sealed class PopupFrame : Node
{
    readonly Veil veil = new();

    public PopupFrame(Node body)
    {
        Body = body;
        Add(veil, new Column { Along = Align.Center, Across = Align.Center, Children = [body] });
    }

    public Node Body { get; }

    public void Arrive()
    {
        Stop();
        veil.Alpha = 0;
        veil.FadeTo(1, 0.2).OnRealTime();
        Body.Alpha = 0;
        Body.FadeTo(1, 0.12).OnRealTime();
        Body.Scale = new Vector2(0.82f);
        Body.ScaleTo(1, 0.3, Ease.OutBack).OnRealTime();
    }

    public void Leave()
    {
        Stop();
        veil.FadeTo(0, 0.18).OnRealTime();
        Body.FadeTo(0, 0.16, Ease.InQuad).OnRealTime();
        Body.ScaleTo(0.9f, 0.16, Ease.InQuad).OnRealTime();
    }

    void Stop()
    {
        Host.Tweens.Kill(veil);
        Host.Tweens.Kill(Body);
    }

    sealed class Veil : Node
    {
        public Veil() => Blocks = true;

        protected override void Draw(Painter painter) => painter.Fill(new Rect(0, 0, Size.X, Size.Y), Look.DeepNight.Fade(0.72f));
    }
}
