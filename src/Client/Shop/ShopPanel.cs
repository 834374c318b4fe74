/*
 * Holds the shop's screen: a header with two sides, a row of tabs for each and the grid.
 * Initialize, the header and the tabs all go through Enter, which sets currentCosmeticKind, brings
 * header and tabs in line with it and has UpdateItems fill the grid. OnOpen starts the player's
 * fetch, for which the build waits, so it has to run before Enter for that wait to count. While
 * enabled, the panel also follows selections reported by ShopPopup.
 */
namespace Brelta.Client;

/// <summary>Where cosmetics are sold: those of the profile on one side, those of the table on the other.</summary>
public sealed partial class ShopPanel : Panel
{
    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly TopBarDataElements topBarElements = new() { Grow = 1 };
    readonly Segments header = new("shop.for_the_table", "shop.for_the_profile");
    readonly KindTabs cosmeticToggles, profileToggles;

    /// <summary>They lie over the header and the tabs while a grid is being built.</summary>
    readonly Node[] locks = [new() { Blocks = true, Active = false, Floats = true }, new() { Blocks = true, Active = false, Floats = true, Place = Place.Fill(0, -40, 0, 0) }];

    /// <summary>
    /// The fetch begun by the latest OnOpen, kept as a task so that the top bar and the grid's
    /// build await the same one. Null before the first opening, and then the build doesn't wait.
    /// </summary>
    Task<PlayerInfo?>? opening;

    public ShopPanel()
    {
        // When IsForeign holds there is no tab for text stickers; Initialize sends a sticker kind
        // without a tab to image_sticker_packs.
        CosmeticItemKind[] stickers = LocalizationManager.IsForeign ? [CosmeticItemKind.image_sticker_packs] : [CosmeticItemKind.image_sticker_packs, CosmeticItemKind.text_sticker_packs];
        cosmeticToggles = new KindTabs([.. KindTabs.BoardKinds, .. stickers], Enter);
        profileToggles = new KindTabs(KindTabs.ProfileKinds, Enter) { Active = false };
        // Side 0 is the table and side 1 the profile. Enter sets header.Selected by the same
        // numbers, so both places must change together.
        header.Changed = side => Enter(side == 0 ? CosmeticItemKind.dices : CosmeticItemKind.avatars);
        closeButton = new IconButton("icon-close", Tone.Red, 96);
        Add(new Background(Background.Home) { Blocks = true }, new Column
        {
            Children =
            [
                new Row { Padding = new Edges(36, 36, 36, 12), Gap = 20, Children = [topBarElements, closeButton] },
                new Awning("shop.title", Look.Red),
                new Stack { Padding = new Edges(120, 26, 120, 18), Children = [new Card(header) { Padding = 0, Radius = 46 }, locks[0]] },
                shopItemContent,
                new Stack { Children = [cosmeticToggles, profileToggles, locks[1]] },
            ],
        });
    }

    public CosmeticItemKind currentCosmeticKind { get; private set; }

    public override void OnOpen()
    {
        base.OnOpen();
        opening = allData.GetThisPlayerData();
        Run(async () => topBarElements.SetData(await Await(opening)));
    }

    /// <summary>Shows the goods of one kind, or the first of that side when it has no such tab.</summary>
    public void Initialize(bool isProfileItem, CosmeticItemKind kind) => Enter(
        (isProfileItem ? profileToggles : cosmeticToggles).Has(kind) ? kind
        : isProfileItem ? CosmeticItemKind.avatars
        : kind.IsStickerPack() ? CosmeticItemKind.image_sticker_packs
        : CosmeticItemKind.dices);

    public override void OnClose()
    {
        base.OnClose();
        // The two celebration calls come only after WayHome.Open has finished.
        Run(async () =>
        {
            await WayHome.Open();
            allData.SyncCollectionCelebrationNotifyFlow();
            allData.BroadcastCollectionCelebrationNotifyFlowChanged();
        });
    }

    /// <summary>
    /// The event belongs to the type, not to an instance, so a handler left on it would keep this
    /// panel alive and rebuild a grid that is not in use. Each subscription therefore needs its
    /// counterpart in OnDisabled.
    /// </summary>
    protected override void OnEnabled() => ShopPopup.OnCosmeticSelected += OnChangedElsewhere;

    protected override void OnDisabled() => ShopPopup.OnCosmeticSelected -= OnChangedElsewhere;

    void Enter(CosmeticItemKind kind)
    {
        // The side follows from the tabs: a kind that profileToggles lacks counts as one of the
        // table.
        var isProfileItem = profileToggles.Has(kind);
        // Must be set before UpdateItems, which takes the kind to build from here.
        currentCosmeticKind = kind;
        header.Selected = isProfileItem ? 1 : 0;
        profileToggles.Active = isProfileItem;
        cosmeticToggles.Active = !isProfileItem;
        profileToggles.Select(kind);
        cosmeticToggles.Select(kind);
        UpdateItems();
    }

    /// <summary>The collections open over the shop, and things are bought and claimed there too.</summary>
    void OnChangedElsewhere(CosmeticItemKind kind, int id)
    {
        // A change to another kind needs nothing here, since entering its tab builds the grid
        // anew. The glide to the item is passed as onComplete because its cell doesn't exist until
        // the build is done.
        if (kind == currentCosmeticKind && !IsBuilding)
            UpdateItems(() => MoveToTargetId(id));
    }
}
