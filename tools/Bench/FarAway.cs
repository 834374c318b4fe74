using Brelta.Server;

namespace Brelta.Bench;

/// <summary>A player with friends and a clan whose server is far away. The time is that of the simulated clock, so a busy machine changes nothing.</summary>
static class FarAway
{
    const double RoundTrip = 0.3;
    const int Friends = 3;

    [Figure("far-start-ms", runs: 1)]
    static double Start() => Measure(game => game.StartAgain());

    [Figure("far-reconnect-ms", runs: 1)]
    static double Reconnect() => Measure(game =>
    {
        game.Line.Cut();
        game.Line.Mend();
        game.PlayUntil(() => game.Get<ConnectionService>().IsConnectInProgress, atMost: 2);
        return game;
    });

    [Figure("far-home-ms", runs: 1)]
    static double Home() => Measure(game =>
    {
        game.Press(game.Find<HomePanel>()!.shopButton);
        game.Play(5);
        game.Press(Key.Back);
        return game;
    });

    /// <param name="leave">Brings the player on the way home, in a new game or the same.</param>
    static double Measure(Func<Device, Device> leave)
    {
        using var world = new World();
        var game = world.NewDevice().AfterFirstMatch().Prepare(me => (me.Player.level, me.Player.gamesPlayed) = (12, 40));
        world.Do(server =>
        {
            var clans = server.Get<Clans>();
            var clan = clans.Found(server.Accounts[game.UserId], new Clan { name = "Lions" });
            foreach (var friend in Enumerable.Range(0, Friends).Select(_ => server.Accounts.Create()))
            {
                server.Get<Friendships>().Join(game.UserId, friend.Id);
                clans.Seat(clan, friend);
            }
        });
        game.AtHome().Line.Delay = RoundTrip / 2;
        game = leave(game);
        game.Line.Delay = RoundTrip / 2;
        var start = world.Seconds;
        game.PlayUntil(() => game.Find<HomePanel>() is { InitialLoadComplete: true } && LoadingPopup.Instance is not { IsVisible: true }, atMost: 60);
        return (world.Seconds - start) * 1000;
    }
}
