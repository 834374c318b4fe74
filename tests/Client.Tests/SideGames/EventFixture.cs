/*
 * Sets up a world with a server and one device for each test, and offers the steps the event tests
 * share. Changes are made on the server, either silently through world.Change or with a fetch
 * through ChangePlayer, while Shown and Enter go through the screen.
 */
using Brelta.Server;

namespace Brelta.Client.Tests;

/// <summary>A returning player of level 5 at home, on a Saturday: the Puzzle has begun, and the Tournament ends on Monday night.</summary>
public abstract class EventFixture : IDisposable
{
    protected readonly World world = new();
    protected Device game;

    /// <summary>
    /// Tests count on these amounts: 1000 coins less a fee of 200 are 800.
    /// </summary>
    protected EventFixture() => game = world.NewDevice().AfterFirstMatch().AtHome(me => (me.Player.level, me.Player.coin, me.Player.gem) = (5, 1000, 30));

    protected AllData Data => game.Get<AllData>();

    protected string[] Toasts => [.. game.Find<TextCautionNotif>()!.FindAll<Label>().Where(line => line.ActiveInTree).Select(line => line.Text)];

    protected static IEnumerable<string> TextsOf(Node screen) => screen.FindAll<TextPrefab>().Where(line => line.ActiveInTree).Select(line => line.GetText());

    public void Dispose()
    {
        // Errors are copied before the world goes and checked last, so that a failure doesn't
        // prevent the clean-up.
        string[] errors = [.. game.Errors];
        world.Dispose();
        GC.SuppressFinalize(this);
        Assert.Empty(errors);
    }

    /// <summary>Waits for a screen, and until it can be pressed.</summary>
    protected T Shown<T>() where T : Node
    {
        world.PlayUntil(() => game.Find<T>() is not null, atMost: 10);
        world.Play(1);
        return game.Find<T>()!;
    }

    protected T Enter<T>(Func<HomePanel, Node> button) where T : Node
    {
        game.Press(button(Shown<HomePanel>()));
        return Shown<T>();
    }

    protected void ChangePlayer(Action<Account> change)
    {
        // Without the forced fetch the client would go on with its cached player.
        world.Change(game.UserId, change);
        game.Wait(() => Data.GetThisPlayerData(forceFetch: true, showLoading: false));
    }

    protected void Win(string userId) =>
        world.Do(server => server.Get<MatchRewards>().Book(server.Accounts[userId], "match", GameMode.Online4Player, rank: 1, moneyLeft: 0));
}
