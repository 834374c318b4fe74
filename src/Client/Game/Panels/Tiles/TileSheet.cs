namespace Brelta.Client;

/// <summary>The paper of all panels about a tile: the colour of its group, its picture and its name.</summary>
sealed class TileSheet : Sheet
{
    public TileSheet() : base(null, Look.Grey, "question") => Width = 820;

    public void Show(Tile tile) => Show(tile, tile.GetName());

    public void Show(Tile tile, string title)
    {
        HeaderColor = ColorOf(tile);
        Picture!.Picture = Host.Content.Picture(tile.GetSprite());
        Title.SetText(title);
    }

    static Color ColorOf(Tile tile) => tile.GetTileType() switch
    {
        TileType.TrainStation => Look.Night,
        TileType.PublicService => Look.Teal,
        _ => Look.Of(tile.GetTileColor()),
    };
}
