namespace Brelta.Client;

// The packs of the currency store.
public sealed partial class AllData
{
    StoreItemPacks? storeItemPacks;
    bool storeDiscountShown;

    /// <summary>Null until they were received.</summary>
    [Spare]
    public StoreItemPacks? GetCachedStoreItems() => storeItemPacks;

    /// <summary>The home screen shows the button to the store's discounts on one opening a run.</summary>
    public bool HasSeenStoreDiscount() => storeDiscountShown;

    public void SeenStoreDiscount() => storeDiscountShown = true;

    /// <summary>The packs on sale. They are without lists when one of them was not answered; then the next call asks again.</summary>
    public async Task<StoreItemPacks> FetchStoreItems()
    {
        if (storeItemPacks is not null)
            return storeItemPacks;
        var result = await WithLoading(LoadingSource.Daily, showLoading: true, handler.FetchStoreItem);
        if (result is not { Success: true, Data: { coinPayload: not null, gemPayload: not null, boosterPayload: not null } payloads })
            return new();
        try
        {
            return storeItemPacks = Loader.LoadStoreItems(payloads);
        }
        catch (System.Text.Json.JsonException error)
        {
            Log.Warning(nameof(AllData), $"The store's packs can't be read: {error.Message}");
            return new();
        }
    }
}
