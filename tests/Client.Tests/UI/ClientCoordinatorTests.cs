/*
 * Checks how the coordinator opens, queues and closes popups and panels, with small classes that
 * count their OnOpen and OnClose calls. HoldBack stops the making of a class until its gate is
 * set, so a test decides which of several openings ends first. Finish then plays an opening to its
 * end, and the counts, Active and IsDestroyed tell what became of it.
 */
namespace Brelta.Client.Tests;

public class ClientCoordinatorTests() : ScreenFixture("Home")
{
    class Note : Popup
    {
        public int Opened, Closed;
        public override void OnOpen() => Opened++;
        public override void OnClose() => Closed++;
    }

    /// <summary>
    /// Derives from Note so that tests can tell whether the coordinator goes by the exact class or
    /// takes derived ones along.
    /// </summary>
    class Other : Note;

    class Exclusive : Note
    {
        public Exclusive() => cantBeOpenWithOthers = true;
    }

    /// <summary>
    /// Exclusive popups need classes of their own to queue up, since opening a class that is
    /// already open returns the popup that is there.
    /// </summary>
    class SecondExclusive : Exclusive;

    class ThirdExclusive : Exclusive;

    class Shop : Panel;

    class Home : Panel;

    [Fact]
    public void A_popup_opens_once_closes_once_and_is_gone()
    {
        var seen = new List<string>();
        Coordinator.PopupOpened += _ => seen.Add("opened");
        // Tells the order of events: the popup must still be alive when PopupClosed is raised, or
        // "dead" is recorded.
        Coordinator.PopupClosed += popup => seen.Add(popup.IsAlive() ? "closing" : "dead");

        var note = Finish(Coordinator.OpenPopup<Note>())!;
        Assert.Same(note, Finish(Coordinator.OpenPopup<Note>()));
        note.ClosePopup();
        // The second close must change nothing, so Closed stays at 1 and the event is not raised
        // again.
        note.ClosePopup();

        Assert.Equal((1, 1, true), (note.Opened, note.Closed, note.IsDestroyed));
        Assert.Equal(["opened", "closing"], seen);
        Assert.False(Coordinator.IsOpenPopup<Note>().IsOpen);
    }

    [Fact]
    public void Popups_of_one_class_open_one_after_the_other()
    {
        var gate = HoldBack<Note>();
        var first = Coordinator.OpenPopup<Note>();
        var second = Coordinator.OpenPopup<Note>();
        // An opening held back blocks its own class alone; Other gets through although it derives
        // from Note.
        Assert.NotNull(Finish(Coordinator.OpenPopup<Other>()));
        Coordinator.ClosePopup<Other>();

        gate.SetResult();
        Assert.Same(Finish(first), Finish(second));
        Assert.Equal(1, Coordinator.OpenAddressablePopupCount);
    }

    [Fact]
    public void An_opening_that_hangs_holds_up_the_next_for_15_seconds_and_cannot_take_its_place()
    {
        var stuck = HoldBack<Note>();
        _ = Coordinator.OpenPopup<Note>();
        var next = Coordinator.OpenPopup<Note>();
        // This gate is for the second opening, which begins its own making once the wait for the
        // stuck one runs out. With two gates the two can end in either order.
        var slow = HoldBack<Note>();
        Game.Play(15.1);
        Assert.Contains(Game.Lines, line => line.Text.Contains("OpenPopup<Note> in-flight wait timed out"));

        // The stuck one ends while the next is under way: a third opening still has to wait for that next one.
        stuck.SetResult();
        Game.Play(0.1);
        var third = Coordinator.OpenPopup<Note>();
        slow.SetResult();
        Finish(next);
        Assert.NotNull(Finish(third));
    }

    [Fact]
    public void Exclusive_popups_show_one_at_a_time_and_skip_those_that_are_gone()
    {
        var first = Finish(Coordinator.OpenPopup<Exclusive>())!;
        var second = Finish(Coordinator.OpenPopup<SecondExclusive>())!;
        var third = Finish(Coordinator.OpenPopup<ThirdExclusive>())!;
        Assert.Equal((true, false, false), (first.Active, second.Active, third.Active));

        // Destroyed, not closed, so it may still stand in the queue when the first one closes. The
        // third must get its turn nevertheless.
        second.Destroy();
        first.ClosePopup();

        Assert.True(third.ActiveInTree);
        Assert.Equal(1, third.Opened);
    }

    [Fact]
    public void A_popup_closed_while_it_waits_does_not_come_back()
    {
        var first = Finish(Coordinator.OpenPopup<Exclusive>())!;
        Finish(Coordinator.OpenPopup<SecondExclusive>())!.ClosePopup();
        first.ClosePopup();

        // Had the closed second popup kept its place in the queue, the third would be waiting and
        // not active.
        Assert.True(Finish(Coordinator.OpenPopup<ThirdExclusive>())!.Active);
    }

    [Fact]
    public void Closing_all_but_one_class_leaves_no_popup_behind_that_nobody_can_close()
    {
        var spared = Finish(Coordinator.OpenPopup<Note>())!;
        var derived = Finish(Coordinator.OpenPopup<Other>())!;
        var exclusive = Finish(Coordinator.OpenPopup<Exclusive>())!;

        Coordinator.CloseAllPopupsExcept<Note>();
        // Other goes although it is a Note by inheritance: the exception holds for the exact
        // class.
        Assert.Equal((false, true, true), (spared.IsDestroyed, derived.IsDestroyed, exclusive.IsDestroyed));

        // The spared popup must still be known to the coordinator, or this call could not close
        // it.
        Coordinator.CloseAllPopups();
        Assert.True(spared.IsDestroyed);
    }

    [Fact]
    public void The_door_to_a_match_outlives_closing_everything_and_the_scene()
    {
        var door = Finish(Coordinator.OpenMatchFoundTransitionPopupAsync())!;
        Coordinator.CloseAllPopups();
        GoTo("Game");
        Assert.True(door.ActiveInTree);
        Assert.Same(door, Finish(Coordinator.OpenMatchFoundTransitionPopupAsync()));
        // The door is on screen but does not count as an open popup, and it takes
        // DestroyPopupInstance to end it.
        Assert.False(Coordinator.IsOpenPopup<MatchFound_SlapDoorPopup>().IsOpen);
        Coordinator.DestroyPopupInstance(door);
        Assert.True(door.IsDestroyed);
    }

    [Fact]
    public void A_new_panel_replaces_the_one_before_it_unless_that_is_kept()
    {
        var home = Finish(Coordinator.OpenPanel<Home>())!;
        var shop = Finish(Coordinator.OpenPanel<Shop>(keepLastPanel: true))!;
        Assert.True(home.IsAlive() && shop.IsAlive());

        // Reopening replaces the Shop with a new one and also takes away the Home that was kept
        // beside it. That is why reopening Home afterwards gives null.
        var newShop = Finish(Coordinator.ReOpenPanel<Shop>())!;
        Assert.Equal((true, true, false), (home.IsDestroyed, shop.IsDestroyed, newShop.IsDestroyed));
        Assert.Null(Finish(Coordinator.ReOpenPanel<Home>()));
    }

    [Fact]
    public void Leaving_the_scene_drops_what_was_still_being_made()
    {
        var gate = HoldBack<Note>();
        var opening = Coordinator.OpenPopup<Note>();
        GoTo("Game");
        // The making ends after the scene has changed, so its result has to be thrown away: the
        // caller gets null and no popup is counted.
        gate.SetResult();

        Assert.Null(Finish(opening));
        Assert.Equal(0, Coordinator.OpenAddressablePopupCount);
    }
}
