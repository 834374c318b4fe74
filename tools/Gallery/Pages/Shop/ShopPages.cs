/*
 * Shows the shop, item details, inventories and a fully dressed player. The pages start from
 * Collector, directly or through Shop and Details, which gives the account money and cosmetics and
 * leaves the home screen without popups. Shop opens the panel on one kind of item, and Details
 * goes on from there to the popup of a single item. DressedTable and DressedDoor carry the same
 * account into a match.
 */
using Brelta.Server;

namespace Brelta.Gallery;

static class ShopPages
{
    [Page]
    static void ShopDice(Device game) => Shop(game, CosmeticItemKind.dices);

    [Page]
    static void ShopPawns(Device game) => Shop(game, CosmeticItemKind.pawns);

    [Page]
    static void ShopBoards(Device game) => Shop(game, CosmeticItemKind.boards);

    [Page]
    static void ShopStickers(Device game) => Shop(game, CosmeticItemKind.text_sticker_packs);

    [Page]
    static void ShopRareAvatars(Device game) => Shop(game, CosmeticItemKind.avatars).MoveToTargetId(13);

    /// <summary>
    /// Collector owns and wears frame 22, so the panel moves to an item that is already in use.
    /// </summary>
    [Page]
    static void ShopFrames(Device game) => Shop(game, CosmeticItemKind.frames).MoveToTargetId(22);

    [Page]
    static void ShopBanners(Device game) => Shop(game, CosmeticItemKind.banners).MoveToTargetId(24);

    [Page]
    static void ShopLogos(Device game) => Shop(game, CosmeticItemKind.logos);

    [Page]
    static void DetailsOfDie(Device game) => Details(game, CosmeticItemKind.dices, 38);

    [Page]
    static void DetailsOfFrame(Device game) => Details(game, CosmeticItemKind.frames, 18);

    /// <summary>
    /// Board 3 is one that Collector adds, unlike die 38 and frame 18 on the pages above.
    /// </summary>
    [Page]
    static void DetailsOfBoard(Device game) => Details(game, CosmeticItemKind.boards, 3);

    [Page]
    static void DetailsOfStickers(Device game) => Details(game, CosmeticItemKind.image_sticker_packs, 3);

    [Page]
    static void DetailsOfPhrases(Device game) => Details(game, CosmeticItemKind.text_sticker_packs, 6);

    [Page]
    static void CurrencyStore(Device game) => Collector(game).Open<StorePopup>();

    [Page]
    static void WeeklyOffer(Device game)
    {
        var offers = Collector(game).Wait(() => game.Get<AllData>().FetchDiscountPackages());
        // Takes the first package, so the server must have at least one on offer or the index
        // throws.
        game.Open<PackageDiscountPopup>().SetData(offers[0]);
    }

    [Page]
    static void TableInventory(Device game) => Collector(game).Open<InventoryCosmeticItemsPopup>();

    [Page]
    static void ProfileInventory(Device game) => Collector(game).Open<InventoryProfileCosmeticPopup>().SetInitialKind(CosmeticItemKind.frames);

    [Page(seconds: 4)]
    static void Collections(Device game) => Collector(game).Open<InventoryProfileCosmeticPopup>().SelectCollectionTab();

    [Page]
    static void Supplies(Device game)
    {
        // Called for its effect alone: the panel goes straight onto the popup canvas, which has to
        // exist by then.
        Collector(game);
        PopupUICanves.instance!.Add(new ShopSuppliesPanel()).Open(SupplType.Pawn);
    }

    /// <summary>A match against the server's bots, in the looks of a collector.</summary>
    [Page]
    static void DressedTable(Device game)
    {
        // Replaces what Collector equipped, such as die 5, before the match is created, so that
        // the table is set up with these looks.
        Collector(game).World.Change(game.UserId, me => (me.Player.current_board, me.Player.current_pawn, me.Player.current_dice) = (4, 9, 39));
        var match = new OnlineMatch(GameMode.Online4Player, game);
        // Keeps the own seat from taking its turn, so play stops at the first moment the die can
        // be clicked.
        match.Players[0].IsIdle = true;
        match.PlayUntil(() => game.Find<GameManager>()!.thisPlayer!.dice.IsClickable);
    }

    [Page]
    static void DressedProfile(Device game) => Collector(game).Open<ThisPlayerProfilePopup>();

    [Page(seconds: 0.1)]
    static void DressedDoor(Device game)
    {
        Collector(game).Get<NetworkGameManager>().FindMatch(GameMode.Online4Player);
        // The search is started without waiting for it, so this plays on until the transition view
        // appears, with a limit of 40. Three more seconds then let its animation run.
        game.PlayUntil(() => game.Root.Find<MatchFoundTransitionView>() is not null, atMost: 40);
        game.Play(3);
    }

    /// <summary>
    /// Returns the panel after a second of play, so a page can still move it to a target id.
    /// </summary>
    static ShopPanel Shop(Device game, CosmeticItemKind kind)
    {
        var shop = Collector(game).Open<ShopPanel>();
        shop.Initialize(NewCosmeticNotifyRules.IsProfileAccessory(kind), kind);
        game.Play(1);
        return shop;
    }

    static void Details(Device game, CosmeticItemKind kind, int id)
    {
        Shop(game, kind);
        var data = game.Get<AllData>();
        // Without the foreign remap the id is looked up as given, so the page shows the same item
        // in each language.
        var item = game.Wait(() => data.GetSingleItem(kind, id, applyForeignRemap: false))!;
        // The status is worked out from the player's own inventory and equipped item, so both must
        // be loaded; reaching the home screen in Collector comes first for that reason.
        game.Wait(() => ShopPopup.Open(kind, item, ItemStatuses.Of(item, data.inventory!.Of(kind), data.thisPlayer!.Equipped(kind))));
    }

    /// <summary>Has played for some weeks, and has just completed a collection.</summary>
    static Device Collector(Device game)
    {
        game.AtHome(me =>
        {
            me.Book("gallery", reward: new Goods { coinCount = 3250, gemCount = 90 });
            // UnionWith adds to what the account already has and ignores duplicates. The items
            // equipped below are all taken from these sets: die 5, avatar 3, frame 22, banner 24
            // and logo 2.
            me.Inventory.dices.UnionWith([3, 5, 13, 20, 30]);
            me.Inventory.avatars.UnionWith([3, 13]);
            me.Inventory.frames.UnionWith([8, 11, 13, 22]);
            me.Inventory.banners.UnionWith([4, 24]);
            me.Inventory.logos.UnionWith([2, 20]);
            me.Inventory.boards.Add(3);
            me.Player.current_dice = 5;
            me.Player.current_avatar = 3;
            me.Player.current_frame = 22;
            me.Player.current_banner = 24;
            me.Player.current_logo = 2;
        });
        // Clears whatever the home screen has opened by itself, so that the page's own popup
        // stands alone.
        ClientCoordinator.Instance!.CloseAllPopups();
        return game;
    }
}
