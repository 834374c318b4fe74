namespace Brelta.Client;

/// <summary>The packs of coins and gems with their prices. It lies over the screen on which the player ran short, and closing it leads back there.</summary>
public sealed class StorePopup : Popup
{
    const int PacksOfAKind = 6;
    const float ErrorHold = 1;

    readonly TopBarDataElements topBarElements = new(belongsToStore: true) { Grow = 1 };
    readonly StoreItem[] coinItems = Cells(), gemItems = Cells();
    readonly Node[] storeItemsGameObjects;
    readonly EmptyState unreachable = new("satellite", key: null, onDark: true) { Active = false };
    readonly Column shelves;

    /// <summary>Where the player ran out of coins, for the analytics.</summary>
    string? shownErrorContext;

    public StorePopup()
    {
        Blocks = true;
        storeItemsGameObjects = [.. coinItems, .. gemItems];
        closeButton = new IconButton("icon-close", Tone.Red, 96);
        shelves = new Column { Active = false, Gap = 22, Children = [Heading("shop.coin_packs"), Shelf(coinItems), Heading("shop.gem_packs"), Shelf(gemItems)] };
        Add(new Background(Background.Home), new Column
        {
            Children =
            [
                new Row { Padding = new Edges(36, 36, 36, 12), Gap = 20, Children = [topBarElements, closeButton] },
                new Awning("shop.store_title", Look.Blue),
                new ScrollView { Grow = 1, Padding = new Edges(36, 20), Children = [new Column { Children = [shelves, unreachable] }] },
                new TextPrefab("shop.where_coins_come_from", Look.Small) { Color = Color.White, Align = TextAlign.Center, Wrap = true, Height = 120 },
            ],
        });
    }

    /// <summary>Opens the store and says what the player is short of.</summary>
    public static async Task OpenForShortage(Price_Kind kind)
    {
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<StorePopup>())?.ShowError(kind);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        AnalyticsManager.Instance?.LogStoreFunnel("open");
        Run(Fill);
    }

    /// <param name="context">Where it happened.</param>
    public void ShowError(Price_Kind kind, string? context = null, int? gamesPlayed = null)
    {
        Toast.Error(kind == Price_Kind.Coin ? "error.not_enough_coins" : "error.not_enough_gems", ErrorHold);
        if (kind != Price_Kind.Coin || string.IsNullOrEmpty(context) || gamesPlayed is not { } games)
            return;
        shownErrorContext = context;
        AnalyticsManager.Instance?.LogCoinOut(context, games);
    }

    public override void OnClose()
    {
        if (shownErrorContext is not null)
            AnalyticsManager.Instance?.LogCoinOutClosedWithoutPurchase(shownErrorContext);
    }

    /// <summary>The packs arrive when they are known.</summary>
    protected override void PlayOpenAnimation() { }

    /// <summary>The cells keep their places while they wait, so that none moves when the next arrives.</summary>
    void LetPacksArrive() => Run(async () =>
    {
        foreach (var part in storeItemsGameObjects)
            part.Scale = default;
        foreach (var three in storeItemsGameObjects.Chunk(3))
        {
            foreach (var part in three)
                _ = part.ScaleTo(1, 0.2, Ease.OutBack);
            await Seconds(0.05);
        }
    });

    async Task Fill()
    {
        var allData = ServiceLocator.Get<AllData>();
        var packsAsked = allData.FetchStoreItems();
        var playerAsked = allData.GetThisPlayerData();
        var packs = await Await(packsAsked);
        await Await(playerAsked);
        foreach (var (cell, pack) in coinItems.Zip(packs.coinPacks ?? []))
            cell.Initialize(pack, Price_Kind.Coin);
        foreach (var (cell, pack) in gemItems.Zip(packs.gemPacks ?? []))
            cell.Initialize(pack, Price_Kind.Gem);
        shelves.Active = packs.coinPacks is not null;
        unreachable.Active = packs.coinPacks is null;
        unreachable.Text.SetLocalizedText(ConnectionService.KeyOfWhatIsMissing("shop.need_server"));
        // Maybe newer than what was asked for: a shortage has the record read anew.
        topBarElements.SetData(allData.thisPlayer);
        LetPacksArrive();
    }

    static StoreItem[] Cells() => [.. Enumerable.Range(0, PacksOfAKind).Select(rank => new StoreItem(rank))];

    static Grid Shelf(StoreItem[] cells) => new() { Columns = 3, Gap = 22, Children = cells };

    static TextPrefab Heading(string key) => new(key, Look.Heading) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center };
}
