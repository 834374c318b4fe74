namespace Brelta.Client;

/// <summary>What a player can dress the profile and the match with.</summary>
public enum CosmeticItemKind
{
    avatars = 0,
    boards = 1,
    dices = 2,
    pawns = 3,
    frames = 4,
    banners = 5,
    logos = 6,
    image_sticker_packs = 7,
    text_sticker_packs = 8,
    game_info = 9,
    groupAvatars = 10,
    None = 11,
}
