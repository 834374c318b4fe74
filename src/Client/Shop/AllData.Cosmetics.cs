namespace Brelta.Client;

// What players dress their profile and their matches with.
public sealed partial class AllData
{
    readonly Dictionary<CosmeticItemKind, List<CosmeticConfig>> cosmeticConfigs = [];

    /// <summary>The cosmetics of each kind as the server lists them; empty while they were never received.</summary>
    public readonly Dictionary<CosmeticItemKind, List<CosmeticItemData>> cosmeticItems = [];

    /// <summary>How the cosmetic looks; none when there is no such one.</summary>
    public static Task<CosmeticConfig?> GetSingleConfig(CosmeticItemKind kind, int id) => Task.FromResult(CosmeticAssets.Find(kind, id));

    /// <summary>Loads the looks of every kind that are not loaded yet.</summary>
    public async Task LoadAllAddressables()
    {
        foreach (var kind in CosmeticAssets.Kinds)
            await EnsureCosmeticKindAddressablesLoaded(kind);
    }

    public Task EnsureCosmeticKindAddressablesLoaded(CosmeticItemKind kind)
    {
        if (!cosmeticConfigs.ContainsKey(kind))
            cosmeticConfigs[kind] = Loader.GetShopConfigs(CosmeticAssets.Addresses(kind), kind);
        return Task.CompletedTask;
    }

    /// <summary>The packs to show to a player: the own ones and those on sale, as far as the region may see them.</summary>
    /// <param name="kind">Picture or text packs.</param>
    public Task<HashSet<int>> GetVisibleStickerPackIds(CosmeticItemKind kind, IReadOnlyList<int> ownedPackIds)
    {
        var items = cosmeticItems.GetValueOrDefault(kind) ?? [];
        var owned = ownedPackIds.Where(id => items.Find(item => item.id == id) is null or { IsAvailableForCurrentRegion: true });
        var onSale = items.Where(item => item is { GetFrom: GetItemFrom.Shop, IsAvailableForCurrentRegion: true }).Select(item => item.id);
        return Task.FromResult<HashSet<int>>([.. owned, .. onSale]);
    }

    public Task<CosmeticItemData?> GetSingleItem(CosmeticItemKind kind, int id) =>
        Task.FromResult(cosmeticItems.GetValueOrDefault(kind)?.Find(item => item.id == id));

    /// <summary>Only the server sells. False when it doesn't answer.</summary>
    public Task<bool> BuyCosmeticItem(CosmeticItemKind kind, int id) => Task.FromResult(false);
}
