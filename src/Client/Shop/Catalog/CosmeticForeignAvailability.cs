namespace Brelta.Client;

/// <summary>Which cosmetics players abroad may see. The server marks those that they may not.</summary>
public static class CosmeticForeignAvailability
{
    /// <summary>Stands in for a cosmetic that is not available.</summary>
    public const int DefaultCosmeticId = 1;

    /// <summary>Gems given in place of a reward that is not available.</summary>
    [Spare]
    public const int ForeignRestrictedCosmeticGemReplacement = 20;

    public static bool AppliesRestrictionKind(CosmeticItemKind kind) => kind is
        CosmeticItemKind.avatars or CosmeticItemKind.dices or CosmeticItemKind.pawns or CosmeticItemKind.frames or CosmeticItemKind.banners
        or CosmeticItemKind.logos or CosmeticItemKind.image_sticker_packs or CosmeticItemKind.text_sticker_packs;

    /// <param name="availableForeign">The server's mark; without one it is for everybody.</param>
    public static bool IsAvailableForCurrentRegion(bool? availableForeign) => !LocalizationManager.IsForeign || availableForeign != false;
}
