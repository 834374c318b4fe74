namespace Brelta.Client;

// What a player abroad is shown in place of a cosmetic that is barred there.
public sealed partial class AllData
{
    public static IEnumerable<(int id, int order, bool available)> EnumerateShopAvailability(IEnumerable<CosmeticItemData?>? items) =>
        (items ?? []).OfType<CosmeticItemData>().Select(item => (item.id, item.order, item.IsAvailableForCurrentRegion));

    /// <summary>Has the list of a kind ready, if something of that kind may be barred.</summary>
    public Task EnsureCosmeticShopCacheLoadedAsync(CosmeticItemKind kind, bool showLoading = false) =>
        CosmeticForeignAvailability.AppliesRestrictionKind(kind) ? GetCosmeticShopCacheList(kind, showLoading) : Task.CompletedTask;

    public async Task<bool> IsCosmeticUnavailableForForeignAsync(CosmeticItemKind kind, int id, bool showLoading = false)
    {
        if (!LocalizationManager.IsForeign)
            return false;
        await EnsureCosmeticShopCacheLoadedAsync(kind, showLoading);
        return RestrictedItems(kind)?.Find(item => item.id == id) is { IsAvailableForCurrentRegion: false };
    }

    /// <summary>The first item if that is allowed, else the allowed one that the shop lists first.</summary>
    public int FindFirstForeignAvailableCosmeticId(CosmeticItemKind kind) => EnumerateShopAvailability(RestrictedItems(kind))
        .Where(item => item is { id: > 0, available: true })
        .OrderBy(item => item.id != CosmeticForeignAvailability.DefaultCosmeticId).ThenBy(item => item.order).ThenBy(item => item.id)
        .Select(item => item.id).FirstOrDefault(CosmeticForeignAvailability.DefaultCosmeticId);

    /// <summary>The id to show. Avatar 0 is a real one; any other id below 1 means the first item.</summary>
    public async Task<int> ResolveForeignSafeCosmeticIdAsync(CosmeticItemKind kind, int id, bool showLoading = false)
    {
        if (kind == CosmeticItemKind.avatars && id == 0)
            return id;
        id = Math.Max(CosmeticForeignAvailability.DefaultCosmeticId, id);
        return await IsCosmeticUnavailableForForeignAsync(kind, id, showLoading) ? FindFirstForeignAvailableCosmeticId(kind) : id;
    }

    List<CosmeticItemData>? RestrictedItems(CosmeticItemKind kind) =>
        CosmeticForeignAvailability.AppliesRestrictionKind(kind) ? cosmeticItems.GetValueOrDefault(kind) : null;
}
