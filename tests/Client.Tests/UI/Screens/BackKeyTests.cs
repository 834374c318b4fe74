namespace Brelta.Client.Tests;

public sealed class BackKeyTests() : ScreenFixture("Home")
{
    class Plain : Popup;

    class OtherPlain : Popup;

    class Reward : Popup
    {
        public override BackKey BackKey => BackKey.IsDead;
    }

    class Update : Popup
    {
        public override BackKey BackKey => BackKey.PassesBy;
    }

    class Clan : Popup
    {
        public override BackKey BackKey => BackKey.LeavesLast;
        public override BackOrder BackOrder => BackOrder.ClanList;
    }

    class ClanChat : Popup
    {
        public override BackKey BackKey => BackKey.LeavesLast;
        public override BackOrder BackOrder => BackOrder.ClanChat;
    }

    class Lobby : Popup
    {
        public int Asked;
        public override BackKey BackKey => BackKey.AsksFirst;
        public override void HandleHardwareBackPress() => Asked++;
    }

    class Home : Panel
    {
        public override bool IsHome => true;
    }

    class Shop : Panel
    {
        public override BackOrder BackOrder => BackOrder.Shop;
    }

    class Friends : Panel
    {
        public override BackOrder BackOrder => BackOrder.Friends;
    }

    T Open<T>() where T : Popup => Finish(Coordinator.OpenPopup<T>())!;

    void Back() => Game.Press(Key.Back);

    [Fact]
    public void TheNewestPopupClosesFirstThenPanelsAndHomeAsksWhetherToQuit()
    {
        Finish(Coordinator.OpenPanel<Home>());
        var shop = Finish(Coordinator.OpenPanel<Shop>(keepLastPanel: true))!;
        var friends = Finish(Coordinator.OpenPanel<Friends>(keepLastPanel: true))!;
        var chat = Open<ClanChat>();
        var clan = Open<Clan>();
        var below = Open<Plain>();
        var above = Open<OtherPlain>();
        var update = Open<Update>();

        Node[] order = [above, below, shop, friends, clan, chat];
        for (var closed = 0; closed <= order.Length; closed++)
        {
            Assert.Equal(order[closed..], order.Where(screen => !screen.IsDestroyed));
            Back();
        }

        Assert.False(update.IsDestroyed);
        Assert.True(Coordinator.IsOpenPopup<ConfirmationPopup>().IsOpen);
    }

    [Fact]
    public void QuittingIsAskedInFrontOfAnError()
    {
        Finish(Coordinator.OpenPanel<Home>());
        Coordinator.OpenErrorPopup()!.ShowError("");
        Back();
        Game.Play(0.5);
        Game.Press(ClientCoordinator.Shown<ConfirmationPopup>()!.FindAll<Button>().First());
        Assert.True(Game.IsQuitting);
    }

    [Fact]
    public void ARewardLetsNothingBeClosedAndALobbyAnswersBeforeAllOthers()
    {
        var popup = Open<Plain>();
        var lobby = Open<Lobby>();
        Back();
        Assert.Equal(1, lobby.Asked);
        Assert.False(popup.IsDestroyed);

        var reward = Open<Reward>();
        Back();
        Assert.Equal(1, lobby.Asked);
        Assert.False(popup.IsDestroyed);
        Assert.False(reward.IsDestroyed);
    }

    [Theory]
    [InlineData(LoadingSource.Popup, false, true)]
    [InlineData(LoadingSource.Panel, true, false)]
    [InlineData(LoadingSource.Network, true, false)]
    public void ALoadingIsDismissedTogetherWithThePopupBelowUnlessItMustBeWaitedFor(LoadingSource source, bool stays, bool closesPopup)
    {
        var popup = Open<Plain>();
        LoadingPopup.Instance!.Show(source);
        Back();
        Assert.Equal(stays, LoadingPopup.Instance.IsVisible);
        Assert.Equal(closesPopup, popup.IsDestroyed);
    }

    [Fact]
    public void InAMatchItAsksBeforeLeavingAndYesLeadsHome()
    {
        GoTo("Game");
        Back();
        Coordinator.OpenErrorPopup()!.ShowError("");
        Back();
        var question = ClientCoordinator.Shown<GameConfirmationPopup>()!;
        Game.Play(0.5);
        Game.Press(question.FindAll<Button>().First());
        Game.PlayUntil(() => ClientCoordinator.IsInHomeScene, atMost: 1);
        Assert.True(GameUICache.IsSceneUnloadInProgress);
    }
}
