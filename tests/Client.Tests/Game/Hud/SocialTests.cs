/*
 * Tests chat, stickers and thrown items in a match. The constructor loads a fake online match for
 * each test, and the helpers read the players from the current GameManager, so they follow along
 * when a test loads another match. Most tests press visible nodes, play the game forward until the
 * panels have moved, and then count nodes in the tree.
 */
using System.Numerics;

namespace Brelta.Client.Tests.Game;

/// <summary>A match that looks like one with others, and what its players do to each other beside the game.</summary>
public sealed class SocialTests : IDisposable
{
    readonly HeadlessHost game = new(seed: 1);

    public SocialTests() => Begin(GameMode.FakeOnline4Player);

    public void Dispose() => game.Dispose();

    Player Me => GameManager.Instance!.thisPlayer!;

    Player Other => GameManager.Instance!.playerList[2];

    PlayerDisplay CardOfOther => Other.playerDisplay!;

    void Begin(GameMode mode)
    {
        game.LoadMatch(mode);
        // The account data gets the very player info of the seat, which exists only once the match
        // is loaded.
        ServiceLocator.Get<AllData>().thisPlayer = Me.config.playerInfo;
    }

    /// <summary>
    /// Single makes this fail when two such nodes are visible as well as when there is none; use
    /// Shows to ask without failing.
    /// </summary>
    T Shown<T>() where T : Node => game.Root.FindAll<T>().Single(node => node.ActiveInTree);

    bool Shows<T>() where T : Node => game.Root.FindAll<T>().Any(node => node.ActiveInTree);

    void OpenChat()
    {
        game.Press(Shown<GameChatOpenButton>());
        game.Play(0.5);
    }

    void CloseChat()
    {
        game.Press(Shown<GameChatPanel>().closeButton!);
        game.Play(0.5);
    }

    [Fact]
    public void TheChatSaysWhenThereIsSomethingToReadAndForgetsNothing()
    {
        var news = GameChatOpenButton.Instance!.Find<Badge>()!;
        GameUICache.GetOrLoadSync<GameChatPanel>()!.RecieveMessage("hello", isThisPlayer: false, Other.config);
        Assert.True(news.Active);
        OpenChat();
        Assert.False(news.Active);

        // Three spaces are no message: after Enter there is still only the "hello" that was
        // received.
        game.Type("   ");
        game.Press(Key.Enter);
        Assert.Single(game.Root.FindAll<ChatMessage>());
        game.Type("h");
        // A press within the frame while typing must neither send the "h" nor take the focus from
        // the field, or the "i" would be lost.
        game.Press(Shown<FieldFrame>().ScreenRect.Position + new Vector2(6, 30));
        game.Type("i");
        Assert.Single(game.Root.FindAll<ChatMessage>());
        game.Press(Shown<GameChatPanel>().Find<IconButton>("Send")!);
        Assert.Equal(2, game.Root.FindAll<ChatMessage>().Count());
        Assert.Equal("", Shown<TextField>().Text);

        CloseChat();
        Assert.False(news.Active);
        OpenChat();
        Assert.Equal(2, game.Root.FindAll<ChatMessage>().Count(message => message.ActiveInTree));

        var chat = Shown<GameChatPanel>();
        // The confirmation takes the focus, and Back must close only that and keep the draft. The
        // first round then presses Send, which makes "later" the third message and leaves the
        // field ready for typing; the second presses the field itself, so its "later" stays
        // unsent.
        foreach (var next in new Node[] { chat.Find<IconButton>("Send")!, Shown<TextField>() })
        {
            game.Type("later");
            GameExitConfirmation.TryShowLeaveMatchConfirmation();
            game.Play(1);
            Assert.Null(game.Input.Focus);
            game.Press(Key.Back);
            Assert.Equal("later", Shown<TextField>().Text);
            game.Press(next);
        }

        // Both ways out, the close button and Back, keep the unsent draft and the three messages.
        foreach (var leave in new Action[] { CloseChat, () => game.Press(Key.Back) })
        {
            leave();
            Assert.False(chat.IsOpen);
            game.Play(0.5);
            OpenChat();
            Assert.Equal("later", Shown<TextField>().Text);
            Assert.Equal(3, game.Root.FindAll<ChatMessage>().Count());
        }
    }

    [Theory]
    [InlineData("fa", true)]
    [InlineData("en", false)]
    public void PlayersAbroadKnowOnlyPictureStickers(string region, bool hasTexts)
    {
        // The region decides about text stickers in both directions: whether one from another
        // player appears on the card, and whether the panel has the segments to choose them.
        LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
        Other.SendSticker(1, StickerPanel.StickerType.Text, serveressage: true);
        Assert.Equal(hasTexts, CardOfOther.Find<Sticker>() is not null);

        game.Press(Shown<GameStickerOpenButton>());
        game.Play(0.5);
        Assert.Equal(hasTexts, Shows<Segments>());
        game.Press(Shown<StickerPanel>().Find<Sticker>()!);
        Assert.NotNull(Me.playerDisplay!.Find<Sticker>());
        game.Play(2.3);
        Assert.False(Shows<Sticker>() || Shows<StickerPanel>());
    }

    [Theory]
    [InlineData(GetItemFrom.Shop, true)]
    [InlineData(GetItemFrom.Wheel, false)]
    public void APackThatIsNotOwnedIsOnlyOfferedWhereItIsSold(GetItemFrom source, bool isListed)
    {
        // The one text pack is not owned, and only its source differs between the cases.
        ServiceLocator.Get<AllData>().cosmeticItems[CosmeticItemKind.text_sticker_packs] = [new CosmeticItemData { id = 2, GetFrom = source }];
        Me.OpenStickerPanel();
        game.Play(0.5);
        var titles = game.Root.FindAll<StickerTitle>().ToArray();
        Assert.Equal(isListed ? 2 : 1, titles.Length);
        // The last title is the pack for sale if it is listed, and pressing it opens the shop
        // popup. Otherwise it is the only title there is, and no popup may open.
        game.Press(titles[^1]);
        game.Play(0.5);
        Assert.Equal(isListed, Shows<GameShopPopupTextSticker>());
    }

    [Fact]
    public void AnOlderPackIsKnownByItsFaceOrElseByItsFirstSticker()
    {
        var pack = new OldPicStickerPackConfig { spriteList = [new(3, "cool"), new(4, "gift")] };
        pack.Init();
        Assert.Equal(4, pack.GetSticker(4)?.id);
        Assert.Null(pack.GetSticker(7));
        // Without a face the view shows "cool", the picture of the first sticker; once a face is
        // set, that wins.
        var view = new ImageStickerUI();
        view.UpdateUI(pack);
        Assert.Equal(game.Content.Picture("cool"), view.Find<Image>()!.Picture);
        pack.face = game.Content.Picture("robot");
        view.UpdateUI(pack);
        Assert.Equal(pack.face, view.Find<Image>()!.Picture);
    }

    /// <summary>
    /// A throw costs one ticket or 20 coins: a single ticket is enough with no coins, while 19
    /// coins without a ticket bring the error text and no flight.
    /// </summary>
    [Theory]
    [InlineData(1, 0, true)]
    [InlineData(0, 20, true)]
    [InlineData(0, 19, false)]
    public void AThrowIsPaidWithATicketOrCoinsAndHitsTheCard(int tickets, int coins, bool flies)
    {
        var purse = Me.config.playerInfo;
        purse.coin = coins;
        purse.ticketInventory.realTimeGifts = new() { [0] = tickets };
        game.Press(CardOfOther.Find<IconButton>()!);
        game.Play(0.5);
        var item = Shown<ThrowingItemsPanel>().Find<ThrowingItem>()!;
        game.Press(item);
        // The second half of a double press.
        item.Pressed!();
        game.Play(0.3);
        Assert.Equal(flies ? 1 : 0, CardOfOther.FindAll<ThrowingItem>().Count());
        Assert.Equal(flies ? "" : LocalizationManager.Get("common.don_t_have_enough_coins"), game.Root.Find<ErrorHandler>()!.Find<Label>()!.Text);
        game.Play(3.5);
        Assert.Null(CardOfOther.Find<ThrowingItem>());
        // Nobody took the payment, so it came back.
        Assert.Equal(coins, purse.coin);
        Assert.Equal(tickets, Me.ThrowTicketsOf(0));
    }

    [Fact]
    public void WhoPlaysAloneHasNobodyToTalkTo()
    {
        // The constructor has already begun an online match, so its services are cleared before
        // another mode is loaded.
        ServiceLocator.Clear();
        Begin(GameMode.OfflineBot);
        Assert.False(Shows<GameChatOpenButton>() || Shows<GameStickerOpenButton>() || CardOfOther.Find<IconButton>() is not null);
        // Even a direct call, past the missing button, must not open the panel.
        Me.OpenThrowingItemsForTarget(Other);
        Assert.False(Shows<ThrowingItemsPanel>());
    }

    /// <summary>
    /// The number is tried first, so 7 finds B. No item has number 1, so it is taken as a place and
    /// finds B again; 2 and -1 match neither and give null.
    /// </summary>
    [Theory]
    [InlineData(0, "A")]
    [InlineData(7, "B")]
    [InlineData(1, "B")]
    [InlineData(2, null)]
    [InlineData(-1, null)]
    public void AnItemIsFoundByItsNumberOrElseItsPlace(int id, string? found)
    {
        var catalog = new GameThrowingItemCatalog([new ThrowingItemConfig { sprite = "A" }, new ThrowingItemConfig { id = 7, sprite = "B" }]);
        Assert.Equal(found, catalog.GetById(id)?.sprite);
    }
}
