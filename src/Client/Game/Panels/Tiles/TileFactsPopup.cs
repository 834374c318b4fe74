namespace Brelta.Client;

/// <summary>A popup that lists what a tile costs and earns, with whatever can be done about it below.</summary>
public abstract class TileFactsPopup : TilePopup
{
    private protected readonly TileSheet sheet = new();
    private protected readonly TileFacts facts = new();

    protected TileFactsPopup() => Body = sheet;

    /// <summary>The server was asked for something on this card, which stays as it is until the answer.</summary>
    protected virtual bool AwaitsAnswer => false;

    /// <summary>Fills in everything that may have changed since the popup was opened.</summary>
    protected abstract void Fill(Tile tile);

    protected void Show(Tile tile)
    {
        CurrentTile = tile;
        FillSheet(tile);
        Open();
    }

    void FillSheet(Tile tile)
    {
        sheet.Show(tile);
        Fill(tile);
    }

    public void RefreshIfShowingTile(int tileId)
    {
        if (CurrentTile?.GetId() == tileId)
            RefreshCurrentTileDisplayIfOpen();
    }

    public void RefreshCurrentTileDisplayIfOpen()
    {
        if (!IsOpen || AwaitsAnswer || CurrentTile is not { } tile)
            return;
        FillSheet(tile);
        ArrangeCards();
    }
}
