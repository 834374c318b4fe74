namespace Brelta.Client;

/// <summary>Which inventory holds a kind. Sticker packs are in neither, so no marker leads to them.</summary>
public static class NewCosmeticNotifyRules
{
    public static bool IsGuidedKind(CosmeticItemKind kind) => IsBoardGameCosmetic(kind) || IsProfileAccessory(kind);

    public static bool IsBoardGameCosmetic(CosmeticItemKind kind) => kind is CosmeticItemKind.boards or CosmeticItemKind.dices or CosmeticItemKind.pawns;

    public static bool IsProfileAccessory(CosmeticItemKind kind) =>
        kind is CosmeticItemKind.avatars or CosmeticItemKind.frames or CosmeticItemKind.banners or CosmeticItemKind.logos;
}
