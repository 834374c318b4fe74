namespace Brelta.Client;

/// <summary>The details of a tile that nobody holds.</summary>
public sealed class TileDetailUnBoughtPanel : TileFactsPopup
{
    public TileDetailUnBoughtPanel()
    {
        closeButton = sheet.AddCloseButton();
        sheet.Add(facts);
    }

    public void ShowTile(Tile tile) => Show(tile);

    protected override void Fill(Tile tile) => facts.ShowForSale(tile);

    public override void Close()
    {
        base.Close();
        Viewer?.TryRestorePawnMoveHintsAfterTileInspection();
    }
}
