namespace Brelta.Client;

// The sticker packs that the pickers offer.
public sealed partial class AllData
{
    public Task<List<PicStickerPackConfig>> GetAllPicStickers(bool showLoading = true) => GetAllPacks<PicStickerPackConfig>(CosmeticItemKind.image_sticker_packs, showLoading);

    [Spare]
    public Task<List<TextStickerPackConfig>> GetAllTextStickers(bool showLoading = true) => GetAllPacks<TextStickerPackConfig>(CosmeticItemKind.text_sticker_packs, showLoading);

    public Task<HashSet<int>> GetVisiblePicStickerPackIds(IReadOnlyList<int> ownedPackIds) => GetVisiblePackIds(CosmeticItemKind.image_sticker_packs, ownedPackIds);

    public Task<HashSet<int>> GetVisibleTextStickerPackIds(IReadOnlyList<int> ownedPackIds) => GetVisiblePackIds(CosmeticItemKind.text_sticker_packs, ownedPackIds);

    /// <summary>The packs to show to a player: the own ones and those on sale, as far as the region may see them.</summary>
    async Task<HashSet<int>> GetVisiblePackIds(CosmeticItemKind kind, IReadOnlyList<int> ownedPackIds)
    {
        var items = await GetCosmeticItems(kind, showLoading: false);
        var owned = ownedPackIds.Where(id => items.Find(item => item.id == id) is null or { IsAvailableForCurrentRegion: true });
        var onSale = items.Where(item => item is { GetFrom: GetItemFrom.Shop, IsAvailableForCurrentRegion: true }).Select(item => item.id);
        return [.. owned, .. onSale];
    }

    /// <summary>The packs that the server lists; offline and without its list, all that the game has.</summary>
    async Task<List<T>> GetAllPacks<T>(CosmeticItemKind kind, bool showLoading) where T : CosmeticConfig
    {
        var items = await GetCosmeticItems(kind, showLoading);
        return items.Count == 0 && ShouldUseLocalCosmeticsOnly ? [.. ConfigsOf(kind).OfType<T>()] : [.. items.Select(item => item.config).OfType<T>()];
    }
}
