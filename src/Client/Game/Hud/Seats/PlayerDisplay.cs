namespace Brelta.Client;

/// <summary>
/// A seat's card beside the board: who sits there, how much money they have, whose turn it is and for how long, and what has
/// happened to them. It decides nothing. Its picture stands at the outer edge of the table.
/// </summary>
public sealed partial class PlayerDisplay : Card
{
    public const float CardWidth = 496;
    public const float CardHeight = 188;

    const float AvatarSize = 138;
    const float RingSize = 168;

    static readonly Brush awake = new(Color.White, Look.Cream);
    static readonly Brush resting = new(Color.Parse("#DCE4EC"), Color.Parse("#C6D2DE"));

    readonly GameAvatarHolder gameAvatarHolder = new(AvatarSize) { OpensProfile = false };
    readonly Stack picture;
    readonly Row nameRow;
    readonly Node crownContainer;
    GamePlayerInfo? playerConfig;

    public PlayerDisplay()
    {
        Width = CardWidth;
        Height = CardHeight;
        Padding = new Edges(14, 10, 20, 10);
        Body = resting;
        Blocks = false;
        gameAvatarHolder.nameText.Align = TextAlign.Center;
        gameAvatarHolder.nameText.Grow = 1;
        gameAvatarHolder.nameText.Color = Look.SoftInk;
        gameAvatarHolder.nameText.MinFontSize = 20;
        picture = new Stack { Width = RingSize, Height = RingSize, Children = [timerImage, gameAvatarHolder] };
        nameRow = new Row { Height = 62, Gap = 8, Children = [gameAvatarHolder.nameText] };
        var purseRow = new Row { Height = 76, Gap = 10, Across = Align.Fill, Children = [perPlayerMoneyRoot] };
        Add(new Row { Gap = 14, Children = [picture, new Column { Grow = 1, Gap = 8, Along = Align.Center, Children = [nameRow, purseRow] }] });
        perPlayerMoneyRoot.Add(moneyIcon, moneyText, teamName, seatBadge);
        crownContainer = gameAvatarHolder.Add(new Node { Place = Place.TopStart(0, 0, 18, 8), Turn = -24 });
        PawnPlace = Add(new Node { Floats = true, Layer = 1, Place = Place.TopEnd(0, 0, 44, 30) });
    }

    /// <summary>Shows who sits there.</summary>
    public void UpdateUI(GamePlayerInfo config)
    {
        playerConfig = config;
        gameAvatarHolder.SetInfo(config);
        gameAvatarHolder.Level = config.playerInfo.level > 0 ? config.playerInfo.level : null;
        perPlayerMoneyRoot.Seat = seatBadge.Seat = config.playerColorType;
        teamName.SetLocalizedText(config.playerColorType == PlayerColorType.Red ? "game.red_team" : "game.blue_team");
        UpdateMoney(config.money);
        if (config.isDisconnectedFromGame)
            SetDisconnected(true);
    }

    /// <summary>Where the pawn rests when the seat is out.</summary>
    public Node PawnPlace { get; }

    public void GetClown(Crown? crown) => crown?.MoveTo(crownContainer);

    public void AddActionToAvataClick(Action action) => gameAvatarHolder.Pressed += action;
}
