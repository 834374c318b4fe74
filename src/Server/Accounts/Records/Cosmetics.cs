namespace Brelta.Server;

/// <summary>The ids of the looks that a player owns.</summary>
public sealed class Cosmetics
{
    public static readonly IReadOnlyList<string> Kinds =
        [nameof(avatars), nameof(boards), nameof(dices), nameof(pawns), nameof(banners), nameof(frames), nameof(logos), nameof(image_sticker_packs), nameof(text_sticker_packs)];

    public SortedSet<int> avatars = [], boards = [], dices = [], pawns = [], banners = [], frames = [], logos = [], image_sticker_packs = [], text_sticker_packs = [];

    /// <summary>The ids that the player owns of a kind; null for a kind that doesn't exist.</summary>
    public SortedSet<int>? Of(string kind) => kind switch
    {
        nameof(avatars) => avatars,
        nameof(boards) => boards,
        nameof(dices) => dices,
        nameof(pawns) => pawns,
        nameof(banners) => banners,
        nameof(frames) => frames,
        nameof(logos) => logos,
        nameof(image_sticker_packs) => image_sticker_packs,
        nameof(text_sticker_packs) => text_sticker_packs,
        _ => null,
    };
}
