using static Brelta.Client.CosmeticItemKind;

namespace Brelta.Client.Tests;

public sealed class InventoryTests : ShopFixture
{
    [Fact]
    public void QuickTabChangesLeaveTheLastTabsOwnItemsAndItsButtonOpensTheShopThere()
    {
        Start(me => (me.Inventory.frames, me.Inventory.banners) = ([22, 1, 3, 99], [1, 2]));
        var inventory = game.Open<InventoryProfileCosmeticPopup>();
        game.Line.Delay = 0.2;
        inventory.ShowKind(banners);
        inventory.ShowKind(frames);
        game.Play(3);
        Assert.Equal([1, 3, 22], Cells.Select(cell => cell.productId));

        game.Line.Delay = 0;
        Choose(22);
        Assert.Equal((22, ItemStatus.Selected), (game.Account.Player.current_frame, Cell(22).Status));
        Press(inventory.FindAll<Button>().Single(button => button is not IconButton));
        Assert.Equal((frames, 23), (game.Find<ShopPanel>()!.currentCosmeticKind, Cells.Length));
    }

    [Fact]
    public void TheMarkerOfAWonPawnLeadsToItsTabAcrossARestart()
    {
        Start(me => me.Inventory.pawns.Add(5));
        Data.NotifyNewCosmeticFromRewardDto(new RewardDto { item = RewardItem.Pawn, content = 5 });
        Data.NotifyNewCosmeticFromRewardDto(new RewardDto { item = RewardItem.TextSticker, content = 2 });
        Restart();
        Assert.True(Data.ShowsHomeProfileMarker);
        Data.OnThisPlayerProfileOpenedForCosmeticFlow();
        Assert.Equal((false, true, false), (Data.ShowsHomeProfileMarker, Data.ShowsProfileEntryMarker(pawns), Data.ShowsProfileAccessoriesMarker));

        Assert.Equal(pawns, game.Open<InventoryCosmeticItemsPopup>().CurrentKind);
        Assert.Equal(NewCosmeticNotifyStep.None, Data.NewCosmeticNotifyStep);
    }

    [Fact]
    public void ACollectionIsCompletedCelebratedOnceAndClaimed()
    {
        Start(me => (me.Inventory.frames, me.Inventory.banners, me.Inventory.logos) = ([1, 8, 11], [1, 4, 8], [1, 26]));
        OpenShop(logos);
        Choose(20);
        Restart();
        Assert.True(Data.ShowsHomeProfileMarker);
        Data.OnThisPlayerProfileOpenedForCollectionCelebrationFlow();
        Assert.True(Data.ShowsProfileAccessoriesMarker);
        var inventory = game.Open<InventoryProfileCosmeticPopup>();
        Assert.True(Data.ShowsCollectionTabMarker);

        inventory.SelectCollectionTab();
        game.Play(1.2);
        Assert.Equal([2], Data.PendingCollectionCelebrationIds);
        game.Play(3);
        game.Wait(() => Data.RecheckCollectionCompletionAsync());
        Assert.False(Data.HasPendingCollectionCelebration || Data.ShowsHomeProfileMarker);

        var rows = inventory.FindAll<ProfileCosmeticCollectionRow>().ToArray();
        Assert.Equal([true, true, false, false, false, false], rows.Select(row => row.IsReadyForClaim));
        inventory.FindAll<ScrollView>().Single(view => view.ActiveInTree).BringToMiddle(rows[2], seconds: 0);
        Press(rows[2].Find<Button>()!);
        AssertToast("profile.collection_incomplete");
        Press(rows[1].Find<Button>()!);
        Assert.True(game.Find<InventoryPopup>() is null && game.Find<MinigameGrantPopup>() is not null);
        Assert.Contains(10, Data.inventory!.avatars);
        Assert.Equal((NewCosmeticNotifyStep.HomeProfile, avatars), (Data.NewCosmeticNotifyStep, Data.PendingNewCosmeticKind));
    }

    [Fact]
    public void APartCanBeBoughtFromItsRowAndABarredCollectionHasNoRowAbroad()
    {
        Start(region: "en");
        var inventory = game.Open<InventoryProfileCosmeticPopup>();
        inventory.SelectCollectionTab();
        game.Play(1);
        Assert.Equal([1, 2, 3, 4, 6], inventory.FindAll<ProfileCosmeticCollectionRow>().Select(row => row.Data.collectionId));
        var frame = inventory.Find<CosmeticEntry>()!;
        Assert.False(frame.IsInColor);
        Press(frame);
        Press(game.Find<ShopPopupFrame>()!.Find<PriceButton>()!);
        Assert.True(frame is { IsOwned: true, IsInColor: true });
    }

    [Theory]
    [InlineData(2, 8)]
    [InlineData(7, 2)]
    [InlineData(1, 42)]
    public void StoredMarkersThatMakeNoSenseAreDropped(int step, int kind)
    {
        Start();
        Preferences.Current.Set("brelta_new_cosmetic_notify_step_v1", step);
        Preferences.Current.Set("brelta_new_cosmetic_notify_kind_v1", kind);
        Preferences.Current.Set("brelta_collection_celebration_pending_v1", "12,,x,7");
        Assert.Equal(NewCosmeticNotifyStep.None, Data.NewCosmeticNotifyStep);
        Assert.Equal([7, 12], Data.PendingCollectionCelebrationIds.Order());
    }
}
