namespace Brelta.Client;

/// <summary>The colour and the shape with which a seat marks its tiles.</summary>
sealed class SeatBadge : Node
{
    public PlayerColorType Seat { get; set { field = value; Redraw(); } }

    protected override void Draw(Painter painter)
    {
        var radius = Size.X / 2;
        painter.Circle(Size / 2, radius, Look.Of(Seat));
        if (SeatSign.Of(Seat, Size / 2, radius * 0.55f) is { } sign)
            painter.Fill(sign, Color.White);
    }
}
