using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>Every cosmetic and what it costs. A feature that grants some takes them from here, so that the shop's pointers stay true.</summary>
public sealed class Catalog : Feature
{
    /// <summary>The side games as the items name them. Their <c>MinigameId</c> stays from round to round.</summary>
    public static readonly IReadOnlyDictionary<ItemSource, (int MinigameId, string Fa, string En)> SideGames = new Dictionary<ItemSource, (int, string, string)>
    {
        [ItemSource.Puzzle] = (1, "پازل", "the Puzzle"),
        [ItemSource.Challenge] = (2, "چالش‌ها", "the Challenges"),
        [ItemSource.Building] = (3, "هتل‌سازی", "Hotel Builder"),
        [ItemSource.IranTour] = (4, "ایران‌گردی", "the Iran Tour"),
    };

    public IEnumerable<CatalogItem> Items => Cosmetics.Kinds.SelectMany(Of);

    /// <summary>Empty for a kind that doesn't exist.</summary>
    public IEnumerable<CatalogItem> Of(string kind) => Cosmetics.Kinds.Contains(kind)
        ? Content.Read<Dictionary<string, CatalogItem[]>>("catalog")[kind].Select(item => item with { kind = kind })
        : [];

    public CatalogItem? Find(string kind, int id) => Of(kind).FirstOrDefault(item => item.id == id);

    public IEnumerable<CatalogItem> From(ItemSource source) => Items.Where(item => item.from == source);

    public Goods PriceOf(CatalogItem item)
    {
        var price = Content.Read<PriceTable>("prices").categories.Single(row => row.kind == item.kind).rarities.Single(row => row.rarity == item.rarity).price;
        return item.gems ? Goods.Gems(price.Gem) : Goods.Coins(price.Coin);
    }

    [Call("get_shop_items", "category", "prices")]
    string Prices() => Content.Text<PriceTable>("prices");

    /// <summary>The kinds of cosmetics and the packs of the currency store. A category that nobody keeps is empty.</summary>
    [Call("get_shop_items")]
    object List(Request request)
    {
        var category = request.Text("category");
        return Content.Tree<Store>("store")[category] ?? (object)Of(category)
            .OrderBy(item => item.rarity).ThenBy(item => item.from != ItemSource.Shop)
            .Index().ToDictionary(entry => $"{category}_{entry.Item.id}", entry => ToWire(entry.Item, order: entry.Index + 1));
    }

    static object ToWire(CatalogItem item, int order)
    {
        var game = SideGames.GetValueOrDefault(item.from);
        var isInOffer = item.from == ItemSource.DiscountPackage;
        return new
        {
            item.id,
            order,
            name = item.fa,
            name_fa = item.fa,
            name_en = item.en,
            englishTitle = item.en,
            price_kind = item.gems ? 1 : 0,
            Rare = (int)item.rarity,
            GetFrom = (int)item.from,
            FromLevel = isInOffer ? 0 : item.step,
            game.MinigameId,
            MinigameTitle_fa = game.Fa,
            MinigameTitle_en = game.En,
            metadata_int = isInOffer ? item.step : 0,
            metadata_localization_key = isInOffer ? $"offer_{item.step}" : null,
            seen = !item.hidden,
            available_foreign = !item.homeOnly,
        };
    }

    sealed record Store(Dictionary<string, StorePack> coin_packs, Dictionary<string, StorePack> gem_packs);

    sealed record PriceTable(PricesOfKind[] categories);

    sealed record PricesOfKind([property: JsonConverter(typeof(CosmeticKind))] string kind, PriceOfRarity[] rarities);

    sealed record PriceOfRarity(Rarity rarity, Price price);

    sealed record Price([property: NotNegative] int Coin, [property: NotNegative] int Gem);

    /// <summary>Takes only a kind that the game knows: for any other it would show a price of 0.</summary>
    sealed class CosmeticKind : JsonConverter<string>
    {
        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.GetString() is { } kind && Cosmetics.Kinds.Contains(kind) ? kind : throw new JsonException();

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }
}
