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

    /// <summary>Shows it leaving in another node, for a popup that is gone or hidden at once.</summary>
    public void LeaveTrace(Node? parent)
    {
        if (parent is null || Snapshot.Of(Body) is not { } body)
            return;
        var trace = parent.Add(new Node { Children = [new Veil { Blocks = false }, body] });
        body.ScaleTo(0.9f, 0.16, Ease.InQuad).OnRealTime();
        trace.FadeTo(0, 0.16, Ease.InQuad).OnRealTime().Then(trace.Destroy);
    }

    /// <summary>Hidden, it is ready to be shown again.</summary>
    protected override void OnDisabled()
    {
        Stop();
        (veil.Alpha, Body.Alpha, Body.Scale) = (1, 1, Vector2.One);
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
