namespace Brelta.Client;

// How cosmetics look. The game brings that along, so it is there without a server.
public sealed partial class AllData
{
    readonly Dictionary<CosmeticItemKind, List<CosmeticConfig>> cosmeticConfigs = [];

    public bool AreCosmeticAddressablesLoaded => CosmeticAssets.Kinds.All(cosmeticConfigs.ContainsKey);

    /// <summary>Loads the looks of every kind that are not loaded yet.</summary>
    public Task LoadAllAddressables()
    {
        foreach (var kind in CosmeticAssets.Kinds)
            ConfigsOf(kind);
        return Task.CompletedTask;
    }

    /// <summary>Exactly this one, whatever the region; none when there is no such one.</summary>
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
