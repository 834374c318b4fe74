/*
 * Switches one popup between the player's own items, which the base class handles, and the
 * collections. Both a press on a tab and SelectCollectionTab end in ApplyMainTab, which shows one
 * block, empties both and fills the one in view. ShowsItems follows the selected tab and steers
 * the refreshes too. Celebrations are listened for while the popup is enabled.
 */
namespace Brelta.Client;

/// <summary>The player's avatars, frames, banners and logos, and on a second tab the collections that they make up.</summary>
public sealed partial class InventoryProfileCosmeticPopup : InventoryPopup
{
    const int CollectionsTab = 1;

    readonly ProfileHolder profileHolder = new() { Scale = new(1.2f) };
    readonly Segments mainTabs = new("shop.my_stuff", "shop.collections");
    readonly Badge collectionTabNotif = new() { Active = false };
    readonly Column myStuffBlock;

    public InventoryProfileCosmeticPopup() : base(isProfileItem: true)
    {
        var preview = new Row { Along = Align.Center, Padding = new Edges(0, 22, 0, 48), Children = [profileHolder] };
        myStuffBlock = new Column { Grow = 1, Gap = 24, Children = [preview, tabs, grid, shopRedirect] };
        mainTabs.Add(collectionTabNotif);
        // The new index is ignored, since ApplyMainTab reads the selection itself through
        // ShowsItems.
        mainTabs.Changed = _ => ApplyMainTab();
        var sheet = new Sheet("shop.my_looks", Look.Of(TileColor.Purple), "artist-palette") { Width = 1010, Height = 1680, Children = [mainTabs, myStuffBlock, collectionsScrollRect] };
        collectionsScrollRect.Add(collectionContentParent);
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public bool ShowsCollections => mainTabs.Selected == CollectionsTab;

    protected override bool ShowsItems => !ShowsCollections;

    /// <summary>
    /// The guide's suggestion wins while the guide is active; otherwise the kind stays as it is.
    /// </summary>
    protected override CosmeticItemKind SuggestedKind =>
        allData.IsInActiveCosmeticNotifyInventoryGuide ? allData.GetSuggestedProfileAccessoryInventoryKind() : CurrentKind;

    /// <param name="avatarId">The avatar of the collection to scroll to.</param>
    public void SelectCollectionTab(int avatarId = NoAvatar)
    {
        collectionAvatarId = avatarId;
        // The target and the selection must both be set before ApplyMainTab, which reads the
        // selection at once and starts the fetch that later reads the target. The direct call
        // reloads the rows even if the tab was already selected.
        mainTabs.Selected = CollectionsTab;
        ApplyMainTab();
    }

    public void RefreshCollectionTabNotif() => collectionTabNotif.Active = allData.ShowsCollectionTabMarker;

    protected override void ShowEquipped(PlayerInfo player) => profileHolder.SetData(player);

    protected override void OnLoaded()
    {
        allData.TryAdvanceCollectionCelebrationNotifyOnInventoryOpened();
        // Runs on its own, so that loading doesn't wait for it.
        Run(() => allData.RecheckCollectionCompletionAsync());
    }

    protected override void OnOwnershipChanged(int id)
    {
        // With the collections in view the grid has been emptied, so the change goes to the rows
        // instead.
        if (ShowsItems)
            base.OnOwnershipChanged(id);
        else
            RefreshCollectionRowsOwnership();
    }

    protected override void RefreshMarkers()
    {
        base.RefreshMarkers();
        RefreshCollectionTabNotif();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Paired with the removal in OnDisabled; without that, a disabled popup would still be
        // called, and enabling it again would add a second call.
        allData.CollectionCelebrationChanged += OnCollectionCelebrationStateChanged;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        allData.CollectionCelebrationChanged -= OnCollectionCelebrationStateChanged;
        StopCollectionCelebration();
    }

    void ApplyMainTab()
    {
        myStuffBlock.Active = ShowsItems;
        collectionsScrollRect.Active = !ShowsItems;
        // Also raises the visit counter, so it must come before ActivateCollectionTabAsync, which
        // notes the new value.
        ClearCollectionRows();
        ClearItems();
        ShowKind(CurrentKind);
        if (!ShowsItems)
            Run(ActivateCollectionTabAsync);
    }
}
