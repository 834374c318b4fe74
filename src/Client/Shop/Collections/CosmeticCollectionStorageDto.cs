using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A frame, a banner and a logo that belong together. Who owns all three may take the avatar.</summary>
public sealed class CosmeticCollectionStorageDto
{
    public int collectionId;
    public int avatarId;
    public int frameId, bannerId, logoId;
    public int sortOrder = int.MaxValue;
    public string? name, name_fa, name_en, englishTitle, localization_key;

    /// <summary>False when it is not for players abroad.</summary>
    [JsonConverter(typeof(FlexibleNullableBoolConverter))]
    public bool? available_foreign;

    [JsonConverter(typeof(FlexibleNullableBoolConverter))]
    public bool? availableForeign { set => available_foreign = value ?? available_foreign; }

    public bool IsAvailableForCurrentRegion => CosmeticForeignAvailability.IsAvailableForCurrentRegion(available_foreign);

    public string LocalizedName => ShopNames.FromCosmeticsTable(localization_key)
        ?? ShopNames.FromTable(localization_key, table: null)
        ?? ShopNames.Pick(name, name_fa, name_en, englishTitle);

    public bool IsCompleteIn(PlayerInventory owned) =>
        owned.Of(CosmeticItemKind.frames).Contains(frameId) && owned.Of(CosmeticItemKind.banners).Contains(bannerId) && owned.Of(CosmeticItemKind.logos).Contains(logoId);

    public bool IsClaimedIn(PlayerInventory owned) => owned.Of(CosmeticItemKind.avatars).Contains(avatarId);
}
