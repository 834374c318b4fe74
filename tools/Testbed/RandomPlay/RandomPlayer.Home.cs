using Brelta.Client;

namespace Brelta.Testbed;

// From wherever it is, on a sound line, the player must get home without ending the program. There the purse is counted.
sealed partial class RandomPlayer
{
    const double MaxWayHomeSeconds = 150;

    /// <summary>So long the home screen must stand free, for answers to arrive and counters to run.</summary>
    const double Settling = 4;

    string? setOutFrom;
    double setOutAt;
    double? homeSince;

    public bool IsHeadingHome => setOutFrom is not null;

    /// <summary>Above all from a screen that nobody has seen yet, and hardly from a match that it is about to win.</summary>
    bool WantsToGoHome(bool isNewScreen) => PressesLeft <= 0 || Random.Next((isNewScreen ? 8 : 150) * (earnest is not null || IsMeeting ? 20 : 1)) == 0;

    void SetOutForHome(List<Target> targets)
    {
        setOutFrom = Describe(targets);
        setOutAt = Now;
        homeSince = null;
        Tell($"wants to go home from {setOutFrom}");
        if (trouble != Trouble.None)
            Change(Trouble.None);
        SetDelay(Random.NextDouble() * MaxDelaySeconds / 2);
    }

    /// <summary>The server was away, or days have passed: the way begins anew.</summary>
    public void BeInterrupted()
    {
        setOutAt = lineLostAt = Now;
        homeSince = loadingSince = null;
        cover = null;
    }

    void HeadHome(List<Target> targets)
    {
        var home = targets.Select(target => target.Screen).OfType<Panel>().FirstOrDefault(panel => panel.IsHome);
        if (home is not null && targets.TrueForAll(target => target.Screen == home) && Game.Clock.Scale > 0)
        {
            if (Now - (homeSince ??= Now) < Settling || Now - Game.Line.Spoiled?.Seconds < MaxLostAnswerSeconds)
                return;
            if (home is HomePanel && IsPaidJustNow())
                homeSince = Now;
            else
                Arrive(home);
            return;
        }

        homeSince = null;
        nextAt = Now + 0.5 + Random.NextDouble();
        if (Now - setOutAt > MaxWayHomeSeconds)
            run.Fail($"{Game.Name} finds no way home from {setOutFrom}, and is left with {Describe(targets)}.");
        else if (targets.Find(LeadsHome) is { } way)
            Use(way);
        else if (home is null && Random.Next(2) == 0 && targets.Find(IsWayOut) is { } closing)
            Use(closing);
        else if (home is null && targets.Count > 0 && Random.Next(Now - setOutAt > 15 ? 2 : 6) == 0)
            Use(targets[Random.Next(targets.Count)]);
        else if (home is null)
            PressBack();
    }

    /// <summary>Somebody else has moved the purse while the home screen stood, and the news of it may still be under way.</summary>
    bool IsPaidJustNow()
    {
        var userId = Game.Get<ServerHandler>().GetMyId;
        return run.World.ServerOrNull is not null && run.World.Now.ToUnixTimeSeconds() - run.World.Do(server => server.Get<Ledger>().LastTimeOf(userId)) <= Settling;
    }

    /// <summary>Leaving a match or a party and trying again are answered with yes, ending the program with no.</summary>
    static bool LeadsHome(Target target) => target.Screen switch
    {
        GameConfirmationPopup question => target.Node != question.closeButton,
        ConfirmationPopup question when ClientCoordinator.Instance!.IsOpenPopup<MatchmakingPopup>().IsOpen => target.Node is Button && target.Node != question.closeButton,
        ConfirmationPopup or SceneDialog => IsWayOut(target),
        GameOverPanel standings => target.Node == standings.homeButton,
        _ => false,
    };

    string Describe(List<Target> targets) => targets.Count > 0
        ? string.Join(" and ", targets.Select(target => target.Screen?.Name ?? Game.Scenes.Active).Distinct())
        : $"nothing to press in {Game.Scenes.Active}, behind {Game.Input.NodeAt(Game.CanvasSize / 2)?.FindAbove<Screen>()?.Name ?? "nothing"}";

    void Arrive(Panel home)
    {
        Tell("is at home");
        if (home is HomePanel online)
        {
            CheckReadyToPlay(online);
            CountPurse(online.Find<TopBarDataElements>()!);
        }

        setOutFrom = null;
        IsDone = PressesLeft <= 0;
        troubleChangesAt = Math.Max(troubleChangesAt, Now + Random.NextDouble() * MaxCalmSeconds / 4);
    }

    /// <summary>A home screen from which nothing can be played is a dead end too.</summary>
    void CheckReadyToPlay(HomePanel home)
    {
        var obstacle = home.onlineGameButton is not { ActiveInTree: true, Interactable: true } ? "its green button is off"
            : !Game.Get<ConnectionService>().IsSocketConnected ? "it has no socket, and doesn't say so"
            : Game.Get<NetworkGameManager>() is { InGame: true } or { InMatchmaking: true } or { HasMatch: true } ? "it still holds on to a match"
            : null;
        if (obstacle is not null)
            run.Fail($"{Game.Name} is at home, but {obstacle}.");
    }

    void CountPurse(TopBarDataElements bar)
    {
        var known = Game.Get<AllData>().thisPlayer;
        var userId = Game.Get<ServerHandler>().GetMyId;
        // Whoever goes broke while the server plays for them hears of the place, and of its coins, at the end of the match.
        if (run.World.Do(server => server.Get<RecentMatches>().ActiveFor(server.Accounts[userId])) is not null)
            return;
        var booked = run.World.AccountOf(userId).Player;
        var truth = (booked.coin, booked.gem, booked.ticketInventory.reroll, booked.ticketInventory.redraw, booked.prisonEscapeCardCount);
        var held = (known?.coin, known?.gem, known?.ticketInventory.reroll, known?.ticketInventory.redraw, known?.prisonEscapeCardCount);
        var shown = (bar.CoinCounterText.Value, bar.GemCounterText.Value);
        if (held == truth && shown == (booked.coin, booked.gem))
            return;
        var lastEntries = run.World.Do(server => server.Get<Ledger>().Of(userId)).TakeLast(3).Select(entry => entry.Reason);
        run.Fail($"The purse of {Game.Name} {(held == truth ? "is shown wrong" : "differs")} after {string.Join(", ", lastEntries)}: it holds {held} and shows {shown}, the server has {truth}.");
    }
}
