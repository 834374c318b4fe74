using System.Text.Json;

namespace Brelta.Client;

// The cosmetics as the server lists them, with their prices and looks. A kind is fetched once a run.
public sealed partial class AllData
{
    /// <summary>A kind is missing while it was never received.</summary>
    public readonly Dictionary<CosmeticItemKind, List<CosmeticItemData>> cosmeticItems = [];

    readonly Dictionary<CosmeticItemKind, Task<List<CosmeticItemData>>> cosmeticItemsUnderWay = [];

    public bool ShouldUseLocalCosmeticsOnly => connectionState == ConnectionState.Offline;

    public bool HasCosmeticShopCache(CosmeticItemKind kind) => cosmeticItems.GetValueOrDefault(kind) is { Count: > 0 };

    /// <summary>The items of a kind, in the order in which they are shown. Empty when they can't be had; then the next call asks again.</summary>
    public async Task<List<CosmeticItemData>> GetCosmeticItems(CosmeticItemKind kind, bool showLoading = true)
    {
        await EnsureCosmeticKindAddressablesLoaded(kind);
        return ShouldUseLocalCosmeticsOnly || HasCosmeticShopCache(kind) || !CosmeticAssets.Kinds.Contains(kind)
            ? cosmeticItems.GetValueOrDefault(kind) ?? []
            : await WithLoading(LoadingSource.CosmeticServerLoad, showLoading, () => FetchCosmeticItems(kind));
    }

    /// <summary>Does not ask again for a kind that the server has called empty.</summary>
    public async Task<List<CosmeticItemData>> GetCosmeticShopCacheList(CosmeticItemKind kind, bool showLoading) =>
        cosmeticItems.GetValueOrDefault(kind) ?? await GetCosmeticItems(kind, showLoading);

    /// <inheritdoc cref="ResolveSingleCosmeticItem"/>
    public Task<CosmeticItemData?> GetSingleItem(CosmeticItemKind kind, int id, bool showLoading = true, bool applyForeignRemap = true) =>
        WithLoading(LoadingSource.CosmeticAddressableLoad, showLoading, async () =>
        {
            var shownId = applyForeignRemap ? await ResolveForeignSafeCosmeticIdAsync(kind, id) : id;
            return await ResolveSingleCosmeticItem(await GetCosmeticShopCacheList(kind, showLoading: false), kind, shownId, applyForeignRemap);
        });

    /// <summary>
    /// The item of this id. One that the server doesn't list, or whose list is missing, is made of its look; null when the game doesn't know it
    /// either.
    /// </summary>
    public async Task<CosmeticItemData?> ResolveSingleCosmeticItem(List<CosmeticItemData>? catalog, CosmeticItemKind kind, int id, bool applyForeignRemap = true)
    {
        var item = catalog?.Find(listed => listed.id == id);
        if (item?.config is not null || await GetSingleConfig(kind, id, showLoading: false, applyForeignRemap) is not { } config)
            return item;
        item ??= new() { id = config.ID, isLookAlone = !cosmeticItems.ContainsKey(kind) };
        item.config = config;
        item.name = string.IsNullOrEmpty(item.name) && !item.isLookAlone ? config.name : item.name;
        return item;
    }

    /// <summary>Sorts the items of a reply and gives them their looks and prices. A list that is filled already stays, as does one whose reply can't be read.</summary>
    public List<CosmeticItemData>? LoadCosmeticItems(List<CosmeticItemData>? known, string? reply, CosmeticItemKind kind, PriceMaps prices)
    {
        if (known is { Count: > 0 })
            return known;
        try
        {
            List<CosmeticItemData> catalog = [.. Loader.GetShopItems<CosmeticItemData>(reply).OrderBy(item => item.order)];
            Loader.SetShopConfigs(catalog, ConfigsOf(kind), prices, kind);
            return catalog;
        }
        catch (JsonException error)
        {
            Log.Info(nameof(AllData), error.Message);
            return known;
        }
    }

    /// <summary>A screen asks for all its cosmetics at once, and several are often of one kind.</summary>
    Task<List<CosmeticItemData>> FetchCosmeticItems(CosmeticItemKind kind)
    {
        if (cosmeticItemsUnderWay.GetValueOrDefault(kind) is not { IsCompleted: false } fetch)
            cosmeticItemsUnderWay[kind] = fetch = FetchCosmeticItemsAnew(kind);
        return fetch;
    }

    async Task<List<CosmeticItemData>> FetchCosmeticItemsAnew(CosmeticItemKind kind)
    {
        var itemsAsked = handler.GetShopItems(kind);
        var pricesAsked = handler.GetShopPrices();
        var items = await itemsAsked;
        var prices = await pricesAsked;

        // No answer is no empty table: everything would look free for the rest of the run.
        var hasItems = items is { Success: true, Data: not null };
        var hasPrices = prices is { Success: true, Data: not null };
        if (!hasItems || !hasPrices)
        {
            Log.Warning(nameof(AllData), $"GetCosmeticItems({kind}) failed: shopItems={hasItems} prices={hasPrices}");
            return [];
        }

        return LoadCosmeticItems(cosmeticItems.GetValueOrDefault(kind), items.Data, kind, Loader.LoadPrices(prices.Data)) is { } catalog ? cosmeticItems[kind] = catalog : [];
    }
}
