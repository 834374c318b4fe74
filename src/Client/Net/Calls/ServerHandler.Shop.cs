namespace Brelta.Client;

// What the shop and the currency store have on offer.
public partial class ServerHandler
{
    public Task<ServerResult<string>> GetShopItems(CosmeticItemKind itemKind) =>
        Attempt($"{FailedTo}fetch shop items for category '{itemKind}': ", () => ShopCategory($"{itemKind}"));

    public Task<ServerResult<string>> GetShopPrices() => Attempt(FailedTo + "fetch shop items for prices: ", () => ShopCategory("prices"));

    public Task<ServerResult<StoreItemsPayloads>> FetchStoreItem() => Attempt<StoreItemsPayloads>(FailedTo + "FetchStoreItem :", async () => new()
    {
        coinPayload = await ShopCategory(nameof(StoreItemKind.coin_packs)),
        gemPayload = await ShopCategory(nameof(StoreItemKind.gem_packs)),
        boosterPayload = await ShopCategory(nameof(StoreItemKind.booster)),
    });

    public Task<ServerResult<string>> FetchDiscountPackages() =>
        Raw("get_discount_packages", null, "Error while fetching discount packages: ", failure: null);

    public Task<ServerResult<BoosterStatus>> GetBoosterStatus() => Attempt("=====>Error::::: GetBoosterStatus failed: ", async () =>
        await AskOrNull<BoosterStatusResponse>("get_booster_status") is { success: true } reply ? reply.boosterStatus : null);

    /// <summary>One call serves every list of the shop, and the tables of the level pass and the invite ladder too.</summary>
    Task<string?> ShopCategory(string category) => Send("get_shop_items", new { category });
}
