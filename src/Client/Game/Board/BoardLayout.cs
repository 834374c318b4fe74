namespace Brelta.Client;

/// <summary>The ring of tiles of one match, and the places above them where pawns stand.</summary>
public sealed partial class BoardLayout : Node
{
    public readonly List<Tile> tiles = [];

    public readonly int jailTileIndex;

    public BoardLayout(BoardData data)
    {
        jailTileIndex = data.JailTileIndex;
        foreach (var square in data.Tiles)
            tiles.Add(Add(new Tile(square)));
        var anchors = Add(new Node { Name = "Pawns", Layer = 1 });
        foreach (var tile in tiles)
            anchors.Add(tile.container);
    }

    public IReadOnlyList<Tile> Tiles => tiles;

    public int JailTileIndex => jailTileIndex;
}
