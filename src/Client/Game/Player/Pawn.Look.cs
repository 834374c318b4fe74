namespace Brelta.Client;

public partial class Pawn
{
    /// <summary>Tells the seats apart where two share a colour.</summary>
    static readonly string[] signs = ["rocket", "sailboat", "car", "bicycle"];

    PawnNameLabel? nameLabel;

    /// <summary>What stands for a seat whose player has chosen nothing else.</summary>
    public static Picture SignOf(int seat) => Host.Content.Picture(signs[Math.Max(0, seat) % signs.Length]);

    protected override void Draw(Painter painter)
    {
        var radius = Size.X / 2;
        if (bounce is not null)
            painter.Circle(Area.Center, radius + 9, Look.Gold);
        painter.Shadow(Area, radius, 12, Look.Shadow);
        painter.Circle(Area.Center, radius, Color.White);
        if (player is not { } seat)
            return;
        painter.Ring(Area.Center, radius, Look.Of(seat.config.playerColorType), 7);
        painter.Picture(SignOf(seat.id), Area.Grown(-16));
    }

    /// <summary>Takes on the seat's colour and, two against two, its player's name.</summary>
    public void ShowSeat()
    {
        Redraw();
        if (player is not { } seat || GameManager.Instance is not { is2Versus2Mode: true })
            return;
        nameLabel ??= Add(new PawnNameLabel());
        nameLabel.PlayerName = seat.config.playerInfo.playerName ?? "";
        nameLabel.TeamColor = Look.Of(seat.config.playerColorType);
    }

    protected override Rect DrawnArea => base.DrawnArea.Grown(24);
}
