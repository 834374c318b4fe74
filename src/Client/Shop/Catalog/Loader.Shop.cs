using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

// The shop's catalog with its prices, the packs of the currency store, and the offers.
public sealed partial class Loader
{
    /// <summary>An empty table when the reply can't be read.</summary>
    public static PriceMaps LoadPrices(string? reply) => Tolerate(() =>
    {
        var prices = Wire.Read<PriceMaps>(reply);
        prices?.BuildCache();
        return prices;
    }) ?? new();

    /// <summary>The items of one kind, in the server's order.</summary>
    /// <exception cref="JsonException">The reply is no object of items.</exception>
    public static List<T> GetShopItems<T>(string? reply) where T : CosmeticItemData => ReadEach<T>(reply, "cosmetic");

    /// <summary>How the cosmetics at these addresses look. An address at which there is none is left out.</summary>
    public static List<CosmeticConfig> GetShopConfigs(IEnumerable<string?>? addresses, CosmeticItemKind kind)
    {
        List<CosmeticConfig> configs = [];
        foreach (var address in (addresses ?? []).Where(address => !string.IsNullOrEmpty(address)))
        {
            if (CosmeticAssets.Find(address!) is { } config)
                configs.Add(config);
            else
                Log.Warning(nameof(Loader), $"The address '{address}' of {kind} is missing.");
        }

        return configs;
    }

    /// <summary>Gives each item its look and, with a table, its price: the one in the catalog does not count.</summary>
    public static void SetShopConfigs(IEnumerable<CosmeticItemData?>? items, IReadOnlyList<CosmeticConfig?>? configs, PriceMaps? prices, CosmeticItemKind kind)
    {
        foreach (var item in items?.OfType<CosmeticItemData>() ?? [])
        {
            item.config = configs?.FirstOrDefault(config => config?.ID == item.id);
            item.price = prices?.GetPrice(kind, item.Rare, item.price_kind) ?? item.price;
        }
    }

    /// <exception cref="JsonException">One of the lists is no object of packs.</exception>
    public static StoreItemPacks LoadStoreItems(StoreItemsPayloads? payloads)
    {
        if (payloads is null)
            return new();
        var packs = new StoreItemPacks
        {
            coinPacks = StoreDictionaryToList(payloads.coinPayload, "coin"),
            gemPacks = StoreDictionaryToList(payloads.gemPayload, "gem"),
            boosterPacks = StoreDictionaryToList(payloads.boosterPayload, "booster"),
        };
        foreach (var booster in packs.boosterPacks)
        {
            booster.isBooster = true;
            booster.boosterType = booster.boosterType < 1 ? booster.id : booster.boosterType;
        }
        return packs;
    }

    static List<StoreItemData> StoreDictionaryToList(string? text, string packKind)
    {
        if (string.IsNullOrWhiteSpace(text))
            Log.Warning(nameof(Loader), $"The payload of the {packKind} packs is empty.");
        return ReadEach<StoreItemData>(text, $"{packKind} pack");
    }

    /// <summary>One that can't be read does not keep the others from being sold.</summary>
    static List<T> ReadEach<T>(string? text, string what) where T : class
    {
        List<T> items = [];
        foreach (var (key, value) in Wire.Read<Dictionary<string, JsonNode?>>(text) ?? [])
        {
            try
            {
                if (Wire.Read<T>(value) is { } item)
                    items.Add(item);
            }
            catch (JsonException error)
            {
                Log.Warning(nameof(Loader), $"The {what} '{key}' is skipped: {error.Message}");
            }
        }

        return items;
    }

    public static AdsStorage? LoadAdsFeched(string? reply) => Tolerate(() => Wire.Read<AdsResponse>(reply)?.data);

    /// <summary>The offers come as a list or as the members of an object. A refusal has none.</summary>
    /// <exception cref="JsonException">The reply or one of its offers can't be read.</exception>
    public static List<DiscountPackageDTO> LoadDiscountPackages(string reply)
    {
        var root = Wire.TryParse(reply) ?? throw new JsonException("The reply is no JSON object.");
        IEnumerable<JsonNode?> packages = root["packages"] switch
        {
            _ when root["success"]?.GetValueKind() == JsonValueKind.False => [],
            JsonArray list => list,
            JsonObject map => map.Select(member => member.Value),
            _ => [],
        };
        return [.. packages.Select(Wire.Read<DiscountPackageDTO>).OfType<DiscountPackageDTO>()];
    }
}
