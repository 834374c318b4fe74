namespace Brelta.Client;

/// <summary>One seat of a match: who sits there, in which colour and team, and how much money it has.</summary>
public sealed class GamePlayerInfo
{
    public PlayerInfo playerInfo = new();

    /// <summary>A bot plays the seat, from this device or from the server.</summary>
    public bool isBot;

    /// <summary>A bot seat that nobody on this device plays by hand.</summary>
    public bool isServerBot;

    public PlayerColorType playerColorType;
    public bool isDisconnectedFromGame;

    /// <summary>The place in the seat list of this device: 0 is the local player, -1 the bank.</summary>
    public int playerIndex;

    /// <summary>The place in the server's seating order, -1 until assigned.</summary>
    public int globalSeatIndex = -1;

    /// <summary>The team in a two-against-two match: 1 blue, 2 red, 0 unset.</summary>
    public int side;

    /// <summary>The wallet. In a two-against-two match both seats of a side hold the whole wallet of the side.</summary>
    public int money;

    // What the player wears; null for the bank.
    public AvatarConfig? avatarConfig;
    public PawnConfig? pawnConfig;
    public FrameConfig? frameConfig;
    public DiceConfig? diceConfig;
    public BoardConfig? boardConfig;

    [Spare]
    public LogoConfig? logoConfig;

    [Spare]
    public BannerConfig? bannerConfig;

    /// <summary>All sticker packs of the game.</summary>
    public IReadOnlyList<PicStickerPackConfig> picStickerConfigList = [];
    public IReadOnlyList<TextStickerPackConfig> textStickerConfigList = [];

    /// <summary>The packs from which the player may send.</summary>
    public List<int> ownedPicStickerPackIds = [];
    public List<int> ownedTextStickerPackIds = [];
}
