using Brelta.Client;
using Brelta.Rules;

namespace Brelta.Testbed;

/// <summary>Real games search together, sit down at the server's table, and are played by <see cref="OnlinePlayer"/>s under a <see cref="TableAudit"/>.</summary>
public sealed class OnlineMatch
{
    /// <summary>So many matches its people have played before.</summary>
    public const int GamesBefore = 5;

    const double MaxMatchSeconds = 6 * 3600;

    /// <summary>How long a player takes between two presses.</summary>
    const double Reaction = 0.25;

    readonly World world;
    readonly List<TableAudit> audits = [];

    /// <summary>Plays until the table stands in every game.</summary>
    /// <param name="games">At home.</param>
    public OnlineMatch(GameMode mode, params IReadOnlyList<Device> games)
    {
        world = games[0].World;
        foreach (var game in games)
        {
            Add(game);
            game.Get<NetworkGameManager>().FindMatch(mode);
        }

        PlayUntil(() => games.All(game => game.Get<NetworkGameManager>().InGame && GameManager.Instance is { gameStarted: true }), atMost: 40);
        Server = world.Do(server => server.Get<Matches>().Binding(server.Accounts[games[0].UserId]))!;
    }

    /// <summary>So many new players with all that the extras need, at home.</summary>
    public static Device[] People(World world, int count) =>
    [
        .. Enumerable.Range(0, count).Select(_ => world.AtHome(me =>
        {
            me.Player.level = GameModeDifficultyRules.TwoVsTwoFromLevel;
            me.Player.gamesPlayed = GamesBefore;
            me.Player.gem = 500;
            me.Player.prisonEscapeCardCount = 1;
            me.Player.ticketInventory = new Tickets { reroll = 1, redraw = 1 };
        })),
    ];

    /// <summary>The match as the server has it.</summary>
    public LiveMatch Server { get; }

    public List<OnlinePlayer> Players { get; } = [];

    /// <summary>Everything that has gone wrong so far: on a table, in a game's log, in the server.</summary>
    public IEnumerable<string> Faults =>
        audits.SelectMany(audit => audit.Faults).Concat(Players.SelectMany(player => player.Game.Errors.Select(error => $"{player.Game.Name}: {error}"))).Concat(world.Reports);

    public bool HasFaultyTable => audits.Exists(audit => audit.Faults.Count > 0);

    /// <summary>Takes in a game that has just joined, or one that has been started again.</summary>
    public OnlinePlayer Add(Device game)
    {
        Players.Add(new OnlinePlayer(game));
        audits.Add(new TableAudit(Players[^1]));
        return Players[^1];
    }

    public MatchSeat SeatOf(Device game) => Server.SeatOf(game.UserId)!;

    /// <summary>Changes the server's table behind the games' backs. They hear of it with the next start of turn.</summary>
    public void Arrange(Action<LiveMatch> change)
    {
        change(Server);
        audits.ForEach(audit => audit.ExpectsHealing = true);
    }

    /// <summary>Every window hangs so many times for some seconds, in which time goes on but hardly any motion does.</summary>
    public void Freeze(int times)
    {
        const double seconds = 3, motion = 0.1;
        audits.ForEach(audit => audit.IsBehindUntil = double.PositiveInfinity);
        for (var time = 0; time < times; time++)
            world.Frame(seconds, motion);
        audits.ForEach(audit => audit.IsBehindUntil = world.Seconds + times * (seconds - motion));
    }

    public void PlayUntil(Func<bool> condition, double atMost = MaxMatchSeconds)
    {
        for (var end = world.Seconds + atMost; !condition(); world.Play(Reaction))
        {
            if (world.Seconds > end)
                throw new TimeoutException($"It did not happen within {atMost} s (seed {world.Seed}).\n{string.Join('\n', Faults.Take(20))}");
            foreach (var (player, audit) in Players.Zip(audits).Where(pair => world.Devices.Contains(pair.First.Game)))
            {
                audit.Follow();
                player.Act();
            }
        }
    }

    /// <summary>Until everybody who is still at the table sees the standings.</summary>
    public void PlayToTheEnd()
    {
        PlayUntil(() => Server.Phase == MatchPhase.Over);
        PlayUntil(() => AtTable.All(game => game.Find<GameOverPanel>() is { IsOpen: true }), atMost: 40);
    }

    /// <summary>From the standings.</summary>
    public void GoHome()
    {
        foreach (var game in AtTable.ToArray())
        {
            var home = game.Find<GameOverPanel>()!.homeButton;
            game.PlayUntil(() => home.Alpha >= 1 && home.Offset == default, atMost: 20);
            game.Press(home);
            game.PlayUntilHome();
        }
    }

    IEnumerable<Device> AtTable => Players.Select(player => player.Game).Where(game => world.Devices.Contains(game) && game.Find<GameManager>() is not null);

    /// <exception cref="InvalidOperationException">There are <see cref="Faults"/>.</exception>
    public void Verify()
    {
        if (Faults.Any())
            throw new InvalidOperationException($"With seed {world.Seed}:\n{string.Join('\n', Faults.Take(20))}");
        if (audits.TrueForAll(audit => audit.TurnsChecked == 0))
            throw new InvalidOperationException($"With seed {world.Seed} no turn was checked.");
    }
}
