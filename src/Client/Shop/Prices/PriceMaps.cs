namespace Brelta.Client;

/// <summary>What cosmetics cost: all of one kind and rarity cost the same.</summary>
public sealed class PriceMaps
{
    public List<CosmeticPriceCategory>? categories;

    Dictionary<CosmeticItemKind, Dictionary<RareVal, PriceData?>>? prices;

    /// <summary>Ends with an error at a kind or a rarity that the game doesn't know.</summary>
    public void BuildCache()
    {
        prices = [];
        foreach (var category in categories ?? [])
        {
            var ofKind = prices[Enum.Parse<CosmeticItemKind>(category.kind ?? "")] = [];
            foreach (var row in category.rarities ?? [])
                ofKind[Enum.Parse<RareVal>(row.rarity ?? "")] = row.price;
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
