/*
 * Checks the simulated world that other tests rest on: two games in one process keep their states
 * apart, also when one is killed and started again, and equal seeds give equal traffic.
 */
namespace Brelta.Client.Tests.Net;

public sealed class WorldTests
{
    [Fact]
    public void TwoGamesKeepTheirOwnPlayersAlsoOverAKill()
    {
        using var world = new World();
        var sara = world.AtHome(me => me.Player.coin = 77);
        var tom = world.AtHome(region: "en");
        sara.Kill();
        sara = sara.StartAgain().PlayUntilHome();

        // IsForeign is static, yet it must differ between the two games. The 77 coins have to
        // survive the restart.
        Assert.Equal((77, false), Seen(sara));
        Assert.Equal((1000, true), Seen(tom));
        Assert.Empty(sara.Errors.Concat(tom.Errors));

        static (int, bool) Seen(Device game) => (game.Get<AllData>().thisPlayer!.coin, LocalizationManager.IsForeign);
    }

    [Fact]
    public void ASeedDecidesEveryMessage()
    {
        Assert.Equal(Messages(seed: 5), Messages(seed: 5));
        Assert.NotEqual(Messages(seed: 5), Messages(seed: 6));

        static string[] Messages(int seed)
        {
            using var world = new World(seed);
            Device[] games = [world.NewDevice(), world.NewDevice("en")];
            // Every line gets its jitter before any game is played on, so the random delays cover
            // the whole of both starts.
            foreach (var game in games)
                game.Start().Line.Jitter = 0.2;
            foreach (var game in games)
                game.PlayUntilHome();
            return [.. world.Traffic.Select(packet => packet.ToString())];
        }
    }
}
