using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The mark in its owner's colour. It lies hidden under the tile and comes out towards the middle of the board. Each seat
/// has a shape of its own beside its colour; the bank has neither.
/// </summary>
public sealed class TileMarkVisual : Node
{
    public const float Depth = 46;

    /// <summary>How far it stands out when the tile is owned.</summary>
    public const float Reach = 28;

    const double OutSeconds = 0.35;
    const double BackSeconds = 0.2;
    const float PulseStrength = 1.12f;
    const double PulseSeconds = 0.35;
    const double RestSeconds = 2.3;

    static readonly Color bank = Color.Parse("#5D6B84");

    readonly BoardSide side;
    readonly Vector2 ownedPose;
    Tween? move;
    Tween? pulse;
    Action? arrived;
    Shape? sign;

    public TileMarkVisual(BoardSide side)
    {
        this.side = side;
        ownedPose = side.Inward() * Reach;
        Place = side.InnerStrip(Depth, ends: 7, inward: -2);
    }

    public PlayerColorType Seat
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            sign = null;
            Redraw();
            Changed?.Invoke();
        }
    }

    public Color Color => Seat == PlayerColorType.None ? bank : Look.Of(Seat);

    /// <summary>It stands out, or is on its way out.</summary>
    public bool IsOut
    {
        get;
        private set
        {
            field = value;
            Changed?.Invoke();
        }
    }

    /// <summary>Its colour or <see cref="IsOut"/> was set.</summary>
    public Action? Changed { get; init; }

    /// <summary>The light of a complete group.</summary>
    public bool IsShining { get; private set; }

    public bool IsMoving => move is { IsRunning: true };

    public bool IsAtOwnedPose => !IsMoving && Offset == ownedPose;

    public void Put(bool isOwned)
    {
        Interrupt();
        IsOut = isOwned;
        Offset = isOwned ? ownedPose : Vector2.Zero;
    }

    /// <summary>Slides it out for an owner, or back in. The callback runs once, also when it is sent elsewhere on the way.</summary>
    public void Move(bool isOwned, Action? onComplete)
    {
        Interrupt();
        IsOut = isOwned;
        arrived = onComplete;
        move = isOwned ? this.MoveTo(ownedPose, OutSeconds, Ease.OutBack) : this.MoveTo(Vector2.Zero, BackSeconds, Ease.InCubic);
        move.Then(Arrive);
    }

    void Arrive()
    {
        var call = arrived;
        move = null;
        arrived = null;
        call?.Invoke();
    }

    /// <summary>Ends what is on its way, together with what would have followed it.</summary>
    public void Interrupt()
    {
        while (move is not null)
        {
            move.Kill();
            Arrive();
        }
    }

    public void Pulse(bool isOn)
    {
        pulse?.Kill();
        pulse = null;
        Scale = Vector2.One;
        IsShining = isOn;
        Redraw();
        if (!isOn)
            return;
        // Beats and rests: late in a match half of the board shines, and would never stand still.
        pulse = new Sequence(this)
            .Add(this.ScaleTo(PulseStrength, PulseSeconds, Ease.InOutSine))
            .Add(this.ScaleTo(1, PulseSeconds, Ease.InOutSine))
            .Wait(RestSeconds)
            .Repeat();
    }

    protected override void Draw(Painter painter)
    {
        var color = Color;
        if (IsShining)
            painter.Shadow(Area.Grown(4), 18, 26, Color.Mix(color, Color.White, 0.5f));
        painter.Fill(Area, new Brush(Color.Mix(color, Color.White, 0.2f), color), 12);
        if (IsShining)
            painter.Outline(Area, Color.White.Fade(0.8f), 3, 12);
        var way = side.Inward();
        var seen = Area.Center + way * (Depth - Reach) / 2;
        sign ??= SeatSign.Of(Seat, seen, 10);
        if (sign is not null)
            painter.Fill(sign, Color.White);
        else
            painter.Picture(Host.Content.Picture("icon-bank"), Rect.Around(seen, new Vector2(22)), Color.White);
    }

    protected override void OnResized() => sign = null;

    protected override Rect DrawnArea => Area.Grown(34);
}
