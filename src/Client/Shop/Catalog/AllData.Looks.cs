namespace Brelta.Client;

// How cosmetics look. The game brings that along, so it is there without a server.
public sealed partial class AllData
{
    public const int MaxAvatarId = 55, MaxBoardPackId = 5, MaxDiceId = 39, MaxPawnId = 9, MaxFrameId = 23, MaxBannerId = 26, MaxLogoId = 28;
    public const int MaxPicStickerPackId = 4, MaxTextStickerPackId = 12;

    readonly Dictionary<CosmeticItemKind, List<CosmeticConfig>> cosmeticConfigs = [];

    /// <summary>From the prefix with 1 up to the prefix with the largest number; null when that is below 1.</summary>
    public static List<string>? BuildAddresses(string prefix, int largest) =>
        largest < 1 ? null : [.. Enumerable.Range(1, largest).Select(number => $"{prefix}{number}")];

    [Spare]
    public bool AreCosmeticAddressablesLoaded() => CosmeticAssets.Kinds.All(AreCosmeticConfigsLoaded);

    [Spare]
    public bool AreCosmeticConfigsLoaded(CosmeticItemKind kind) => CosmeticAssets.Kinds.Contains(kind) && cosmeticConfigs.ContainsKey(kind);

    public Task LoadAllAddressables() => Task.WhenAll(CosmeticAssets.Kinds.Select(EnsureCosmeticKindAddressablesLoaded));

    public Task EnsureCosmeticKindAddressablesLoaded(CosmeticItemKind kind)
    {
        if (CosmeticAssets.Kinds.Contains(kind))
            ConfigsOf(kind);
        return Task.CompletedTask;
    }

    /// <summary>Exactly this one, whatever the region; null when there is no such one.</summary>
    public T? GetConfigById<T>(CosmeticItemKind kind, int id) where T : CosmeticConfig => ConfigsOf(kind).Find(config => config.ID == id) as T;

    /// <param name="applyForeignRemap">Abroad, one that is barred there gives way to an allowed one.</param>
    public async Task<T?> GetSingleConfig<T>(CosmeticItemKind kind, int id, bool showLoading = true, bool applyForeignRemap = true) where T : CosmeticConfig =>
        GetConfigById<T>(kind, applyForeignRemap ? await ResolveForeignSafeCosmeticIdAsync(kind, id, showLoading) : id);

    public Task<CosmeticConfig?> GetSingleConfig(CosmeticItemKind kind, int id, bool showLoading = true, bool applyForeignRemap = true) =>
        GetSingleConfig<CosmeticConfig>(kind, id, showLoading, applyForeignRemap);

    public Task<List<GroupAvatarConfig>> GetGroupAvatars() => Task.FromResult(ConfigsOf(CosmeticItemKind.groupAvatars).Cast<GroupAvatarConfig>().ToList());

    public Task<GroupAvatarConfig?> GetGroupAvatar(int id) => Task.FromResult(GetConfigById<GroupAvatarConfig>(CosmeticItemKind.groupAvatars, id));

    List<CosmeticConfig> ConfigsOf(CosmeticItemKind kind)
    {
        if (!cosmeticConfigs.TryGetValue(kind, out var configs))
            cosmeticConfigs[kind] = configs = Loader.GetShopConfigs(CosmeticAssets.Addresses(kind), kind);
        return configs;
    }
}
