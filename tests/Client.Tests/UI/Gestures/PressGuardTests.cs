/*
 * Checks that a press counts only for what the player could see before pressing. Targets that
 * move, appear or change under the finger must ignore presses for half a second, while a list
 * rebuilt with the same content must not. The tests keep a point on the screen rather than a
 * button and press it again after the content has changed. The friends' tests run several devices
 * against one server, so that one player's action moves things on another's screen.
 */
using System.Numerics;
using Brelta.Server;

namespace Brelta.Client.Tests.UI;

public sealed class PressGuardTests : FriendsFixture
{
    [Fact]
    public void ADoubleClickOnTheHomeScreenOpensOneThingAndOneOnItsCrossClosesOnlyThat()
    {
        var game = World.NewDevice().AfterFirstMatch().AtHome(me => (me.Player.level, me.Player.coin) = (20, 5000));
        game.Play(3);
        ClientCoordinator.Instance!.CloseAllPopups();
        game.Play(1);
        // A centre counts only if a press there would hit a pressable, which leaves out buttons
        // covered by something else. The list is made up front because the presses below change
        // the screen.
        var places = game.Find<HomePanel>()!.FindAll<Pressable>().Where(button => button is { ActiveInTree: true, Pressed: not null })
            .Select(button => button.ScreenRect.Center).Where(place => game.Input.NodeAt(place) is Pressable).ToList();
        List<string> opened = [];
        foreach (var place in places)
        {
            DoubleClick(place);
            var screens = Screens();
            // None is allowed, since a button may open no screen. Two would mean that the second
            // click went through to something on the screen just opened.
            Assert.InRange(screens.Count, 0, 1);
            if (screens.Count == 0)
                continue;
            opened.Add(screens[0].Name);
            // The second click on the cross lands where the cross has just been, and must not open
            // what lies beneath it.
            if (screens[0].closeButton is { ActiveInTree: true } cross)
                DoubleClick(cross.ScreenRect.Center);
            else
                game.Press(Key.Back);
            Assert.Equal([], Screens().Select(screen => screen.Name));
        }

        // Without this lower bound the loop would also pass if no button opened anything.
        Assert.InRange(opened.Distinct().Count(), 10, places.Count);

        void DoubleClick(Vector2 place)
        {
            game.Press(place);
            game.Play(0.3);
            // The 0.3 seconds since the first press lie within the half second in which new things
            // are deaf.
            game.Press(place);
            game.Play(2);
        }

        List<Screen> Screens() => [.. game.Root.FindAll<Screen>().Where(screen => screen is { ActiveInTree: true } and not (HomePanel or SceneDialog or LoadingPopup))];
    }

    [Fact]
    public void WhatOthersMoveUnderTheFingerTakesNoPressForHalfASecond()
    {
        var mina = World.NewDevice().Prepare();
        var (sara, tom) = TwoFriends();
        // Sara needs a second friend, whose card can take the first place when Tom leaves.
        World.Do(server => server.Get<Friendships>().Join(sara.UserId, mina.UserId));
        mina.AtHome();
        sara = sara.StartAgain().PlayUntilHome();
        var list = sara.Open<FriendPanel>();
        var first = list.Find<FriendCard>()!;
        // The local function at the end reads this variable when it is called, so it has to be set
        // to the right point before each check.
        var place = first.ScreenRect.Center;
        Assert.Equal(tom.UserId, first.GetPlayerInfo()!.UserId);
        tom.Close();
        sara.PlayUntil(() => list.Find<FriendCard>()!.GetPlayerInfo()!.UserId != tom.UserId, atMost: 5);
        AssertDeafForHalfASecond<ChatFriendPopup>();

        tom = tom.StartAgain().PlayUntilHome();
        sara.Find<ChatFriendPopup>()!.ClosePopup();
        OpenChat(tom);
        var chat = OpenChat(sara);
        Write(tom, "1");
        sara.Play(1);
        place = chat.Bubbles[0].contentHolder.ScreenRect.Center;
        Write(tom, "2");
        sara.Press(chat.FindAll<IconButton>().Single(button => button.Name == "Send"));
        AssertDeafForHalfASecond<ChatOptionPopup>();

        sara.Find<ChatOptionPopup>()!.ClosePopup();
        sara.Play(1);
        var last = chat.Bubbles[^1];
        // Deleting the newest message takes its bubble away, which shifts the others under the
        // unchanged point.
        World.Do(server => server.Get<Channels>().Rewrite(server.Get<Channels>().Newest(ChatChannel.Between(sara.UserId, tom.UserId))!, new { deletedMessage = true }));
        sara.PlayUntil(() => last.IsDestroyed, atMost: 1);
        AssertDeafForHalfASecond<ChatOptionPopup>();

        void AssertDeafForHalfASecond<T>() where T : Popup
        {
            sara.Press(place);
            sara.Play(0.3);
            Assert.Null(sara.Find<T>());
            // This makes 0.5 seconds since the change but only 0.2 since the refused press, so a
            // refused press must not start the wait anew.
            sara.Play(0.2);
            sara.Press(place);
            sara.Play(1);
            Assert.NotNull(sara.Find<T>());
        }
    }

    [Fact]
    public void FriendsWhoAreListedAnewHearEveryPress()
    {
        var (sara, _) = TwoFriends();
        sara.TakeThread();
        sara.Open<FriendPanel>();
        sara.Play(2);
        sara.Wait(() => sara.Get<AllData>().Friends.FetchFriends(showLoading: false));
        // The press follows the fetch at once: cards that show the same friends in the same places
        // are not treated as new.
        sara.Press(sara.Find<FriendCard>()!);
        sara.Play(1);
        Assert.NotNull(sara.Find<ChatFriendPopup>());
    }

    [Fact]
    public void APriceThatChangesUnderTheFingerIsNotPaidUnread()
    {
        var game = World.NewDevice().AtHome();
        var paid = 0L;
        var button = game.Find<HomePanel>()!.Add(new PriceButton { Price = 20, Place = Place.Center(300, 100) });
        // The handler reads the price when it runs, so the sum tells which price was charged.
        button.Pressed = () => paid += button.Price;
        game.Play(1);
        var place = button.ScreenRect.Center;
        game.Receive(new PointerDown(0, place));
        game.Play(0.05);
        // The price goes from 20 to 100 between finger down and finger up. Neither that release
        // nor a press right after it pays; half a second later a press pays 100.
        button.Price = 100;
        game.Receive(new PointerUp(0, place));
        game.PlayFrame();
        Assert.Equal(0, paid);
        game.Press(place);
        Assert.Equal(0, paid);
        game.Play(0.5);
        game.Press(place);
        Assert.Equal(100, paid);
    }
}
