namespace Brelta.Client;

/// <summary>
/// One square of the board: its figures, its holder, the pawns on it and what a landing there means. All of this works
/// without a look; how the tile is shown is told to its <see cref="TileDisplay"/>, which a match that nobody watches
/// does without.
/// </summary>
public partial class Tile : Node
{
    /// <summary>As the board file has it. The rules read and write <see cref="currentConfig"/>.</summary>
    public readonly TileData config;

    public TileConfig currentConfig;
    public BoardManager? boardManager;
    public bool isInitialized;

    /// <summary>Visited by this player in the tourism event, during this match.</summary>
    public bool iranTourismTileEnteredThisGame;

    public Tile(TileData config)
    {
        this.config = config;
        currentConfig = new TileConfig(config, 0);
        Name = config.NameEnglish;
    }

    static GameManager? Manager => GameManager.Instance;

    /// <summary>Called once, by the board, which numbers its tiles.</summary>
    public void Initialize(BoardManager? board, int id)
    {
        currentConfig = new TileConfig(config, id);
        boardManager = board;
        isInitialized = true;
        ResetDevelopment();
        ActiveBooster(false);
        UpdateJailAnimation();
        UpdateOccupancyLight();
    }

    public int GetId() => currentConfig.id;

    public string GetName() => currentConfig.GetDisplayName();

    public TileType GetTileType() => currentConfig.tileType;

    public TileColor GetTileColor() => currentConfig.tileColor;

    /// <summary>The name of the picture on its face.</summary>
    public string GetSprite() => config.Picture;

    public bool IsPurchasable => IsPurchasablePropertyType(GetTileType());

    public static bool IsPurchasablePropertyType(TileType type) => type.IsPurchasable();

    public static TileDetailInfoCategory GetDetailInfoCategory(TileType type) => type switch
    {
        TileType.PublicService => TileDetailInfoCategory.PublicService,
        TileType.TrainStation => TileDetailInfoCategory.TrainStation,
        _ => TileDetailInfoCategory.Street,
    };

    /// <summary>The number by which the tourism event knows the place, whatever board it stands on.</summary>
    public int GetIranTourismCityTileId() => config.Id;

    public void SetIranTourismTileEnteredThisGame(bool entered) => iranTourismTileEnteredThisGame = entered;
}

/// <summary>Which figures the tile panels list.</summary>
public enum TileDetailInfoCategory { Street, TrainStation, PublicService }
