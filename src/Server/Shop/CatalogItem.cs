namespace Brelta.Server;

/// <summary>One line of content/catalog.json, without how it looks.</summary>
public sealed record CatalogItem
{
    /// <summary>One of <see cref="Cosmetics.Kinds"/>.</summary>
    public string kind = "";

    public int id;
    public string fa = "", en = "";
    public Rarity rarity;
    public ItemSource from;

    /// <summary>The level of the pass, the step of the invite ladder, or the id of the offer that holds it.</summary>
    public int step;

    public bool gems, homeOnly, hidden;

    /// <summary>How it looks. Only the game reads that.</summary>
    public JsonNode? colors, motif, icons, emblem, pip, corner, style, crest;

    /// <summary>Boards are the same everywhere.</summary>
    public bool IsBarredFor(Account account) => homeOnly && account.IsForeign && kind != nameof(Cosmetics.boards);

    public bool IsOwnedBy(Account account) => account.Inventory.Of(kind)!.Contains(id);

    /// <summary>The item as a reward, alone or on top of other goods.</summary>
    public Goods AsGoods(Goods? beside = null)
    {
        var goods = beside ?? new();
        return kind switch
        {
            nameof(Cosmetics.avatars) => goods with { avatarId = id },
            nameof(Cosmetics.boards) => goods with { boardId = id },
            nameof(Cosmetics.dices) => goods with { diceId = id },
            nameof(Cosmetics.pawns) => goods with { pawnId = id },
            nameof(Cosmetics.frames) => goods with { frameId = id },
            nameof(Cosmetics.banners) => goods with { bannerId = id },
            nameof(Cosmetics.logos) => goods with { logoId = id },
            nameof(Cosmetics.image_sticker_packs) => goods with { imageStickerId = id },
            _ => goods with { textStickerId = id },
        };
    }
}
