namespace Brelta.Client;

// What players dress their profile and their matches with.
public sealed partial class AllData
{
    static readonly Tone[] tones = [Tone.Gold, Tone.Blue, Tone.Green, Tone.Red, Tone.White, Tone.Grey];

    /// <summary>The cosmetics of each kind as the server lists them; empty while they were never received.</summary>
    public readonly Dictionary<CosmeticItemKind, List<CosmeticItemData>> cosmeticItems = [];

    /// <summary>How the cosmetic looks; none when there is no such one.</summary>
    public static Task<CosmeticConfig?> GetSingleConfig(CosmeticItemKind kind, int id) => Task.FromResult(kind switch
    {
        CosmeticItemKind.avatars => WithPicture(id, $"Avatar{id}"),
        CosmeticItemKind.logos => WithPicture(id, $"Logo_{id}"),
        CosmeticItemKind.frames when id > 0 => WithColor(id, tones[(id - 1) % tones.Length]),
        CosmeticItemKind.banners when id > 0 => WithColor(id, tones[id % tones.Length]),
        _ => null,
    });

    static CosmeticConfig WithColor(int id, Tone tone) => new(id, null, tone.Body);

    static CosmeticConfig? WithPicture(int id, string address)
    {
        var content = Host.Current.Content;
        return content.HasPicture(address) ? new CosmeticConfig(id, content.Picture(CosmeticConfigRegionFaceSwap.ResolveFace(address)), default) : null;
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
