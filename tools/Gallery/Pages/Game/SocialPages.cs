/*
 * Stages chat, stickers, thrown items, log lines and the panels that belong to them. Pages about a
 * running match go through AtTable, which loads a four-player match and hands its player list to
 * the page's action at 3 seconds. A page's own seconds count from the start of the match, so one
 * of 4 seconds shows the table a second after its action. LogLines and Throws load no match and
 * build their nodes directly.
 */
namespace Brelta.Gallery;

/// <summary>What players say, show and throw at each other in a match.</summary>
static class SocialPages
{
    /// <summary>Somebody has written, two stickers are up, one thing has landed and another is on its way.</summary>
    [Page(seconds: 3.75)]
    static Node MatchBanter() => AtTable(seats =>
    {
        // Seats 0 and 2 put up the stickers, while the chat line of seat 1 goes through Write.
        seats[0].SendSticker(6, StickerPanel.StickerType.Pic);
        seats[2].playerDisplay!.SendTextSticker(Say.In("شانسی بود", "Pure luck"));
        Write(seats[1], "سلام! کی منو زندان انداخت؟", "Hi! Who sent me to jail?");
        seats[3].SendThrowingItem(0, seats[1].GetThisPlayerUserId, serveressage: true);
        // Runs at 3.5 seconds of the match, so this throw is a quarter of a second old at 3.75,
        // while the one above has had 0.75 seconds to land.
        Host.Current.After(0.5, () => seats[1].SendThrowingItem(2, seats[3].GetThisPlayerUserId, serveressage: true));
    });

    [Page(seconds: 4)]
    static Node MatchChatEmpty() => AtTable(_ => GameUICache.GetOrLoadSync<GameChatPanel>()!.Open());

    [Page(seconds: 4)]
    static Node MatchChat() => AtTable(seats =>
    {
        // Lines of the other seats go through Write and those of seat 0 through SendChatMessage,
        // so that both sides of the chat appear.
        Write(seats[1], "سلام به همه", "Hello everybody");
        Write(seats[2], "این دفعه قشم مال منه، گفته باشم! از الان پولاتونو جمع کنین که اجاره‌ش گرونه.", "Qeshm is mine this time, just so you know! Start saving, the rent is steep.");
        seats[0].SendChatMessage(Say.In("حالا می‌بینیم 😄", "We'll see about that 😄"));
        Write(seats[3], "<b>تاس</b> بنداز دیگه", "<b>Roll</b> already");
        seats[0].SendChatMessage(Say.In("باشه", "OK"));
        GameUICache.GetOrLoadSync<GameChatPanel>()!.Open();
        // StartTurn is called on the seat just made current; the two have to name the same player.
        GameManager.Instance!.currentPlayer = seats[0];
        seats[0].StartTurn();
    });

    /// <summary>With packs that the player could buy.</summary>
    [Page(seconds: 4)]
    static Node MatchStickers() => AtTable(seats =>
    {
        var data = ServiceLocator.Get<AllData>();
        // Replaces the list of text packs with ids 1 to 4. Both lists have to be in AllData before
        // the sticker panel is opened.
        data.cosmeticItems[CosmeticItemKind.text_sticker_packs] = [.. Enumerable.Range(1, 4).Select(id => new CosmeticItemData { id = id, price = 500 })];
        data.cosmeticItems[CosmeticItemKind.image_sticker_packs] = [.. Enumerable.Range(1, 4).Select(id => new CosmeticItemData { id = id, price = 500 })];
        seats[0].OpenStickerPanel();
    });

    [Page(seconds: 4)]
    static Node MatchStickerShop() => AtTable(seats => Host.Run(async () =>
    {
        // The offered pack has id 2 but borrows the pictures at index 1, the second entry of the
        // seat's own list, which must therefore hold at least two.
        var pack = new CosmeticItemData { id = 2, price = 300, name_fa = "باغ‌وحش", name_en = "The Zoo", config = seats[0].config.picStickerConfigList[1] };
        (await ClientCoordinator.Instance!.OpenPopup<GameShopPopupPicSticker>())!.ShowPicStickerForPurchase(pack, ItemStatus.Price, _ => { });
    }));

    /// <summary>Two throws are free.</summary>
    [Page(seconds: 4)]
    static Node MatchThrowPicker() => AtTable(seats =>
    {
        // Item 0 is held three times and item 3 once; other items have no entry. The inventory
        // must be set before the picker opens.
        seats[0].config.playerInfo.ticketInventory.realTimeGifts = new() { [0] = 3, [3] = 1 };
        seats[0].OpenThrowingItemsForTarget(seats[2]);
    });

    [Page(seconds: 4)]
    static Node MatchPerson() => AtTable(seats => seats[2].ShowFriend());

    /// <summary>Every kind of line, each as it stands alone over the board.</summary>
    [Page(seconds: 0.5)]
    static Node LogLines()
    {
        var spots = new Column { Padding = new Edges(0, 60), Gap = 26, Across = Align.Center };
        var page = new Node { Children = [new Background(new Brush(Color.Parse("#CDEBD8"), Color.Parse("#A9DCC3"))), spots] };
        (string Name, PlayerColorType Color)[] people = [("آرش", PlayerColorType.Blue), ("Sara", PlayerColorType.Red), ("Mina<b>", PlayerColorType.Yellow), ("کیان", PlayerColorType.Green)];
        // Enum values come in ascending order, so Skip(1) leaves out the lowest one. Index counts
        // after that, which gives the first line shown index 0.
        foreach (var (index, type) in Enum.GetValues<logType>().Skip(1).Index())
        {
            var sender = people[index % 4];
            // The receiver is the next person round the circle: at index 3 the sender is the
            // fourth and the receiver the first, so the two are never the same.
            var receiver = people[(index + 1) % 4];
            // A building line takes a phrase about houses of a colour in the argument where other
            // lines take a city.
            var city = type is logType.BuildBuilding ? LocalizationManager.GetFormatted("game.houses", LocalizationManager.Get("game.blue").ToLowerInvariant()) : Say.In("اصفهان", "Isfahan");
            var text = LogManager.FormatLog(type, 150, city, sender.Name, receiver.Name, sender.Color, receiver.Color);
            spots.Add(new Node { Width = 640, Height = 64, Children = [new LogManager.Log(text, type)] });
        }

        return page;
    }

    /// <summary>Every item just after its landing, and one on its way.</summary>
    [Page(seconds: 1.25)]
    static Node Throws()
    {
        var page = new Node { Children = [new Background(Background.Match)] };
        var from = page.Add(new PlayerDisplay { Place = Place.BottomCenter(496, 188, y: 150) });
        foreach (var (i, item) in GameThrowingItemCatalog.Instance.Items.Index())
        {
            // Two cards stand in each row, even items left and odd ones right. The integer
            // division gives the row: item 3 is in row 1, at 0.74 across and 0.2 + 0.22 = 0.42
            // down.
            var card = page.Add(new PlayerDisplay { Place = Place.Anchored(i % 2 == 0 ? 0.26f : 0.74f, 0.2f + i / 2 * 0.22f, 496, 188) });
            // The first item leaves at 0.9 seconds and is still flying at 1.25, while the others
            // left at 0.4. The icon is put on the card by the callback of the throw, not at its
            // start.
            Host.Current.After(i == 0 ? 0.9 : 0.4, () => from.ThrowItem(item, card, 0, () => card.ApplyThrowingItemIcon(item)));
        }

        return page;
    }

    /// <summary>
    /// Hands the panel a line as if it came from another player, so it suits seats other than 0.
    /// </summary>
    static void Write(Player seat, string persian, string english) =>
        GameUICache.GetOrLoadSync<GameChatPanel>()!.RecieveMessage(Say.In(persian, english), isThisPlayer: false, seat.config);

    /// <summary>A match with others, three seconds after its start.</summary>
    static Node AtTable(Action<List<Player>> then) => MatchStage.Load(GameMode.FakeOnline4Player, then: match => then(match.playerList), after: 3);
}
