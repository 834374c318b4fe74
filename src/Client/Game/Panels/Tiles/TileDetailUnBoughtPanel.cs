/*
 * Shows what a free tile costs and earns, filled through the base popup's Show, with a hint below
 * the figures for tiles that can go to auction.
 */
namespace Brelta.Client;

/// <summary>The details of a tile that nobody holds.</summary>
public sealed class TileDetailUnBoughtPanel : TileFactsPopup
{
    readonly TextPrefab auctionHint = new("game.auction_hint", Look.Small) { Wrap = true, Align = TextAlign.Center, Color = Look.SoftInk };

    public TileDetailUnBoughtPanel()
    {
        closeButton = sheet.AddCloseButton();
        sheet.Add(facts, auctionHint);
    }

    public void ShowTile(Tile tile) => Show(tile);

    protected override void Fill(Tile tile)
    {
        facts.ShowForSale(tile);
        auctionHint.Active = tile.IsAuctionCandidate;
    }

    public override void Close()
    {
        base.Close();
        // Viewer comes from the game manager, so it still works after the base call has cleared
        // the tile.
        Viewer?.TryRestorePawnMoveHintsAfterTileInspection();
    }
}
