namespace Brelta.Client;

/// <summary>What both inventories share: a tab for each kind over the items that the player owns, and the way to the shop.</summary>
public abstract class InventoryPopup : Popup
{
    protected readonly AllData allData = ServiceLocator.Get<AllData>();
    protected readonly KindTabs tabs;
    protected readonly CosmeticGrid grid = new() { Grow = 1 };
    protected readonly Button shopRedirect = new(null, Tone.Gold, "shopping-bags") { Height = 108 };

    readonly bool isProfileItem;

    /// <summary>Counts the fills. One that a newer one has overtaken stops.</summary>
    int showKindGeneration;

    protected InventoryPopup(bool isProfileItem)
    {
        this.isProfileItem = isProfileItem;
        var kinds = isProfileItem ? KindTabs.ProfileKinds : KindTabs.BoardKinds;
        CurrentKind = kinds[0];
        tabs = new KindTabs(kinds, kind => ShowKind(kind), Look.CardRadius);
        shopRedirect.PressedAsync = GoToShop;
    }

    public CosmeticItemKind CurrentKind { get; private set; }

    /// <summary>The player's record and inventory are there.</summary>
    protected bool IsLoaded { get; private set; }

    protected virtual bool ShowsItems => true;

    /// <summary>The tab to which a new cosmetic's marker leads, if there is one; else the one that was asked for.</summary>
    protected abstract CosmeticItemKind SuggestedKind { get; }

    public override void OnOpen()
    {
        base.OnOpen();
        Run(async () =>
        {
            if (await TryLoad() is not { } player)
                return;
            IsLoaded = true;
            ShowKind(SuggestedKind);
            ShowEquipped(player);
            OnLoaded();
        });
    }

    public void SetInitialKind(CosmeticItemKind kind)
    {
        if (kind != CurrentKind)
            ShowKind(kind);
    }

    /// <param name="id">The item to scroll to.</param>
    public void ShowKind(CosmeticItemKind kind, int id = -1)
    {
        if (!tabs.Has(kind) || (kind == CurrentKind && id < 0 && grid.Items.Any()))
            return;
        CurrentKind = kind;
        tabs.Select(kind);
        shopRedirect.Label.SetLocalizedText(GetShopRedirectText(kind));
        ClearItems();
        OnKindShown();
        if (IsLoaded && ShowsItems)
            Run(() => PopulateOwnedItems(showKindGeneration, kind, id));
    }

    public void RefreshNewCosmeticTabNotifs() => tabs.ShowMarkers(allData.ShowsInventoryTabMarker);

    protected abstract void ShowEquipped(PlayerInfo player);

    protected virtual void OnLoaded() { }

    protected virtual void OnKindShown() { }

    protected virtual void OnOwnershipChanged(int id) => ShowKind(CurrentKind, id);

    protected virtual void RefreshMarkers() => RefreshNewCosmeticTabNotifs();

    protected void ClearItems()
    {
        showKindGeneration++;
        grid.Clear();
    }

    protected override void OnEnabled()
    {
        ShopPopup.OnCosmeticSelected += OnCosmeticSelectedFromShop;
        allData.CosmeticMarkersChanged += RefreshMarkers;
        RefreshMarkers();
    }

    protected override void OnDisabled()
    {
        ShopPopup.OnCosmeticSelected -= OnCosmeticSelectedFromShop;
        allData.CosmeticMarkersChanged -= RefreshMarkers;
    }

    async Task<PlayerInfo?> TryLoad()
    {
        var player = await Await(allData.GetThisPlayerData());
        return await Await(allData.GetInventory()) is null ? null : player;
    }

    async Task PopulateOwnedItems(int generation, CosmeticItemKind kind, int targetId)
    {
        var catalog = await Await(allData.GetCosmeticItems(kind));
        var equippedId = await Await(allData.ResolveForeignSafeCosmeticIdAsync(kind, allData.thisPlayer?.Equipped(kind) ?? CosmeticKinds.NothingEquipped));
        if (generation != showKindGeneration)
            return;
        if (!allData.cosmeticItems.ContainsKey(kind))
            Toast.Error("common.connection_error_please_try_again");
        var ownedIds = allData.inventory?.Of(kind) ?? [];
        foreach (var item in catalog.Where(item => ownedIds.Contains(item.id) && item.IsShownForCurrentRegion(kind)).DistinctBy(item => item.id))
            grid.AddCell(kind, item, ItemStatuses.Of(item, ownedIds, equippedId));
        grid.MoveToTargetId(targetId, seconds: 0);

        // A new cosmetic's marker has done its work once its tab has really been drawn.
        allData.TryAdvanceNewCosmeticNotifyOnInventoryTabSelected(kind, isProfileItem);
        await NextFrame();
        await NextFrame();
        if (generation == showKindGeneration)
            allData.TryCompleteNewCosmeticNotifyFlowIfViewingPending(kind);
    }

    void OnCosmeticSelectedFromShop(CosmeticItemKind kind, int id) => Run(async () =>
    {
        if (await TryLoad() is not { } player)
            return;
        ShowEquipped(player);
        OnOwnershipChanged(id);
    });

    async Task GoToShop()
    {
        if (ClientCoordinator.Instance is not { } coordinator)
            return;
        // Opened from the shop itself, it goes back to that one: a shop that closes leads home.
        var shop = ClientCoordinator.Shown<ShopPanel>() ?? await coordinator.OpenPanel<ShopPanel>();
        shop?.Initialize(isProfileItem, CurrentKind);
        coordinator.CloseAllPopups();
    }

    /// <summary>The key of the words on the button to the shop.</summary>
    public static string GetShopRedirectText(CosmeticItemKind kind) => kind switch
    {
        CosmeticItemKind.avatars => "profile.buy_new_avatar",
        CosmeticItemKind.boards => "profile.buy_new_property",
        CosmeticItemKind.dices => "profile.buy_new_dice",
        CosmeticItemKind.pawns => "profile.buy_new_pawn",
        CosmeticItemKind.frames => "profile.buy_new_frame",
        CosmeticItemKind.banners => "profile.buy_new_banner",
        CosmeticItemKind.logos => "profile.buy_new_logo",
        _ => "profile.buy_new_item",
    };
}
