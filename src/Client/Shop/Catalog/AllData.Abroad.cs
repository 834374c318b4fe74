namespace Brelta.Client;

// What a player abroad is shown in place of a cosmetic that is barred there.
public sealed partial class AllData
{
    public async Task<bool> IsCosmeticUnavailableForForeignAsync(CosmeticItemKind kind, int id, bool showLoading = false) =>
        LocalizationManager.IsForeign && CosmeticForeignAvailability.AppliesRestrictionKind(kind)
        && (await GetCosmeticShopCacheList(kind, showLoading)).Find(item => item.id == id) is { IsAvailableForCurrentRegion: false };

    /// <summary>The first item if that is allowed, else the allowed one that the shop lists first.</summary>
    public int FindFirstForeignAvailableCosmeticId(CosmeticItemKind kind) => (cosmeticItems.GetValueOrDefault(kind) ?? [])
        .Where(item => item.id > 0 && item.IsShownForCurrentRegion(kind))
        .OrderBy(item => item.id != CosmeticForeignAvailability.DefaultCosmeticId).ThenBy(item => item.order).ThenBy(item => item.id)
        .FirstOrDefault()?.id ?? CosmeticForeignAvailability.DefaultCosmeticId;

    /// <summary>The id to show. Avatar 0 is a real one; any other id below 1 means the first item.</summary>
    public async Task<int> ResolveForeignSafeCosmeticIdAsync(CosmeticItemKind kind, int id, bool showLoading = false)
    {
        if (kind == CosmeticItemKind.avatars && id == 0)
            return id;
        id = Math.Max(CosmeticForeignAvailability.DefaultCosmeticId, id);
        return await IsCosmeticUnavailableForForeignAsync(kind, id, showLoading) ? FindFirstForeignAvailableCosmeticId(kind) : id;
    }
}
