using Brelta.Client;
using Brelta.Rules;

namespace Brelta.Testbed;

/// <summary>
/// A whole online match on slow lines, in which now this game and now that one loses its line, dozes off, is minimised, closed or
/// killed. Its player then does what anybody would: waits a while, starts it again, presses "retry". Sometimes all windows freeze.
/// </summary>
public sealed class TroubledMatch
{
    const double MaxDelaySeconds = 0.6, MaxAbsenceSeconds = 80, MaxCalmSeconds = 200, SoonAgain = 15;

    /// <summary>A game on a sound line is back at the table well within this time.</summary>
    const double MaxReturnSeconds = 90;

    /// <summary>A first load makes some thirty round trips one after another, and is given up after 25 s. A slower line never gets through.</summary>
    const double MaxRoundTripOfLoadSeconds = 0.75;

    enum Trouble { None, Cut, Silent, Idle, Minimised, Closed, Killed }

    sealed class Person(OnlinePlayer player, MatchSeat seat)
    {
        public OnlinePlayer Player = player;
        public Trouble Trouble;
        public double Until, TroubleAt, AwaySince, BackSince;
        public int TurnsMissed;

        public MatchSeat Seat => seat;

        public Device Game => Player.Game;
    }

    readonly World world;
    readonly OnlineMatch match;
    readonly Person[] people;
    readonly List<string> faults = [];

    /// <summary>Of their own, so that they leave a seed's other draws as they are.</summary>
    readonly Random freezes;

    double freezeAt;

    /// <summary>The seed also decides the mode, and how many of the four are people.</summary>
    public TroubledMatch(World world)
    {
        this.world = world;
        freezes = new Random(~world.Seed);
        var games = OnlineMatch.People(world, 1 + world.Seed / 2 % 4);
        Array.ForEach(games, SlowDown);
        match = new OnlineMatch(world.Seed % 2 == 0 ? GameMode.Online4Player : GameMode.Online2Vs2, games);
        people = [.. match.Players.Select(player => new Person(player, match.SeatOf(player.Game)) { TroubleAt = NextTrouble() })];
        freezeAt = NextFreeze();
    }

    /// <summary>What has happened to whom, for reading a failure.</summary>
    public List<string> Story { get; } = [];

    /// <exception cref="InvalidOperationException">A table differed from the server's, somebody was stuck, or a reward was not booked once.</exception>
    public void PlayToTheEnd()
    {
        match.PlayUntil(() => Step() || match.Server.Phase == MatchPhase.Over);
        match.PlayUntil(() => Step() || people.All(HasSeenTheEnd), atMost: 2 * (MaxAbsenceSeconds + MaxReturnSeconds));
        foreach (var seat in people.Select(person => person.Seat).Where(_ => match.Server.Phase == MatchPhase.Over))
        {
            if (world.Do(server => server.Get<Ledger>().Of(seat.UserId)).Count(entry => entry.Reason == "match_reward") > 1 || world.AccountOf(seat.UserId).Player.gamesPlayed != OnlineMatch.GamesBefore + 1)
                faults.Add($"The place of {seat.UserId} was not booked once.");
        }

        if (Faults.Any())
            throw new InvalidOperationException($"With seed {world.Seed}:\n{string.Join('\n', Faults.Take(10))}\nafter\n{string.Join('\n', Story.TakeLast(6))}");
    }

    /// <summary>Without the lines that a game writes on purpose when its line is gone.</summary>
    IEnumerable<string> Faults => faults.Concat(match.Faults.Where(fault => !fault.Contains("when trying to send match state", StringComparison.Ordinal)));

    bool HasSeenTheEnd(Person person) => person.Trouble == Trouble.None && IsUndisturbed(person.Game)
        && (person.Game.Find<GameOverPanel>() is { IsOpen: true } || person.Game.Find<HomePanel>() is not null);

    static bool IsUndisturbed(Device game)
    {
        game.TakeThread();
        return !ConnectionService.IsAnyConnectionErrorPopupVisible && LoadingPopup.Instance is { IsVisible: false };
    }

    /// <summary>True when something has gone wrong.</summary>
    bool Step()
    {
        // While a pawn is on its way there is most to fall behind with.
        if (world.Seconds >= freezeAt && match.Server.Phase == MatchPhase.Landing && !people.Any(IsInFirstLoad))
        {
            var times = freezes.Next(1, 4);
            Story.Add($"{world.Seconds:0.00} s, all windows freeze {times} times; seat {match.Server.Turn.Seat.Index} is on its way");
            match.Freeze(times);
            freezeAt = NextFreeze();
        }

        foreach (var person in people)
        {
            if (person.Trouble != Trouble.None && world.Seconds >= person.Until)
                End(person);
            else if (person.Trouble == Trouble.None && world.Seconds >= person.TroubleAt && match.Server.Phase != MatchPhase.Over)
                Begin(person, (Trouble)world.Random.Next(1, Enum.GetValues<Trouble>().Length));
            else if (person.Trouble == Trouble.None)
                Attend(person);
        }

        return faults.Count > 0 || match.HasFaultyTable;
    }

    /// <summary>A slow line leaves no time for a freeze in the 25 s of a first load.</summary>
    static bool IsInFirstLoad(Person person)
    {
        if (person.Trouble != Trouble.None)
            return false;
        person.Game.TakeThread();
        return !ServiceLocator.TryGet<ConnectionService>(out var connection) || !connection.fetchedOnce;
    }

    void Begin(Person person, Trouble trouble)
    {
        // Most absences are short, so that the same turn is still open afterwards.
        var seconds = Math.Pow(world.Random.NextDouble(), 3) * MaxAbsenceSeconds;
        person.Trouble = trouble;
        person.Until = world.Seconds + seconds;
        person.Player.IsIdle = true;
        Tell(person, $"{trouble} for {seconds:0.0} s");
        var game = person.Game;
        game.TakeThread();
        Action? strike = trouble switch
        {
            Trouble.Cut => game.Line.Cut,
            Trouble.Silent => () => game.Line.IsSilent = true,
            Trouble.Minimised => () => game.IsHidden = true,
            Trouble.Closed => game.Close,
            Trouble.Killed => game.Kill,
            _ => null,
        };
        strike?.Invoke();
    }

    void End(Person person)
    {
        if (person.Trouble is Trouble.Closed or Trouble.Killed)
        {
            person.Player = match.Add(person.Game.StartAgain());
            SlowDown(person.Game);
            var excess = Math.Max(1, (2 * person.Game.Line.Delay + person.Game.Line.Jitter) / MaxRoundTripOfLoadSeconds);
            person.Game.Line.Delay /= excess;
            person.Game.Line.Jitter /= excess;
        }

        // A line that has swallowed something doesn't go on as if it hadn't.
        if (person.Trouble == Trouble.Silent)
            person.Game.Line.Cut();
        person.Game.TakeThread();
        person.Game.IsHidden = false;
        person.Game.Line.Mend();
        person.Trouble = Trouble.None;
        person.Player.IsIdle = false;
        person.TroubleAt = NextTrouble();
        person.AwaySince = person.BackSince = world.Seconds;
        Tell(person, "is back");
    }

    void Attend(Person person)
    {
        var game = person.Game;
        var isAtTable = IsUndisturbed(game) && GameManager.Instance is { gameStarted: true };
        if (isAtTable || (match.Server.Phase == MatchPhase.Over && HasSeenTheEnd(person)))
            person.AwaySince = world.Seconds;
        else
            person.BackSince = world.Seconds;

        if (world.Seconds - person.AwaySince > MaxReturnSeconds)
            faults.Add($"{world.Seconds:0.00} s, {game.Name} does not get back.");
        if (person.Seat.TurnsMissedInARow > person.TurnsMissed && world.Seconds - person.BackSince > 25)
            faults.Add($"{world.Seconds:0.00} s, {game.Name} could not play its turn.");
        person.TurnsMissed = person.Seat.TurnsMissedInARow;

        if (ConnectionService.IsAnyConnectionErrorPopupVisible)
            PressRetry(game);
        else if (isAtTable && game.Find<AutoPlayBanner>() is { } banner)
            game.Press(banner.ScreenRect.Center);
    }

    /// <summary>Presses the first button of the error, unless the game has brought the line back by itself.</summary>
    public static void PressRetry(Device game)
    {
        game.TakeThread();
        if (!ConnectionService.IsAnyConnectionErrorPopupVisible)
            return;
        Popup error = ConnectionService.IsConnectionErrorPopupVisible ? ErrorPopup_Connection.Instance! : ErrorPopup.Instance!;
        game.Press(error.FindAll<Button>().First(button => button.ActiveInTree).ScreenRect.Center);
    }

    void SlowDown(Device game) => (game.Line.Delay, game.Line.Jitter) = (world.Random.NextDouble() * MaxDelaySeconds / 2, world.Random.NextDouble() * MaxDelaySeconds / 2);

    /// <summary>Now and then it strikes again while the game is still on its way back.</summary>
    double NextTrouble() => world.Seconds + world.Random.NextDouble() * (world.Random.Next(3) == 0 ? SoonAgain : MaxCalmSeconds);

    double NextFreeze() => world.Seconds + freezes.NextDouble() * MaxCalmSeconds;

    void Tell(Person person, string what) =>
        Story.Add($"{world.Seconds:0.00} s, {person.Game.Name} (seat {person.Seat.Index}) {what}; seat {match.Server.Turn.Seat.Index} is at {match.Server.Phase}");
}
