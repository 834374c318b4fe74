/*
 * Brings text packs and picture packs into one shape, so that the rest of the panel can show
 * either without knowing which it has. PacksOf reads the player's config when the titles are
 * filled, and a pack's stickers are made only when its Stickers function is run. A pack that isn't
 * owned leads to OpenBuyStickerPopup instead; a purchase there comes back through Bought, which
 * reloads the record and fills the titles again.
 */
namespace Brelta.Client;

public sealed partial class StickerPanel
{
    /// <summary>What both kinds of packs have in common.</summary>
    /// <param name="Columns">How many of its stickers stand beside each other.</param>
    sealed record Pack(int Id, Node Face, int Columns, Func<IEnumerable<Sticker>> Stickers);

    static CosmeticItemKind KindOf(StickerType type) => type == StickerType.Text ? CosmeticItemKind.text_sticker_packs : CosmeticItemKind.image_sticker_packs;

    /// <summary>
    /// Lazy: walking the result builds a new face node for each pack, also for one that the caller
    /// then filters out by its number.
    /// </summary>
    IEnumerable<Pack> PacksOf(StickerType type) => type == StickerType.Text
        ? Config.textStickerConfigList.Select(pack => new Pack(pack.ID, NameOf(pack), 2, () => pack.stickerList.Select(Make)))
        : Config.picStickerConfigList.Select(pack => new Pack(pack.ID, new Image(pack.cover) { Width = 92, Height = 92 }, 4, () => pack.spriteList.Select(Make)));

    static TextPrefab NameOf(TextStickerPackConfig pack)
    {
        var name = new TextPrefab { Weight = Weight.Bold, Align = TextAlign.Center };
        name.SetText(pack.packName);
        return name;
    }

    Sticker Make(TextStickerConfig config)
    {
        var sticker = new Sticker();
        sticker.Initialize(config.text, config.id, () => SendSticker(config.id, StickerType.Text));
        return sticker;
    }

    Sticker Make(PicStickerConfig config)
    {
        var sticker = new Sticker();
        sticker.Initialize(config, config.id, () => SendSticker(config.id, StickerType.Pic));
        return sticker;
    }

    /// <summary>Packs of the shop can be bought on the spot; others have to be earned elsewhere.</summary>
    async Task OpenBuyStickerPopup(StickerType type, Pack pack)
    {
        // Needs both a shop item for this pack and a running coordinator; without either, the
        // press does nothing.
        if (await Data.GetSingleItem(KindOf(type), pack.Id) is not { GetFrom: GetItemFrom.Shop } item || ClientCoordinator.Instance is not { } coordinator)
            return;
        if (type == StickerType.Text)
            (await coordinator.OpenPopup<GameShopPopupTextSticker>())?.ShowTextStickerForPurchase(item, ItemStatus.Price, Bought);
        else
            (await coordinator.OpenPopup<GameShopPopupPicSticker>())?.ShowPicStickerForPurchase(item, ItemStatus.Price, Bought);

        void Bought(Price_Kind currency) => Run(() => RefreshPlayerConfigThenUpdateMenu(type, currency));
    }

    async Task RefreshPlayerConfigThenUpdateMenu(StickerType type, Price_Kind currencyUsed)
    {
        // Without a fresh record nothing changes, and neither the sound nor the refill happens.
        if (await Await(Data.SetThisPlayerConfigAsync()) is not { } fresh)
            return;
        // Coins and gems have followed the record by themselves, without a sound.
        AudioManager.Play("SpendMoney");
        Config.playerInfo.level = fresh.playerInfo.level;
        // Both lists must be replaced before the refill below, which reads them to decide which
        // titles are locked.
        Config.ownedTextStickerPackIds = fresh.ownedTextStickerPackIds;
        Config.ownedPicStickerPackIds = fresh.ownedPicStickerPackIds;
        await CreateStickerTitlesAsync(type);
        if (GameUICache.TryGet<MenuPanel>(out var menu))
            menu.OnSetNewData(currencyUsed, useSound: false);
    }
}
