using System.Numerics;

namespace Brelta.Client;

/// <summary>The card that a tile is: its group's colour along the inner edge, a picture, the name and the price.</summary>
sealed class TileFace : Node
{
    const float BandDepth = 26;
    const float Radius = 14;
    const float Thickness = 5;
    const float SmallLetters = 21;
    const float OwnerFrame = 6;

    /// <summary>A name that is so many times as wide as its room gets a third line.</summary>
    const float ThreeLines = 2.2f;

    /// <summary>How small a name may become to make way for pawns.</summary>
    const float SqueezedLetters = 17;

    /// <summary>How far pawns reach down into a tile at the top.</summary>
    const float PawnDepth = 68;

    static readonly Brush property = new(Color.Parse("#FFFAF0"), Color.Parse("#FFF1D8"));
    static readonly Brush special = new(Color.Parse("#F3F7FC"), Color.Parse("#DFE9F4"));
    static readonly Color edge = Look.DeepNight.Fade(0.28f);

    readonly Tile tile;
    readonly BoardSide side;
    readonly bool isPictureBelow;
    readonly bool isAtSide;
    readonly bool isAtTop;
    readonly Picture picture;
    readonly Label name;
    readonly Label? price;
    Rect pictureRoom;

    public TileFace(Tile tile, BoardSide side, bool isCorner)
    {
        this.tile = tile;
        this.side = side;
        // Always at the outer edge, where pawns stand.
        isPictureBelow = side == BoardSide.Bottom && !isCorner;
        isAtSide = side is BoardSide.Left or BoardSide.Right && !isCorner;
        isAtTop = side == BoardSide.Top && !isCorner;
        picture = Host.Content.Picture(tile.GetSprite());
        name = Add(new Label("", isCorner ? 30 : Look.Tiny) { Weight = Weight.Bold, Color = Look.Ink, Align = TextAlign.Center, Wrap = true, MaxLines = 3, MinFontSize = SmallLetters, LineHeight = 1.05f });
        if (tile.GetOriginalPrice() > 0)
            price = Add(new Label("", Look.Tiny) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, LineHeight = 1 });
    }

    public bool HasBand => tile.GetTileColor() != TileColor.None;

    /// <summary>The whole card takes the colour of whoever holds it.</summary>
    public Color? Owner
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Refresh();
            Redraw();
        }
    }

    /// <summary>How many stand on it. At the sides and the top of the board, the name makes way for them.</summary>
    public int Pawns
    {
        get;
        set
        {
            field = value;
            if (!isAtSide && !isAtTop)
                return;
            name.Align = value == 0 || isAtTop ? TextAlign.Center
                : side == BoardSide.Left ? TextAlign.Right
                : TextAlign.Left;
            name.MinFontSize = value == 0 ? SmallLetters : SqueezedLetters;
            Relayout();
        }
    }

    /// <summary>Reads name and price again, as after a change of language or a discount.</summary>
    public void Refresh()
    {
        name.Text = tile.GetName();
        price?.Text = LocalizationManager.FormatNumber(tile.GetPrice());
        price?.Color = tile.HasDiscount ? Look.DarkRed
            : Owner is null ? Look.Price
            : Look.Ink;
    }

    /// <summary>The part of the tile that its coloured band leaves free.</summary>
    Rect Room
    {
        get
        {
            var band = HasBand ? BandDepth : 0;
            var whole = new Rect(0, 0, Size.X, Size.Y - Thickness);
            return (side switch
            {
                BoardSide.Bottom => whole with { Y = band, Height = whole.Height - band },
                BoardSide.Top => whole with { Height = whole.Height - band },
                BoardSide.Left => whole with { Width = whole.Width - band },
                _ => whole with { X = band, Width = whole.Width - band },
            }).Grown(-5);
        }
    }

    float NameWidth => name.Measure(new Vector2(1000, 100)).X;

    /// <summary>One line, or more for a name that would become too small.</summary>
    float NameHeight
    {
        get
        {
            var lines = NameWidth / Room.Width;
            return lines <= 1.15f ? name.FontSize * 1.25f
                : lines <= ThreeLines || isAtSide ? SmallLetters * 2.5f
                : SmallLetters * 3.4f;
        }
    }

    protected override void Arrange()
    {
        var room = Room;
        var nameHeight = NameHeight;
        if (isAtSide)
            ArrangeAtSide(room, nameHeight);
        else
            ArrangeUpright(room, nameHeight);
    }

    /// <summary>Arranges a tile of the left or right side. It is low, so price and picture share a line above the name.</summary>
    void ArrangeAtSide(Rect room, float nameHeight)
    {
        var taken = TakenByPawns(isNameTall: nameHeight > 2 * SmallLetters);
        if (taken > 0 && NameWidth / (room.Width - taken) > ThreeLines)
            nameHeight = room.Height - Look.Tiny;
        SetBounds(name, new Rect(room.X + (side == BoardSide.Left ? taken : 0), room.Bottom - nameHeight, room.Width - taken, nameHeight));
        var line = room with { Height = room.Height - nameHeight };
        pictureRoom = price is null ? line : OuterHalf(line);
        if (price is not null)
            SetBounds(price, InnerHalf(line));
    }

    /// <summary>How far pawns reach into the name's line. A lone one stands further in than several, but above a name of one line.</summary>
    float TakenByPawns(bool isNameTall) => Pawns switch
    {
        0 => 0,
        1 => isNameTall ? 52 : 24,
        _ => 38,
    };

    void ArrangeUpright(Rect room, float nameHeight)
    {
        var priceHeight = price is null ? 0 : Look.Tiny;
        var top = isPictureBelow ? room.Y : room.Bottom - priceHeight - nameHeight;
        var taken = isAtTop && Pawns > 0 ? Math.Max(0, PawnDepth - top) : 0;
        SetBounds(name, new Rect(room.X, top + taken, room.Width, nameHeight - taken));
        if (price is not null)
            SetBounds(price, new Rect(room.X, top + nameHeight, room.Width, priceHeight));
        var left = room.Height - nameHeight - priceHeight;
        pictureRoom = room with { Y = isPictureBelow ? room.Bottom - left : room.Y, Height = left };
    }

    Rect InnerHalf(Rect line) => new(side == BoardSide.Left ? line.Center.X - 8 : line.X, line.Y, line.Width / 2 + 8, line.Height);

    Rect OuterHalf(Rect line) => new(side == BoardSide.Left ? line.X : line.Center.X + 8, line.Y, line.Width / 2 - 8, line.Height);

    protected override void Draw(Painter painter)
    {
        var body = new Rect(0, 0, Size.X, Size.Y - Thickness);
        painter.Fill(body.MovedBy(new(0, Thickness)), edge, Radius);
        if (Owner is { } owner)
        {
            painter.Fill(body, Color.Mix(owner, Look.Ink, 0.15f), Radius);
            painter.Fill(body.Grown(-OwnerFrame), new Brush(Color.Mix(owner, Color.White, 0.58f), Color.Mix(owner, Color.White, 0.42f)), Radius - OwnerFrame);
        }
        else
        {
            painter.Fill(body, tile.IsPurchasable ? property : special, Radius);
        }

        if (HasBand)
            DrawBand(painter, body);
        painter.Picture(picture, pictureRoom.Grown(-3));
    }

    void DrawBand(Painter painter, Rect body)
    {
        var color = Look.Of(tile.GetTileColor());
        var band = side switch
        {
            BoardSide.Bottom => body with { Height = BandDepth },
            BoardSide.Top => body with { Y = body.Bottom - BandDepth, Height = BandDepth },
            BoardSide.Left => body with { X = body.Right - BandDepth, Width = BandDepth },
            _ => body with { Width = BandDepth },
        };
        painter.Clip(body, Radius);
        // Group and owner may have much the same colour.
        if (Owner is not null)
            painter.Fill(band.Grown(3), Color.White);
        painter.Fill(band, new Brush(Color.Mix(color, Color.White, 0.15f), color));
        painter.EndClip();
    }
}
