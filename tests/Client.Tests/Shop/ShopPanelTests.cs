/*
 * Plays the shop from the outside: tests press cells and buttons on a simulated device, let its
 * time run, and compare what the screen shows with the client's data and the player's account.
 * Much of the arithmetic starts from 1000 coins and die 2, which costs 300. Several tests slow,
 * cut or script the connection, or change the account behind the client's back, to see that coins,
 * items and popups still agree. Start comes first in each test, and OpenShop precedes Choose.
 */
using Brelta.Server;
using static Brelta.Client.CosmeticItemKind;

namespace Brelta.Client.Tests.Shop;

public sealed class ShopPanelTests : ShopFixture
{
    const string Buy = "buy_cosmetic_item";

    [Fact]
    public void EveryListedItemHasALookAPriceAndAName()
    {
        Start();
        foreach (var kind in CosmeticAssets.Kinds)
        {
            var items = game.Wait(() => Data.GetCosmeticItems(kind));
            // An item without a look yields a sentence in place of a name, so the failed
            // comparison tells which item it was.
            Assert.Equal(CosmeticAssets.Addresses(kind).Order(), items.Select(item => item.config?.name ?? $"{kind} {item.id} has no look").Order());
            Assert.All(items, item => Assert.True(item is { price: > 0, LocalizedName: not "", config.ShopFace: not null }));
        }

        Assert.Equal(Enumerable.Range(0, 10), game.Wait(Data.GetGroupAvatars).Select(avatar => avatar.ID));
        Assert.DoesNotContain(game.Lines, line => line.Level != LogLevel.Info && line.Text.Contains("picture", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void ABoughtDieIsPaidWornAndStillWornAfterARestart()
    {
        // The gifts are there to show that paying for a die with coins leaves them alone: the
        // count of 2 is checked again after the purchase.
        Start(me => me.Book("test", reward: new Goods { realTimeGifts = { [3] = 2 } }));
        var shop = OpenShop(dices);
        Choose(26);
        game.Play(3);
        Assert.Null(game.Find<ShopPopup>());
        Assert.Equal(ItemStatus.Selected, Cell(26).Status);
        Assert.Equal(ItemStatus.Purchased, Cell(1).Status);
        // Of the 1000 coins at the start, die 26 takes 800.
        Assert.Equal(200, shop.Find<TopBarDataElements>()!.CoinCounterText.Value);
        Assert.Equal(2, Data.thisPlayer!.ticketInventory.realTimeGifts[3]);
        // The shelf must still be centred on the bought die, within 5 units, and not have jumped
        // back to its top.
        Assert.Equal(Cell(26).ScreenRect.Center.Y, shop.Find<CosmeticGrid>()!.ScreenRect.Center.Y, tolerance: 5);
        Assert.False(Data.ShowsHomeProfileMarker);

        // Both sides start again, so the worn die can't come from the memory of the old server or
        // the old client.
        world.StopServer();
        world.StartServer();
        Restart();
        OpenShop(dices);
        Assert.Equal(ItemStatus.Selected, Cell(26).Status);
        Choose(1);
        Assert.Equal(1, game.Account.Player.current_dice);
        Assert.Equal(ItemStatus.Purchased, Cell(26).Status);
    }

    [Fact]
    public void ATapStopsTheShelfHoweverSoonAfterTheFlick()
    {
        Start();
        OpenShop(dices);
        var grid = game.Root.FindAll<CosmeticGrid>().Last();
        var place = game.CanvasSize / 2;
        // A drag of 500 in a tenth of a second leaves the shelf gliding when the finger lifts. The
        // press that follows at once must only stop it; the next press, on a shelf at rest, opens
        // an item.
        game.Drag(place, place - new System.Numerics.Vector2(0, 500), seconds: 0.1);
        game.Press(place);
        var stopped = grid.Position;
        game.Play(0.3);
        Assert.Equal(stopped, grid.Position);
        Assert.Null(game.Find<ShopPopup>());
        game.Press(place);
        game.Play(1);
        Assert.NotNull(game.Find<ShopPopup>());
    }

    /// <summary>
    /// The pauses put the repeated presses at different moments of the popup's closing. Buying die
    /// 2 leaves 1000 - 300 = 700 coins, while equipping a die that is already owned leaves all
    /// 1000.
    /// </summary>
    [Theory]
    [InlineData(0.15, false, 700)]
    [InlineData(0.5, false, 700)]
    [InlineData(0.35, true, 1000)]
    public void WhoPressesOnAfterBuyingOrEquippingBuysNothingThatLayBehindTheButton(double pause, bool ownsIt, int coins)
    {
        Start(me => me.Inventory.dices = ownsIt ? [1, 2] : [1]);
        OpenShop(dices);
        Press(Cell(2));
        // Set after the popup is open, so that the delay falls on the purchase or the equipping.
        game.Line.Delay = 0.1;
        // A fixed point is kept rather than the button, because the button vanishes after the
        // first successful press and later presses land on whatever lies behind it.
        var place = game.Find<ShopPopup>()!.FindAll<Button>().Single(button => button.ActiveInTree && button is not IconButton).ScreenRect.Center;
        for (var press = 0; press < 15; press++)
        {
            game.Press(place);
            game.Play(pause);
        }

        Assert.Equal(coins, game.Account.Player.coin);
        Assert.Equal(2, game.Account.Player.current_dice);
        Assert.Null(game.Find<ShopPopup>());
        var grid = game.Root.FindAll<CosmeticGrid>().Last();
        var scrolled = grid.Position;
        // Ignoring the eager presses must not freeze the shelf: the wheel still scrolls it, and
        // after a drag and a short rest a press opens an item again.
        game.Receive(new Wheel(place, new(0, -300)));
        game.Play(0.2);
        Assert.NotEqual(scrolled, grid.Position);
        game.Drag(place, place + new System.Numerics.Vector2(0, 400), seconds: 0.3);
        game.Play(0.7);
        game.Press(place);
        Assert.NotNull(game.Find<ShopPopup>());

        // Who only looked at an item is heard at once.
        game.Play(0.7);
        game.Press(Key.Back);
        game.Play(0.2);
        // Just 0.2 seconds after leaving a popup in which nothing was bought, the same spot must
        // already respond, unlike after a purchase.
        game.Press(place);
        Assert.NotNull(game.Find<ShopPopup>());
    }

    [Fact]
    public void TheAskedKindArrivesInThreesBehindLockedTabsAlsoWhileTheRecordIsOnItsWay()
    {
        Start();
        game.Line.Delay = 0.3;
        // With the record gone and each answer delayed, the panel has to start building before it
        // knows what the player owns.
        Data.thisPlayer = null;
        var shop = game.Wait(() => ClientCoordinator.Instance!.OpenPanel<ShopPanel>())!;
        shop.Initialize(isProfileItem: true, frames);
        world.PlayUntil(() => Cells.Length > 0);
        // Catches the shelf half built, with one or two rows of three. Were all cells made in one
        // go, their number would already be the full one here.
        Assert.True(Cells.Length is 3 or 6 && shop.IsBuilding);
        world.PlayUntil(() => !shop.IsBuilding);
        Assert.Equal(frames, shop.currentCosmeticKind);
        Assert.Equal(AllData.MaxFrameId, Cells.Length);
        // These statuses depend on how an item is obtained, so they show that the cells were
        // filled in properly once the build had ended.
        Assert.Equal(ItemStatus.Pass, Cell(7).Status);
        Assert.Equal(ItemStatus.Puzzle, Cell(17).Status);

        game.Play(1);
        Press(shop.FindAll<KindTabs>().Single(tabs => tabs.ActiveInTree)[avatars]);
        game.Play(2);
        Assert.Equal(AllData.MaxAvatarId, Cells.Length);
        Assert.Equal(ItemStatus.Invite, Cell(18).Status);
    }

    [Fact]
    public void OneCoinShortLeadsThroughTheStoreBackToTheSameShelf()
    {
        // 1000 - 701 leaves 299, one short of the 300 that die 2 costs.
        Start(me => me.Book("test", cost: Goods.Coins(701)));
        OpenShop(dices);
        Choose(2);
        AssertToast("error.not_enough_coins");
        Assert.Null(game.Find<ShopPopup>());
        Assert.Equal(12, game.Find<StorePopup>()!.FindAll<StoreItem>().Count(pack => pack.Active));
        // The client refuses by its own count, so no purchase request goes out.
        Assert.Empty(game.Line.Sent(Buy));

        game.Play(2);
        Press(game.Find<StorePopup>()!.closeButton!);
        Assert.Null(game.Find<StorePopup>());
        Assert.Equal(dices, game.Find<ShopPanel>()!.currentCosmeticKind);
        Press(Cell(2));
        Assert.NotNull(game.Find<ShopPopup>());
    }

    [Fact]
    public void WhatAnotherDeviceHasEarnedOrSpentCountsAfterOneRefusal()
    {
        Start(me => me.Book("test", cost: Goods.Coins(900)));
        OpenShop(dices);
        // The client still counts 100 coins while the account holds 600. Its first refusal is
        // therefore wrong, but it must make the client fetch the true amount, which the store then
        // shows and which lets the second attempt through: 600 - 300 = 300.
        world.Change(game.UserId, me => me.Book("test", reward: Goods.Coins(500)));
        Choose(2);
        AssertToast("error.not_enough_coins");
        game.Play(2);
        Assert.Equal(600, game.Find<StorePopup>()!.Find<TopBarDataElements>()!.CoinCounterText.Value);
        Press(game.Find<StorePopup>()!.closeButton!);
        OpenShop(dices);
        Choose(2);
        Assert.Equal(300, game.Account.Player.coin);

        // The opposite case: the account drops to 100 while the client still believes in 300. The
        // request goes out and fails as a purchase; the popup stays, and the next press is judged
        // by the corrected count.
        world.Change(game.UserId, me => me.Book("test", cost: Goods.Coins(200)));
        Choose(3);
        AssertToast("shop.purchase_failed");
        Press(game.Find<ShopPopup>()!.FindAll<PriceButton>().Single(button => button.ActiveInTree));
        AssertToast("error.not_enough_coins");
    }

    /// <summary>
    /// A reply that claims success but names no item is treated like a refusal: the failure is
    /// announced and the popup stays open for another try.
    /// </summary>
    [Theory]
    [InlineData("""{"success":false,"error":"NO"}""")]
    [InlineData("""{"success":true}""")]
    [InlineData("")]
    public void APurchaseThatBroughtNothingIsAFailure(string reply)
    {
        Start();
        world.Script(Buy, _ => reply);
        OpenShop(dices);
        Choose(2);
        AssertToast("shop.purchase_failed");
        Assert.NotNull(game.Find<ShopPopupDice>());
    }

    [Fact]
    public void APurchaseWhoseAnswerIsLostStillShowsItsItemAndItsCharge()
    {
        Start();
        OpenShop(dices);
        game.Line.LoseAnswerTo(Buy);
        Choose(2);
        game.Play(15);
        Assert.Equal("", game.Root.Find<TextCautionNotif>()!.Find<Label>()!.Text);
        // The client's own record must show 1000 - 300 although the reply to the purchase never
        // came, so it has to learn the result in another way.
        Assert.Equal(700, Data.thisPlayer!.coin);
        Assert.Equal(ItemStatus.Selected, Cell(2).Status);
        Assert.False(LoadingPopup.Instance!.IsVisible);
    }

    [Fact]
    public void ALineCutDuringAPurchaseLeavesNoOverlayAndNoChargeWithoutTheItem()
    {
        Start();
        OpenShop(dices);
        game.Line.Delay = 1;
        Choose(2);
        // Choose returns 0.7 seconds after the press and an answer is delayed by 1 second, so the
        // line breaks while the purchase is under way.
        game.Line.Cut();
        game.Play(20);
        AssertToast("error.no_answer");
        game.Line.Mend();
        game.Line.Delay = MemoryLine.UsualDelay;
        Press(game.Find<ErrorPopup_Connection>()!.FindAll<Button>().Single(button => button.Label.GetText() == LocalizationManager.Get("home.retry")));
        game.Play(10);
        Assert.False(LoadingPopup.Instance!.IsVisible);
        // Whether the request was booked before the cut is left open. What counts is that both
        // halves agree: 700 coins with the die, or 1000 without it.
        Assert.Equal(Data.inventory!.dices.Contains(2) ? 700 : 1000, Data.thisPlayer!.coin);
    }

    [Fact]
    public void WhatWasNotAnsweredIsNotKept()
    {
        Start();
        game.Line.LoseAnswerTo("get_shop_items");
        // An unanswered request gives an empty list, which must not be remembered as the shop's
        // content: the second call has to ask again and find the items. The store's packs follow
        // the same rule below.
        Assert.Empty(game.Wait(() => Data.GetCosmeticItems(pawns)));
        Assert.Equal(300, game.Wait(() => Data.GetCosmeticItems(pawns))[1].price);

        game.Line.LoseAnswerTo("get_shop_items");
        Assert.Null(game.Wait(Data.FetchStoreItems).coinPacks);
        Assert.Equal(6, game.Wait(Data.FetchStoreItems).gemPacks!.Count);
    }

    [Fact]
    public void AbroadABarredDieIsHiddenAndTheFirstStandsInForIt()
    {
        // The player owns and wears die 17, which is barred in this region. The shelf leaves it
        // out, and die 1 is shown as selected in its place.
        Start(me => (me.Inventory.dices, me.Player.current_dice) = ([1, 17], 17), region: "en");
        var shop = OpenShop(dices);
        Assert.DoesNotContain(Cells, cell => cell.productId == 17);
        Assert.Equal(ItemStatus.Selected, Cell(1).Status);
        Assert.Equal(1, game.Wait(() => Data.GetSingleConfig(dices, 17))!.ID);

        // Without the first, the allowed one that is listed first.
        Data.cosmeticItems[dices][0].available_foreign = false;
        Assert.Equal(2, game.Wait(() => Data.ResolveForeignSafeCosmeticIdAsync(dices, 17)));
        OpenShop(text_sticker_packs);
        // Text stickers are not offered abroad, so a request for them ends on the image packs.
        Assert.Equal(image_sticker_packs, shop.currentCosmeticKind);
    }

    /// <summary>
    /// One number carries both kinds: a positive one is a die, a negative one an avatar, so -50
    /// opens avatar 50. Without a notice the toast is not checked.
    /// </summary>
    [Theory]
    [InlineData(10, typeof(GamePassPopup), false, "shop.get_this_item_by_reaching")]
    [InlineData(20, typeof(InviteRewardPopup), false, "shop.get_this_item_by_inviting")]
    [InlineData(7, typeof(FreeGiftPopup), false, "shop.get_this_item_from_wheel")]
    [InlineData(34, typeof(PackageDiscountPopup), false, null)]
    [InlineData(-50, typeof(PuzzleGamePopup), false, null)]
    [InlineData(39, typeof(ChallengesGamePopup), false, null)]
    [InlineData(29, typeof(BuildingGamePopup), false, null)]
    [InlineData(-20, typeof(InventoryProfileCosmeticPopup), true, "shop.get_this_item_by_collecting")]
    [InlineData(-29, typeof(ShopPopupAvatar), true, null)]
    public void HowToGetLeadsToTheSource(int dieOrMinusAvatar, Type source, bool shopStays, string? notice)
    {
        Start();
        OpenShop(dieOrMinusAvatar > 0 ? dices : avatars);
        Choose(Math.Abs(dieOrMinusAvatar));
        // Accepts the named screen type and types derived from it.
        Assert.Contains(game.Root.FindAll<Screen>(), source.IsInstanceOfType);
        // Panel and popup share one fate: either both stay beneath the source, or both are gone.
        Assert.Equal(shopStays, game.Find<ShopPanel>() is not null);
        Assert.Equal(shopStays, game.Find<ShopPopup>() is not null);
        if (notice is not null)
            AssertToast(notice, 6);
    }

    [Fact]
    public void WhatOnlyComesWithAPackSaysThatPacksAreNotSold()
    {
        Start();
        var fromPacks = 0;
        foreach (var kind in CosmeticAssets.Kinds)
        {
            foreach (var item in game.Wait(() => Data.GetCosmeticItems(kind)).Where(item => item.GetFrom != GetItemFrom.Shop))
            {
                game.Wait(() => ShopPopup.Open(kind, item, ItemStatuses.UpdateStatusByDirection(item.GetFrom)));
                var popup = game.Find<ShopPopup>()!;
                var isFromPack = item.GetFrom == GetItemFrom.DiscountPackage;
                fromPacks += isFromPack ? 1 : 0;
                Assert.Contains(popup.FindAll<TextPrefab>(), label => label.ActiveInTree && label.GetText() == LocalizationManager.Get(isFromPack ? "shop.not_sold_here" : "shop.not_for_sale"));
                popup.ClosePopup();
            }
        }

        // Makes sure that the loop really met items from packs; without them the special notice
        // would never have been tested.
        Assert.Equal(8, fromPacks);
        game.Press(game.Open<FriendGiftPopup>().Find<FriendGiftRow>()!);
        AssertToast("shop.not_sold_here");
    }

    [Theory]
    [InlineData(image_sticker_packs)]
    [InlineData(text_sticker_packs)]
    public void AllPacksThatOneOwnsAreInUseAlike(CosmeticItemKind kind)
    {
        Start(me => me.Inventory.image_sticker_packs = me.Inventory.text_sticker_packs = [1, 2]);
        OpenShop(kind);
        // Owned packs stay at Purchased and none becomes Selected, because packs aren't worn one
        // at a time like dice.
        Assert.Equal([1, 2], Cells.Where(cell => cell.Status == ItemStatus.Purchased).Select(cell => cell.productId));
        Assert.DoesNotContain(Cells, cell => cell.IsChosen || cell.Status == ItemStatus.Selected);
    }

    [Fact]
    public void AnOfferShowsItsCardsInItsOrderAndCountsDownToZero()
    {
        Start(region: "en");
        var offer = game.Wait(() => Data.FetchDiscountPackages())[0];
        var popup = game.Open<PackageDiscountPopup>();
        // Sets the deadline 1 day, 2 hours, 3 minutes and 5 seconds ahead. The pattern accepts 05
        // or 04, as a second may already have begun to run.
        offer.deadlineHuman = $"{game.Clock.Now.UtcDateTime + new TimeSpan(1, 2, 3, 5):yyyy-MM-dd HH:mm:ss}";
        popup.SetData(offer);
        var countdown = popup.Find<OfferCountdown>()!;
        Assert.Matches("^1:02:03:0[45]$", countdown.Text);
        Assert.Equal([RewardItem.Avatar, RewardItem.Frame, RewardItem.Banner, RewardItem.Logo, RewardItem.Coin], popup.FindAll<RewardUI>().Select(card => card.Kind));

        // Four seconds are played against a deadline two seconds away: the clock must stop at zero
        // and not run below it. This deadline is also written in another date format than the one
        // above.
        countdown.Start($"{game.Clock.Now.AddSeconds(2):o}");
        game.Play(4);
        Assert.Equal("00:00:00", countdown.Text);
        Assert.True(Data.TryGetDiscountPackageSprite(offer.LocalizedBackgroundUrl, out _));
        // A text that is no date hides the countdown instead of raising an error.
        countdown.Start("soon");
        Assert.False(countdown.Active);
    }
}
