using System.Numerics;

namespace Brelta.Client;

public partial class Pawn
{
    /// <summary>A sign for each seat, which tells them apart where two share a colour.</summary>
    static readonly string[] signs = ["rocket", "sailboat", "airplane", "bicycle"];

    PawnNameLabel? pawnNameLabel;

    /// <summary>The sign that a seat's pawn bears while its player wears no pawn of their own.</summary>
    public static Picture SignOf(int seat) => Host.Content.Picture(signs[Math.Max(0, seat) % signs.Length]);

    internal Picture Token => player?.config is { pawnConfig: { } own } seat && !seat.playerInfo.WearsSeatSign() ? own.face : SignOf(player?.id ?? 0);

    internal float RestingRadius => Diameter / 2 * baseScale;

    /// <summary>Where several people share the device, no pawn is "mine".</summary>
    internal bool IsMine => player is { isThisPlayer: true, isPlayablePlayer: true, gameState.gameMode: not GameMode.OfflinePlayer };

    protected override void Draw(Painter painter)
    {
        if (bounceTween is not null)
            painter.Circle(Area.Center, Size.X / 2 + 14, Look.Gold.Fade(0.6f));
        DrawFigure(painter, Area.Center, Size.X / 2);
    }

    /// <summary>A thick chip in the seat's colour, edged light and dark to stand out on any tile. The own one lies on a golden sun.</summary>
    internal void DrawFigure(Painter painter, Vector2 middle, float radius)
    {
        var color = Look.Of(player?.config.playerColorType ?? PlayerColorType.None);
        var foot = middle + new Vector2(0, radius * 0.12f);
        painter.Shadow(Rect.Around(foot + new Vector2(0, 3), new Vector2(2 * radius)), radius, 12, Look.Shadow);
        if (IsMine)
        {
            painter.Fill(Shape.Star(middle, 12, radius * 1.23f, radius * 1.04f), Look.DeepNight);
            painter.Fill(Shape.Star(middle, 12, radius * 1.16f, radius), Look.Gold);
        }
        else
        {
            painter.Circle(foot, radius, Color.Mix(color, Look.DeepNight, 0.65f));
        }

        painter.Circle(middle, radius, Look.DeepNight);
        painter.Circle(middle, radius * 0.94f, Color.White);
        painter.Circle(middle, radius * 0.86f, new Brush(color, Color.Mix(color, Look.DeepNight, 0.25f)));
        painter.Circle(middle, radius * 0.6f, Color.White);
        painter.Picture(Token, Rect.Around(middle, new Vector2(radius * 0.96f)));
    }

    /// <summary>The name stands outside the board. Among other pawns and on the way there is no room for it.</summary>
    internal void PlaceName()
    {
        if (pawnNameLabel is null)
            return;
        var outward = finalTile is { OwnedPawnsCount: 1, tileUI: { } look } tile && Parent == tile.container ? look.Outward : Vector2.Zero;
        pawnNameLabel.StandTowards(outward);
    }

    /// <summary>Takes on the seat's colour and, two against two, its player's name.</summary>
    public void ShowSeat()
    {
        Redraw();
        RefreshTwoVsTwoNameLabel();
    }

    void RefreshTwoVsTwoNameLabel()
    {
        if (player is not { } seat || GameManager.Instance is not { is2Versus2Mode: true })
            return;
        pawnNameLabel ??= Add(new PawnNameLabel());
        pawnNameLabel.PlayerName = seat.config.playerInfo.playerName ?? "";
        pawnNameLabel.TeamColor = Look.Of(seat.config.playerColorType);
        PlaceName();
    }

    protected override Rect DrawnArea => base.DrawnArea.Grown(24);
}
