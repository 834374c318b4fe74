using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Darkens the screen and holds the body of a popup in its middle, magnified in a wide window. Nothing behind it can be pressed (modal).
/// </summary>
public sealed class PopupFrame : Node
{
    /// <summary>A larger card would cover how much money the players have.</summary>
    const float MaxZoom = 1.3f;

    /// <summary>How much of the window a magnified body may take.</summary>
    static readonly Vector2 maxShare = new(0.35f, 0.85f);

    readonly Veil veil = new();

    /// <summary>Holds the body in the middle, or where it has moved or drawn back to.</summary>
    readonly Column stage;

    public PopupFrame(Node body)
    {
        Body = body;
        stage = new Column { Along = Align.Center, Across = Align.Center, Children = [body] };
        Add(veil, stage);
    }

    public Node Body { get; }

    /// <summary>How much larger the body is shown than it is laid out, its own motion apart.</summary>
    public float Zoom => stage.Scale.X;

    /// <summary>The most by which the body is magnified where it stands now.</summary>
    float ZoomLimit
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Relayout();
        }
    } = MaxZoom;

    protected override void Arrange()
    {
        base.Arrange();
        stage.Scale = new(ZoomUpTo(ZoomLimit));
    }

    float ZoomUpTo(float limit)
    {
        var room = Size * maxShare / Body.Size;
        return Math.Min(limit, Math.Max(1, Math.Min(room.X, room.Y)));
    }

    /// <summary>Takes the presses already, but shows nothing until <see cref="Arrive"/>.</summary>
    public void HoldBack()
    {
        Stop();
        veil.Strength = 0;
        Body.Active = false;
    }

    public void Arrive()
    {
        Stop();
        Body.Active = true;
        PressGuard.NoteArrival(this);
        veil.Strength = 0;
        veil.ChangeTo(1, 0.2);
        Body.Alpha = 0;
        Body.FadeTo(1, 0.12).OnRealTime();
        Body.Scale = new Vector2(0.82f);
        Body.ScaleTo(1, 0.3, Ease.OutBack).OnRealTime();
    }

    public void Leave()
    {
        Stop();
        veil.ChangeTo(0, 0.18);
        Body.FadeTo(0, 0.16, Ease.InQuad).OnRealTime();
        Body.ScaleTo(0.9f, 0.16, Ease.InQuad).OnRealTime();
    }

    /// <summary>Makes the body so small that it leaves everything around a part of the canvas in sight.</summary>
    /// <param name="above">How far the body reaches out over its own upper edge.</param>
    public void DrawBackInto(Rect onCanvas, float above = 0)
    {
        var middle = FromScreen(onCanvas.Center);
        var body = BodyWith(above);
        var zoom = Math.Min(1, Math.Min(onCanvas.Width / body.Width, onCanvas.Height / body.Height));
        Stand(zoom, middle - Area.Center - zoom * (body.Center - Area.Center));
    }

    /// <summary>Has the body stand in the middle again.</summary>
    public void StandInMiddle() => Stand(MaxZoom, Vector2.Zero);

    /// <summary>Moves the body aside, no further than needed, so that the player still sees what it is about.</summary>
    /// <param name="above">How far the body reaches out over its own upper edge.</param>
    /// <returns>False when the window has no room for both.</returns>
    public bool KeepClearOf(Rect onCanvas, float above = 0)
    {
        const float Distance = 20;
        var corner = FromScreen(onCanvas.Position);
        var kept = new Rect(corner.X, corner.Y, onCanvas.Width, onCanvas.Height).Grown(Distance);
        var body = BodyWith(above).Through(Matrix3x2.CreateScale(ZoomUpTo(MaxZoom), Area.Center));
        var isClear = !body.Meets(kept);
        Stand(MaxZoom, isClear ? Vector2.Zero : WayClearOf(kept, body, Area.Grown(-Distance / 2)));
        return isClear || stage.Offset != Vector2.Zero;
    }

    void Stand(float limit, Vector2 aside)
    {
        ZoomLimit = limit;
        stage.Offset = aside;
    }

    /// <summary>As it is laid out, with what it shows above its edge.</summary>
    Rect BodyWith(float above) => Body.Bounds with { Y = Body.Bounds.Y - above, Height = Body.Bounds.Height + above };

    /// <summary>The shortest way past a rectangle that leaves the body inside the window; zero without one.</summary>
    public static Vector2 WayClearOf(Rect kept, Rect body, Rect window)
    {
        Vector2[] ways = [new(kept.Right - body.X, 0), new(kept.X - body.Right, 0), new(0, kept.Bottom - body.Y), new(0, kept.Y - body.Bottom)];
        return ways
            .Where(way => window.Contains(body.Position + way) && window.Contains(body.Position + body.Size + way))
            .DefaultIfEmpty(Vector2.Zero)
            .MinBy(way => way.Length());
    }

    /// <summary>Shows it leaving, from as dark as it has become, for a popup that is gone or hidden at once.</summary>
    /// <param name="whole">What goes. The trace takes its place among its siblings.</param>
    public void LeaveTrace(Node whole)
    {
        if (Snapshot.Of(stage) is not { } body)
            return;
        var trace = new Node { Layer = whole.Layer, Children = [new Veil { Blocks = false, Strength = veil.Strength }, body] };
        whole.Parent!.Insert(whole.SiblingIndex + 1, trace);
        body.ScaleTo(0.9f, 0.16, Ease.InQuad).OnRealTime();
        trace.FadeTo(0, 0.16, Ease.InQuad).OnRealTime().Then(trace.Destroy);
    }

    /// <summary>Hidden, it is ready to be shown again, and what lay behind it comes to light.</summary>
    protected override void OnDisabled()
    {
        Host.Root.ComeAnew();
        Stop();
        veil.Strength = 1;
        Body.Alpha = 1;
        Body.Scale = Vector2.One;
    }

    void Stop()
    {
        Host.Tweens.Kill(veil);
        Host.Tweens.Kill(Body);
    }

    sealed class Veil : Node
    {
        public Veil() => Blocks = true;

        /// <summary>From 0 to 1. Fading the colour costs a third of fading the node, which takes the way over a picture of its own.</summary>
        public float Strength { get; set { field = value; Redraw(); } } = 1;

        public void ChangeTo(float strength, double seconds) => Tween.Value(this, Strength, strength, seconds, value => Strength = value).OnRealTime();

        protected override void Draw(Painter painter) => painter.Fill(Area, Look.DeepNight.Fade(0.72f * Strength));
    }
}
