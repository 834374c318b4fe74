/*
 * Checks how the coordinator opens, queues and closes popups and panels. Openings of one class
 * wait for each other while different classes don't, and exclusive popups are made at once but
 * shown in turn. HoldBack stretches an opening so that a test can close, time out or change the
 * scene in the middle of it. The counters in Note and the coordinator's events show how often and
 * in which order things happened.
 */
namespace Brelta.Client.Tests.UI;

public sealed class ClientCoordinatorTests() : ScreenFixture("Home")
{
    class Note : Popup
    {
        public int Opened, Closed;
        public override void OnOpen() => Opened++;
        public override void OnClose() => Closed++;
    }

    class Other : Note;

    /// <summary>
    /// The exclusive popups need three classes, because opening a class that is already open
    /// returns the same popup.
    /// </summary>
    class Exclusive : Note
    {
        public Exclusive() => cantBeOpenWithOthers = true;
    }

    class SecondExclusive : Exclusive;

    class ThirdExclusive : Exclusive;

    class Shop : Panel;

    class Home : Panel;

    [Fact]
    public void APopupOpensOnceClosesOnceAndIsGone()
    {
        var seen = new List<string>();
        Coordinator.PopupOpened += _ => seen.Add("opened");
        // Notes whether the popup still exists when the event comes: listeners are told before it
        // is destroyed.
        Coordinator.PopupClosed += popup => seen.Add(popup.IsAlive() ? "closing" : "dead");

        var note = Finish(Coordinator.OpenPopup<Note>())!;
        Assert.Same(note, Finish(Coordinator.OpenPopup<Note>()));
        note.ClosePopup();
        note.ClosePopup();

        Assert.Equal(1, note.Opened);
        Assert.Equal(1, note.Closed);
        Assert.True(note.IsDestroyed);
        Assert.Equal(["opened", "closing"], seen);
        Assert.False(Coordinator.IsOpenPopup<Note>().IsOpen);
    }

    [Fact]
    public void PopupsOfOneClassOpenOneAfterTheOther()
    {
        var gate = HoldBack<Note>();
        var first = Coordinator.OpenPopup<Note>();
        var second = Coordinator.OpenPopup<Note>();
        // Another class opens although Note is held back, so the waiting is per class.
        Assert.NotNull(Finish(Coordinator.OpenPopup<Other>()));
        Coordinator.ClosePopup<Other>();

        gate.SetResult();
        Assert.Same(Finish(first), Finish(second));
        Assert.Equal(1, Coordinator.OpenAddressablePopupCount);
    }

    [Fact]
    public void AnOpeningThatHangsHoldsUpTheNextFor15SecondsAndCannotTakeItsPlace()
    {
        var stuck = HoldBack<Note>();
        _ = Coordinator.OpenPopup<Note>();
        var next = Coordinator.OpenPopup<Note>();
        // The second opening is still waiting for the first and hasn't asked for its popup yet. It
        // will therefore meet this gate, while the first stays with the old one.
        var slow = HoldBack<Note>();
        // Just past the 15 seconds after which the second opening stops waiting and goes ahead.
        Game.Play(15.1);
        Assert.Contains(Game.Lines, line => line.Text.Contains("OpenPopup<Note> in-flight wait timed out"));

        // The stuck one ends while the next is under way: a third opening still has to wait for that next one.
        stuck.SetResult();
        Game.Play(0.1);
        var third = Coordinator.OpenPopup<Note>();
        slow.SetResult();
        // When the stuck opening ends it must not clear the mark of the one now under way, or the
        // third would start beside it.
        Finish(next);
        Assert.NotNull(Finish(third));
    }

    [Fact]
    public void ExclusivePopupsShowOneAtATimeAndSkipThoseThatAreGone()
    {
        var first = Finish(Coordinator.OpenPopup<Exclusive>())!;
        var second = Finish(Coordinator.OpenPopup<SecondExclusive>())!;
        var third = Finish(Coordinator.OpenPopup<ThirdExclusive>())!;
        Assert.True(first.Active);
        Assert.False(second.Active);
        Assert.False(third.Active);

        // Destroyed directly and not closed, so the queue still holds it and has to pass over it
        // when the first one closes.
        second.Destroy();
        first.ClosePopup();

        Assert.True(third.ActiveInTree);
        // OnOpen belongs to being shown: the popup was made long before, but it has been called
        // only once.
        Assert.Equal(1, third.Opened);
    }

    [Fact]
    public void APopupClosedWhileItWaitsDoesNotComeBack()
    {
        var first = Finish(Coordinator.OpenPopup<Exclusive>())!;
        // Closed while still hidden behind the first. If it stayed in the queue, it would take the
        // free place and the third would have to wait.
        Finish(Coordinator.OpenPopup<SecondExclusive>())!.ClosePopup();
        first.ClosePopup();

        Assert.True(Finish(Coordinator.OpenPopup<ThirdExclusive>())!.Active);
    }

    [Fact]
    public void ClosingAllButOneClassLeavesNoPopupBehindThatNobodyCanClose()
    {
        var spared = Finish(Coordinator.OpenPopup<Note>())!;
        var derived = Finish(Coordinator.OpenPopup<Other>())!;
        var exclusive = Finish(Coordinator.OpenPopup<Exclusive>())!;

        Coordinator.CloseAllPopupsExcept<Note>();
        Assert.False(spared.IsDestroyed);
        // Other derives from Note but is closed all the same: the exception holds for the exact
        // class.
        Assert.True(derived.IsDestroyed);
        Assert.True(exclusive.IsDestroyed);

        Coordinator.CloseAllPopups();
        Assert.True(spared.IsDestroyed);
    }

    [Fact]
    public void TheDoorToAMatchOutlivesClosingEverythingAndTheScene()
    {
        var door = Finish(Coordinator.OpenMatchFoundTransitionPopupAsync())!;
        Coordinator.CloseAllPopups();
        GoTo("Game");
        Assert.True(door.ActiveInTree);
        Assert.Same(door, Finish(Coordinator.OpenMatchFoundTransitionPopupAsync()));
        // The door doesn't count among the open popups, which fits with its surviving
        // CloseAllPopups and the change of scene. It goes when it is destroyed by name of its
        // instance.
        Assert.False(Coordinator.IsOpenPopup<MatchFound_SlapDoorPopup>().IsOpen);
        Coordinator.DestroyPopupInstance(door);
        Assert.True(door.IsDestroyed);
    }

    [Fact]
    public void ANewPanelReplacesTheOneBeforeItUnlessThatIsKept()
    {
        var home = Finish(Coordinator.OpenPanel<Home>())!;
        var shop = Finish(Coordinator.OpenPanel<Shop>(keepLastPanel: true))!;
        Assert.True(home.IsAlive() && shop.IsAlive());

        // Reopening clears away the old shop and also the home panel that had been kept beneath
        // it.
        var newShop = Finish(Coordinator.ReOpenPanel<Shop>())!;
        Assert.True(home.IsDestroyed);
        Assert.True(shop.IsDestroyed);
        Assert.False(newShop.IsDestroyed);
        // Home is no longer open, so there is nothing to reopen and the result is null.
        Assert.Null(Finish(Coordinator.ReOpenPanel<Home>()));
    }

    [Fact]
    public void LeavingTheSceneDropsWhatWasStillBeingMade()
    {
        var gate = HoldBack<Note>();
        var opening = Coordinator.OpenPopup<Note>();
        // The scene changes while the popup is held back. When it is made at last, the opening
        // yields null and the popup isn't counted as open.
        GoTo("Game");
        gate.SetResult();

        Assert.Null(Finish(opening));
        Assert.Equal(0, Coordinator.OpenAddressablePopupCount);
    }
}
