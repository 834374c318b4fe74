/*
 * Puts a card for each board kind above the tabs and the grid, which InventoryPopup fills. The
 * base calls ShowEquipped once the player is loaded and again after a cosmetic is selected, and
 * OnKindShown whenever the tab changes.
 */
namespace Brelta.Client;

/// <summary>The player's dice, pawns and boards, below the three that are in use.</summary>
public sealed class InventoryCosmeticItemsPopup : InventoryPopup
{
    readonly ProfileCosmeticItem[] cosmeticDataList = [.. KindTabs.BoardKinds.Select(kind => new ProfileCosmeticItem(kind) { Height = 240 })];

    public InventoryCosmeticItemsPopup() : base(isProfileItem: false)
    {
        // SetInitialKind ignores the kind that is already open, so pressing its card does not
        // refill the grid.
        foreach (var card in cosmeticDataList)
            card.Pressed = () => SetInitialKind(card.Kind);
        var equipped = new Grid { Columns = 3, Gap = 20, Padding = new Edges(90, 0, 90, 30), Children = cosmeticDataList };
        var sheet = new Sheet("shop.my_table", Look.Teal, "die") { Width = 1010, Height = 1680, Children = [equipped, tabs, grid, shopRedirect] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>
    /// Read by OnOpen only after the player and the inventory have loaded.
    /// </summary>
    protected override CosmeticItemKind SuggestedKind => allData.GetSuggestedBoardGameInventoryKindForOpen(CurrentKind);

    protected override void ShowEquipped(PlayerInfo player)
    {
        foreach (var card in cosmeticDataList)
            card.Show(player, showLoading: true);
    }

    /// <summary>
    /// CurrentKind is already the new one when the base calls this, so exactly the matching card is
    /// marked.
    /// </summary>
    protected override void OnKindShown()
    {
        foreach (var card in cosmeticDataList)
            card.IsChosen = card.Kind == CurrentKind;
    }
}
