namespace Brelta.Client;

/// <summary>The ids of the cosmetics that a player owns, by kind.</summary>
public sealed class PlayerInventory
{
    public List<int> avatars = [];
    public List<int> boards = [];
    public List<int> dices = [];
    public List<int> pawns = [];
    public List<int> banners = [];
    public List<int> frames = [];
    public List<int> logos = [];
    public List<int> image_sticker_packs = [];
    public List<int> text_sticker_packs = [];
}
