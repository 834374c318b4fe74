using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>What the server says about a cosmetic: its names, what it costs, where it is to be had and who may have it.</summary>
public class CosmeticItemData
{
    public int id;
    public int order;
    public string? name, name_fa, name_en, englishTitle, localization_key;
    public int price;
    public string? addressableAddress;
    public Price_Kind price_kind;
    public RareVal Rare;

    /// <summary>The shop's list is missing, so that nobody knows its name, its price or where it is to be had.</summary>
    [JsonIgnore] public bool isLookAlone;

    /// <summary>How it looks. The game brings that along; the server knows nothing of it.</summary>
    [JsonIgnore] public CosmeticConfig? config;

    public GetItemFrom GetFrom;

    /// <summary>The side game that grants it.</summary>
    public string? MinigameTitle, MinigameTitle_fa, MinigameTitle_en;

    public int MinigameId;

    /// <summary>The level of the pass, or the step of the invite ladder, that grants it.</summary>
    public int FromLevel;

    /// <summary>What the offer that holds it is called.</summary>
    public string? metadata_string, metadata_localization_key;

    /// <summary>The id of that offer.</summary>
    public int metadata_int;

    /// <summary>The shop lists it.</summary>
    public bool seen = true;

    /// <summary>False when it is not for players abroad.</summary>
    [JsonIgnore] public bool? available_foreign;

    [JsonConverter(typeof(FlexibleNullableBoolConverter))]
    public bool? availableForeign { set => available_foreign = value ?? available_foreign; }

    /// <summary>A null changes nothing, while a value that is neither yes nor no takes the mark away.</summary>
    [JsonInclude, JsonPropertyName(nameof(available_foreign))]
    JsonNode? ForeignMark
    {
        get => available_foreign;
        set => available_foreign = value is null ? available_foreign : value.Deserialize<bool?>(markReading);
    }

    static readonly JsonSerializerOptions markReading = new() { Converters = { new FlexibleNullableBoolConverter() } };

    public bool IsAvailableForCurrentRegion => CosmeticForeignAvailability.IsAvailableForCurrentRegion(available_foreign);

    public string LocalizedName => ShopNames.FromCosmeticsTable(localization_key) ?? ShopNames.Pick(name, name_fa, name_en, englishTitle);

    /// <summary>False for an item that the shop doesn't list, whose name is that of a file.</summary>
    public bool IsNamed => !isLookAlone && LocalizedName != config?.name;

    public string LocalizedMetadata => ShopNames.FromCosmeticsTable(metadata_localization_key) ?? metadata_string ?? "";

    public string LocalizedMinigameTitle => ShopNames.Pick(MinigameTitle, MinigameTitle_fa, MinigameTitle_en, englishTitle: null);

    public bool IsShownForCurrentRegion(CosmeticItemKind kind) =>
        !CosmeticForeignAvailability.AppliesRestrictionKind(kind) || IsAvailableForCurrentRegion;
}
