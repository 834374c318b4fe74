/*
 * Plays through the inventory and the profile to check tabs, equipping, collections and the
 * markers for new cosmetics. Start prepares the player that game and Data then refer to, and
 * Restart brings up the client again, so a marker seen afterwards must have been stored or worked
 * out anew. Markers form a path from the home screen through the profile to a tab, and
 * FollowHomeMarker takes its first step. Cells, Cell and Choose work on the grid that is open at
 * the time.
 */
using static Brelta.Client.CosmeticItemKind;

namespace Brelta.Client.Tests.Shop;

public sealed class InventoryTests : ShopFixture
{
    [Fact]
    public void QuickTabChangesLeaveTheLastTabsOwnItemsAndItsButtonOpensTheShopThere()
    {
        Start(me => (me.Inventory.frames, me.Inventory.banners) = ([22, 1, 3, 99], [1, 2]));
        var inventory = game.Open<InventoryProfileCosmeticPopup>();
        // With the slow line, frames are asked for while the answer for banners is still on its
        // way. Whichever comes last, the frames must stay on show.
        game.Line.Delay = 0.2;
        inventory.ShowKind(banners);
        inventory.ShowKind(frames);
        game.Play(3);
        // The frames are put in order of their ids, and the owned 99 gets no cell.
        Assert.Equal([1, 3, 22], Cells.Select(cell => cell.productId));
        Assert.True(Assert.Single(inventory.FindAll<Tab>(), tab => tab.Offset.Y != 0).Selected);

        game.Line.Delay = MemoryLine.UsualDelay;
        world.Script("secure_equip_cosmetic", _ => new { success = false });
        Choose(22);
        AssertToast("shop.selection_failed");
        Assert.Equal(ItemStatus.Purchased, Cell(22).Status);
        world.Unscript("secure_equip_cosmetic");
        // The refused choice leaves the ShopPopup open, so it is closed before the frame is chosen
        // again.
        Press(game.Find<ShopPopup>()!.closeButton!);
        Choose(22);
        Assert.Equal(22, game.Account.Player.current_frame);
        Assert.Equal(ItemStatus.Selected, Cell(22).Status);
        // The button to the shop is the one that is not an IconButton; Single fails if another
        // such button is added to the popup.
        Press(inventory.FindAll<Button>().Single(button => button is not IconButton));
        Assert.Equal(frames, game.Find<ShopPanel>()!.currentCosmeticKind);
        // The grid is now the shop's, which shows all 23 frames and not just the owned ones.
        Assert.Equal(23, Cells.Length);
    }

    [Fact]
    public void TheMarkerOfAWonPawnLeadsOverTheProfileToItsTabAndThePawnIntoTheNextMatch()
    {
        Start(me => me.Player.level = 9);
        var pass = game.Open<GamePassPopup>();
        pass.SetData(9);
        game.Play(2);
        Press(pass.FindAll<PassLevelHolder>().Single(row => row.Level == 9).getRewardsButton);
        // A sticker pack won after the pawn must not take over the marker, which still has to lead
        // to the pawns after the restart.
        Data.NotifyNewCosmeticFromRewardDto(new RewardDto { item = RewardItem.TextSticker, content = 2 });
        Restart();

        var profile = FollowHomeMarker();
        game.Play(1);
        // The badge sits inside the tile to press, so the tile is looked up from the single badge
        // that is showing.
        var marked = Assert.Single(profile.FindAll<Badge>(), badge => badge.ActiveInTree).FindAbove<ProfileCosmeticItem>()!;
        Press(marked);
        var inventory = game.Find<InventoryCosmeticItemsPopup>()!;
        Assert.Equal(pawns, inventory.CurrentKind);
        Assert.Equal(NewCosmeticNotifyStep.None, Data.GetNewCosmeticNotifyStep());
        Choose(5);
        Press(inventory.closeButton!);
        // The profile stayed open beneath the inventory, so its tile must take the new pawn's name
        // without being opened again.
        Assert.Equal("قطار", marked.Title);
        Assert.False(marked.Find<Badge>()!.Active);
        Press(profile.closeButton!);

        Assert.Same(game.Content.Picture("Pawn5"), StartBotMatch().pawn.Token);
    }

    [Fact]
    public void ACollectionIsCompletedCelebratedOnceAndClaimed()
    {
        // Logo 20 is the last part missing from collection 2, and buying it below completes the
        // set.
        Start(me => (me.Inventory.frames, me.Inventory.banners, me.Inventory.logos) = ([1, 8, 11], [1, 4, 8], [1, 26]));
        OpenShop(logos);
        Choose(20);
        Restart();
        var profile = FollowHomeMarker();
        Assert.True(profile.newCosmeticNotifProfileAccessories.Active);
        Press(profile.EditProfileButton);
        var inventory = game.Find<InventoryProfileCosmeticPopup>()!;
        Assert.Single(inventory.FindAll<Badge>(), badge => badge.ActiveInTree);

        Press(inventory.FindAll<TextPrefab>().Single(label => label.GetText() == LocalizationManager.Get("shop.collections")));
        game.Play(0.4);
        // Shortly after the tab opens the celebration is still pending; it is struck off once it
        // has played. The recheck that follows finds the same complete set and must not bring it
        // back.
        Assert.Equal([2], Data.GetPendingCollectionCelebrationIds());
        game.Play(3);
        game.Wait(() => Data.RecheckCollectionCompletionAsync());
        Assert.False(Data.HasPendingCollectionCelebration || Data.ShowsHomeProfileMarker);

        var rows = inventory.FindAll<ProfileCosmeticCollectionRow>().ToArray();
        Assert.Equal([true, true, false, false, false, false], rows.Select(row => row.IsReadyForClaim));
        // The third row may lie outside the view, where a press would miss it; zero seconds moves
        // it there at once.
        inventory.FindAll<ScrollView>().Single(view => view.ActiveInTree).BringToMiddle(rows[2], seconds: 0);
        Press(rows[2].Find<Button>()!);
        AssertToast("profile.collection_incomplete");
        Press(rows[1].Find<Button>()!);
        // The claim closes the inventory and shows the grant instead. Its prize is avatar 10,
        // whose own marker then leads back through the profile.
        Assert.True(game.Find<InventoryPopup>() is null && game.Find<MinigameGrantPopup>() is not null);
        Assert.Contains(10, Data.inventory!.avatars);
        ClientCoordinator.Instance!.CloseAllPopups();
        game.Play(1);
        Press(FollowHomeMarker().EditProfileButton);
        Choose(10);
        // Home and profile are both open at this point, and each must show the new avatar without
        // a restart.
        Assert.All<Node>([game.Find<HomePanel>()!, game.Find<ThisPlayerProfilePopup>()!], screen => AssertWears(screen.Find<ProfileHolder>()!, game.Account.Player));
        Assert.Equal(10, game.Account.Player.current_avatar);
    }

    [Fact]
    public void APartCanBeBoughtFromItsRowAndABarredCollectionHasNoRowAbroad()
    {
        Start(region: "en");
        var inventory = game.Open<InventoryProfileCosmeticPopup>();
        inventory.SelectCollectionTab();
        game.Play(1);
        // Collection 5 is the one held back in this region; the others keep their order.
        Assert.Equal([1, 2, 3, 4, 6], inventory.FindAll<ProfileCosmeticCollectionRow>().Select(row => row.Data.collectionId));
        var frame = inventory.Find<CosmeticEntry>()!;
        Assert.False(frame.IsInColor);
        Press(frame);
        Press(game.Find<ShopPopupFrame>()!.Find<PriceButton>()!);
        // The same entry object is checked before and after, so the row has to update in place
        // when the purchase is done.
        Assert.True(frame is { IsOwned: true, IsInColor: true });
    }

    /// <summary>
    /// Each pair must read back as no marker at all after the restart, and not as half of one.
    /// </summary>
    [Theory]
    [InlineData(2, 8)]
    [InlineData(7, 2)]
    [InlineData(1, 42)]
    public void StoredMarkersThatMakeNoSenseAreDropped(int step, int kind)
    {
        Start();
        Preferences.Current.Set("brelta_new_cosmetic_notify_step_v1", step);
        Preferences.Current.Set("brelta_new_cosmetic_notify_kind_v1", kind);
        // The empty part and the x are skipped without losing the numbers around them, so 12 and 7
        // remain.
        Preferences.Current.Set("brelta_collection_celebration_pending_v1", "12,,x,7");
        Preferences.Current.Save();
        Restart();
        Assert.Equal(NewCosmeticNotifyStep.None, Data.GetNewCosmeticNotifyStep());
        Assert.Equal([7, 12], Data.GetPendingCollectionCelebrationIds().Order());
    }

    /// <summary>
    /// Needs a lit marker on the home screen. The press puts it out, so another call needs a new
    /// marker first.
    /// </summary>
    ThisPlayerProfilePopup FollowHomeMarker()
    {
        var home = game.Find<HomePanel>()!;
        Assert.True(home.profileMarkers.badge.Active);
        Press(home.profileHolderButton);
        Assert.False(home.profileMarkers.badge.Active);
        return game.Find<ThisPlayerProfilePopup>()!;
    }
}
