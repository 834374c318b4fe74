namespace Brelta.Client;

/// <summary>
/// The board of one match: its tiles in order, who completes which group, where pawns go, and the popups in which tiles
/// are decided on. Tiles are called by their position, from 0 at Go.
/// </summary>
public partial class BoardManager : Node
{
    /// <summary>The boards to choose from; a missing one gives a board without tiles.</summary>
    public BoardData? simpleBoardPrefab = BoardData.For(GameDifficulty.Simple);
    public BoardData? difficultBoardPrefab = BoardData.For(GameDifficulty.Difficult);

    /// <summary>Where the ring of tiles is put; the board itself when there is none.</summary>
    public Node? boardSpawnParent;

    /// <summary>The board that the person at this device has chosen to play on.</summary>
    public BoardConfig? boardConfig;
    readonly BoardUI boardUI;

    public readonly ChanceCardManager chanceCardManager;
    public List<Tile> tiles = [];
    public BoardLayout? spawnedBoardLayout;
    public int jailTileIndex;

    static GameManager? gameManager => GameManager.Instance;

    static NetworkGameManager? networkGameManager => gameManager?.networkGameManager;

    public BoardManager()
    {
        // Neither the board nor anything on it follows the direction of reading.
        Direction = Direction.LeftToRight;
        boardUI = Add(new BoardUI());
        // Beside the die, where it covers no tag of a tile.
        chanceCardManager = Add(new ChanceCardManager { Place = Place.Center(ChanceCard.Width, ChanceCard.Height, -178, 62) });
    }

    public void Initialize(bool canSpendGem, GameDifficulty difficulty, BoardConfig? localBoardConfig = null)
    {
        authoritativeLoanByTileId.Clear();
        SpawnBoard(difficulty);
        for (var id = 0; id < tiles.Count; id++)
            tiles[id].Initialize(this, id);
        boardConfig = localBoardConfig ?? boardConfig;
        boardUI.UpdateUI(boardConfig);
        chanceCardManager.Initialize(canSpendGem);
    }

    public void SpawnBoard(GameDifficulty difficulty)
    {
        spawnedBoardLayout?.Destroy();
        spawnedBoardLayout = null;
        recentDestinationTile = null;
        tiles = [];
        if ((difficulty == GameDifficulty.Difficult ? difficultBoardPrefab : simpleBoardPrefab) is not { } data)
            return;
        spawnedBoardLayout = new BoardLayout(data);
        if (Host.IsWatched)
            spawnedBoardLayout.Dress();
        (boardSpawnParent ?? this).Add(spawnedBoardLayout);
        jailTileIndex = spawnedBoardLayout.JailTileIndex;
        tiles = [.. spawnedBoardLayout.Tiles];
    }

    public int LoopTileCount => tiles.Count;

    public Tile? GetTileById(int id) => id >= 0 && id < tiles.Count ? tiles[id] : null;

    public IReadOnlyList<Tile> GetAllTiles() => tiles;

    public IEnumerable<Tile> GetStreetTiles() => TilesOf(TileType.Street);

    /// <summary>Everything that can be bought.</summary>
    public IEnumerable<Tile> GetPropertyTiles() => tiles.Where(tile => tile.IsPurchasable);

    /// <summary>The streets of a colour; stations and utilities are no part of it.</summary>
    public List<Tile> GetTilesByColor(TileColor color) => [.. GetStreetTiles().Where(tile => tile.GetTileColor() == color)];

    IEnumerable<Tile> TilesOf(TileType type) => tiles.Where(tile => tile.GetTileType() == type);

    /// <summary>What a die can reach from a tile.</summary>
    public Tile[] GetNextSixTiles(Tile fromTile)
    {
        var from = tiles.IndexOf(fromTile);
        return tiles.Count == 0 ? [] : [.. Enumerable.Range(1, 6).Select(step => tiles[(from + step) % tiles.Count])];
    }
}
