using System.Diagnostics;

namespace Brelta.Bench;

/// <summary>A player of some standing, drawn at 1080×1920, presses every button of the home screen and comes back.</summary>
sealed class HomeTour
{
    const double Stay = 1.5;
    const int Rounds = 5;

    public HomeTour(World world)
    {
        world.Settings.HasMadeUpPlayers = true;
        Game = world.NewDevice().AfterFirstMatch().AtHome(me => (me.Player.level, me.Player.gamesPlayed, me.Player.coin, me.Player.gem) = (12, 40, 12_450, 320));
        Game.Watch();
    }

    public Device Game { get; }

    /// <summary>The longest frame while the slowest screen opens. The server answers at once and on the same thread, so its work is in it.</summary>
    [Figure("screen-ms", runs: 1)]
    static double SlowestScreen()
    {
        using var world = new World();
        var tour = new HomeTour(world);
        tour.VisitAll();
        var visits = Enumerable.Range(0, Rounds).SelectMany(_ => tour.VisitAll().Index());
        return visits.GroupBy(visit => visit.Index, visit => visit.Item).Max(times => times.Order().ElementAt(times.Count() / 2));
    }

    /// <summary>Tells of each screen the longest frame while it was built, filled and drawn.</summary>
    public double[] VisitAll()
    {
        List<double> times = [];
        while (GoHome().ElementAtOrDefault(times.Count) is { } button)
            times.Add(Visit(button));
        return [.. times];
    }

    /// <summary>Gives the buttons there.</summary>
    public IEnumerable<Pressable> GoHome()
    {
        var coordinator = ClientCoordinator.Instance!;
        coordinator.CloseAllPopups();
        if (coordinator.TopPanel is not HomePanel)
            Game.Wait(() => coordinator.OpenPanel<HomePanel>());
        return Game.PlayUntilHome().Find<HomePanel>()!.FindAll<Pressable>().Where(button => button.ActiveInTree);
    }

    double Visit(Pressable button)
    {
        Game.Receive(new PointerDown(0, button.ScreenRect.Center));
        Game.PlayFrame();
        Game.Receive(new PointerUp(0, button.ScreenRect.Center));
        var longest = TimeSpan.Zero;
        for (var end = Game.Clock.Real + Stay; Game.Clock.Real < end;)
        {
            var clock = Stopwatch.StartNew();
            Game.PlayFrame();
            longest = clock.Elapsed > longest ? clock.Elapsed : longest;
        }

        return longest.TotalMilliseconds;
    }
}
