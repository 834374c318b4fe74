namespace Brelta.Testbed;

/// <summary>
/// The fuzz test: three games press all they can, while their lines fail, they and the server restart, and days pass. It is clean when
/// nobody logs an error, every screen has a way home and tells the truth, no press goes nowhere for long, every purse is the server's,
/// and no match was paid for in vain. The seed plays it again exactly.
/// </summary>
public sealed partial class RandomRun : IDisposable
{
    /// <summary>Enough of the traffic to read a failure by.</summary>
    const int KeptPackets = 2000;

    /// <summary>Seconds of play, the days that pass aside: many times what a thousand presses take.</summary>
    const double MaxRunSeconds = 4 * 3600;

    static readonly DateTimeOffset firstDay = new(2026, 12, 26, 0, 0, 0, Tehran.Offset);

    readonly RandomPlayer[] players;
    readonly double frameTime;
    readonly List<string> faults = [];

    /// <param name="presses">For each game. Those on a way home, and those of a match played in earnest, come on top.</param>
    public RandomRun(int seed, int presses)
    {
        // Each day of four weeks has its own events.
        World = new World(seed, firstDay.AddMinutes(new Random(~seed).Next(28 * 24 * 60))) { Settings = { HasMadeUpPlayers = true } };
        Curiosity = new Curiosity(World.Random);
        frameTime = HeadlessHost.FrameTime * World.Random.Next(2, 6);
        if (World.Random.Next(8) == 0)
            World.Settings.Content.Edit("game-info", info => info["myket"]!["version"] = 99);
        // Where the server seats no bots, a lonely game starts a match of its own that looks like an online one.
        if (World.Random.Next(3) == 0)
            World.Settings.Content.Edit("matchmaking", rules => rules["botsAfterSeconds"] = 0);
        players = Array.ConvertAll(Cast.Gather(World), game => new RandomPlayer(this, game.Start(), presses));
        playedBefore = World.Do(server => server.Accounts.Select($"SELECT id FROM accounts").ToDictionary(account => account.Id, account => account.Player.gamesPlayed));
        nextEventAt = NextEvent();
    }

    public World World { get; }

    /// <summary>Everything that was done and that happened, for reading a failure.</summary>
    public List<string> Story { get; } = [];

    /// <summary>The classes of the screens that were seen.</summary>
    public HashSet<Type> Screens { get; } = [];

    internal Curiosity Curiosity { get; }

    /// <exception cref="InvalidOperationException">At the first fault.</exception>
    public void Play()
    {
        PlayUntilAllAreHome();
        if (faults.Count == 0)
        {
            SleepOverIt();
            PlayUntilAllAreHome();
        }

        if (faults.Count == 0)
            Array.ForEach(players, player => CountMatches(player.Game));
        faults.AddRange(World.TakeFaults().Except(faults).ToArray());
        if (faults.Count > 0)
            throw new InvalidOperationException($"With seed {World.Seed}, at {World.Seconds:0.00} s: {string.Join('\n', faults.Distinct())}\nafter\n{string.Join('\n', Story.TakeLast(12))}");
    }

    void PlayUntilAllAreHome()
    {
        for (var played = 0.0; faults.Count == 0 && !Array.TrueForAll(players, player => player.IsDone); played += frameTime)
        {
            if (played > MaxRunSeconds)
                Fail($"It does not end: {string.Join(", ", players.Select(player => player.PressesLeft))} presses are left.");
            LetThingsHappen();
            foreach (var player in players)
                player.Step();
            World.SlowFrame(frameTime);
            foreach (var player in players)
                player.ReadLog();
            if (World.Traffic.Count > 2 * KeptPackets)
                World.Traffic.RemoveRange(0, KeptPackets);
            faults.AddRange(World.Reports);
        }
    }

    /// <summary>True when one of them is seen for the first time.</summary>
    internal bool NoteScreens(List<Node> screens) => screens.Count(screen => Screens.Add(screen.GetType())) > 0;

    internal void Tell(string what) => Story.Add($"{World.Seconds:0.00} s, {what}");

    internal void Fail(string fault) => faults.Add(fault);

    public void Dispose() => World.Dispose();
}
