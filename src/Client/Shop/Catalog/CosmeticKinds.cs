namespace Brelta.Client;

/// <summary>Finds a kind of cosmetic in the records, which have a field for each.</summary>
public static class CosmeticKinds
{
    public const int NothingEquipped = -1;

    public static List<int> Of(this PlayerInventory inventory, CosmeticItemKind kind) => kind switch
    {
        CosmeticItemKind.avatars => inventory.avatars,
        CosmeticItemKind.boards => inventory.boards,
        CosmeticItemKind.dices => inventory.dices,
        CosmeticItemKind.pawns => inventory.pawns,
        CosmeticItemKind.frames => inventory.frames,
        CosmeticItemKind.banners => inventory.banners,
        CosmeticItemKind.logos => inventory.logos,
        CosmeticItemKind.image_sticker_packs => inventory.image_sticker_packs,
        CosmeticItemKind.text_sticker_packs => inventory.text_sticker_packs,
        _ => null,
    } ?? [];

    public static int Equipped(this PlayerInfo player, CosmeticItemKind kind) => kind switch
    {
        CosmeticItemKind.avatars => player.current_avatar,
        CosmeticItemKind.boards => player.current_board,
        CosmeticItemKind.dices => player.current_dice,
        CosmeticItemKind.pawns => player.current_pawn,
        CosmeticItemKind.frames => player.current_frame,
        CosmeticItemKind.banners => player.current_banner,
        CosmeticItemKind.logos => player.current_logo,
        _ => NothingEquipped,
    };

    /// <summary>The bots and guests of a match on this device have no looks of their own, and would all look alike.</summary>
    public static bool WearsSeatSign(this PlayerInfo player) =>
        player.UserId is { } id && (id.StartsWith("offline_bot_", StringComparison.Ordinal) || id.StartsWith("offline_player_", StringComparison.Ordinal));

    public static bool IsStickerPack(this CosmeticItemKind kind) => kind is CosmeticItemKind.image_sticker_packs or CosmeticItemKind.text_sticker_packs;
}
