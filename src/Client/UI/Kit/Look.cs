namespace Brelta.Client;

/// <summary>The colours, letter sizes and corners of the whole game. Screens rather use the parts of the kit, which hold them already.</summary>
public static class Look
{
    public static readonly Color Ink = Color.Parse("#22304A");
    public static readonly Color SoftInk = Color.Parse("#5A647E");
    public static readonly Color Cream = Color.Parse("#FFF6E3");
    public static readonly Color DeepCream = Color.Parse("#FFE9C4");
    public static readonly Color Night = Color.Parse("#12324F");
    public static readonly Color DeepNight = Color.Parse("#0B2138");
    public static readonly Color Teal = Color.Parse("#2B8C93");
    public static readonly Color Gold = Color.Parse("#FFC23C");
    public static readonly Color DarkGold = Color.Parse("#E0901A");
    public static readonly Color Green = Color.Parse("#37C072");
    public static readonly Color DarkGreen = Color.Parse("#167340");
    public static readonly Color Blue = Color.Parse("#3F8CFF");
    public static readonly Color DarkBlue = Color.Parse("#2361C4");
    public static readonly Color Red = Color.Parse("#F05D5E");
    public static readonly Color DarkRed = Color.Parse("#B93A44");
    public static readonly Color Grey = Color.Parse("#98A4B8");
    public static readonly Color DarkGrey = Color.Parse("#68768F");

    /// <summary>Numbers on a light ground: prices, money.</summary>
    public static readonly Color Price = Color.Parse("#9C5800");

    /// <summary>A hollow in a light surface, such as the rail of a bar.</summary>
    public static readonly Color Hollow = Night.Fade(0.12f);

    /// <summary>A dark glass pane on a coloured background, such as behind the money.</summary>
    public static readonly Color Glass = DeepNight.Fade(0.45f);

    public static readonly Color Shadow = Color.Parse("#071526").Fade(0.35f);

    public const float Title = 60;
    public const float Heading = 46;
    public const float Body = 38;
    public const float Small = 30;

    /// <summary>The smallest letters that are ever read.</summary>
    public const float Tiny = 26;

    public const float SheetRadius = 56;
    public const float CardRadius = 36;
    public const float RowRadius = 24;

    /// <summary>How far buttons stand out of their ground.</summary>
    public const float Edge = 8;

    public static Color Of(TileColor group) => group switch
    {
        TileColor.Brown => Color.Parse("#9B6B43"),
        TileColor.Cyan => Color.Parse("#4CC9F0"),
        TileColor.Pink => Color.Parse("#F072B6"),
        TileColor.Blue => Color.Parse("#3F66E0"),
        TileColor.Orange => Color.Parse("#F79A3E"),
        TileColor.Green => Color.Parse("#35B46B"),
        TileColor.Purple => Color.Parse("#8E5BD9"),
        _ => Grey,
    };

    public static Color Of(PlayerColorType seat) => seat switch
    {
        PlayerColorType.Blue => Blue,
        PlayerColorType.Green => Green,
        PlayerColorType.Yellow => Gold,
        PlayerColorType.Red => Red,
        _ => Grey,
    };
}
