namespace Brelta.Client;

/// <summary>What cosmetics cost: all of one kind and rarity cost the same.</summary>
public sealed class PriceMaps
{
    public List<CosmeticPriceCategory>? categories;

    Dictionary<CosmeticItemKind, Dictionary<RareVal, PriceData?>>? prices;

    /// <summary>Passes over a kind or a rarity that only newer games know.</summary>
    public void BuildCache()
    {
        prices = [];
        foreach (var category in categories ?? [])
        {
            if (!Enum.TryParse(category.kind, out CosmeticItemKind kind))
                continue;
            var ofKind = prices[kind] = [];
            foreach (var row in category.rarities ?? [])
            {
                if (Enum.TryParse(row.rarity, out RareVal rarity))
                    ofKind[rarity] = row.price;
            }
        }
    }

    /// <summary>0 where the table says nothing.</summary>
    public int GetPrice(CosmeticItemKind kind, RareVal rarity, Price_Kind currency)
    {
        if (prices is null)
            BuildCache();
        var price = prices!.GetValueOrDefault(kind)?.GetValueOrDefault(rarity);
        return (currency == Price_Kind.Gem ? price?.Gem : price?.Coin) ?? 0;
    }
}
