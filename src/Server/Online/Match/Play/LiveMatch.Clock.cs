namespace Brelta.Server;

// When the match goes on by itself. The devices take their time to show things, and a message that comes too early makes
// pawns jump and wallets flicker.
public sealed partial class LiveMatch
{
    const int MissedTurnsBeforeAutoMode = 2;

    /// <summary>The kinds of request that have restarted the clock in this phase. None can do so twice.</summary>
    readonly HashSet<long> clockRestartedBy = [];

    Agenda.Entry? nextStep;

    /// <summary>The step that the server takes when the open choice is not made.</summary>
    Action? standIn;

    DateTimeOffset shownUntil, heldUntil;

    DateTimeOffset In(double seconds) => host.Now.AddSeconds(seconds);

    /// <summary>When the devices have shown everything so far, and a moment has passed.</summary>
    DateTimeOffset AfterBreath => Later(shownUntil, In(Pace.Breath));

    static DateTimeOffset Later(DateTimeOffset one, DateTimeOffset other) => one > other ? one : other;

    /// <summary>Notes how long the devices need for what was just sent, after what they are showing already.</summary>
    void Show(double seconds) => shownUntil = Later(shownUntil, host.Now).AddSeconds(seconds);

    /// <summary>Keeps the seats' entries back until then: they would tell a device what it is about to work out itself.</summary>
    void Hold(DateTimeOffset until) => heldUntil = Later(heldUntil, until);

    void WhenNotHeld(Action step)
    {
        if (host.Now < heldUntil)
            agenda.Add(heldUntil, () => WhenNotHeld(step));
        else
            step();
    }

    void Schedule(MatchPhase phase, DateTimeOffset due, Action step)
    {
        Phase = phase;
        standIn = null;
        clockRestartedBy.Clear();
        Reschedule(due, step);
    }

    void Reschedule(DateTimeOffset due, Action step)
    {
        agenda.Remove(nextStep);
        nextStep = agenda.Add(due, step);
    }

    /// <summary>Waits for a choice of the seat on turn.</summary>
    void Ask(MatchPhase phase, Action otherwise)
    {
        Phase = phase;
        standIn = otherwise;
        clockRestartedBy.Clear();
        StartClock();
    }

    void StartClock()
    {
        if (standIn is not { } step)
            return;
        if (Turn.IsPlayedByServer)
        {
            Reschedule(Later(AfterBreath, heldUntil), step);
            return;
        }

        Reschedule(Later(shownUntil, host.Now).AddSeconds(Pace.ToChoose), () =>
        {
            MissTurn();
            step();
        });
    }

    void RestartClockOnce(long opCode)
    {
        // A clock that has only just begun covers the new ring, too. The restart is kept for a choice that opens late.
        var coversNewRing = nextStep?.Due >= In(MatchSettings.Shipped.TurnSeconds + Pace.Lag);
        if (!Turn.IsPlayedByServer && !coversNewRing && clockRestartedBy.Add(opCode))
            StartClock();
    }

    /// <summary>A device has started its ring anew, and so do the others.</summary>
    void RestartRing(MatchSeat seat)
    {
        if (seat != Turn.Seat || Phase is MatchPhase.Auction or MatchPhase.NextTurn)
            return;
        SendOthers(seat, OpCodes.ResetTurnTimer, FlatKeys.About(seat));
        RestartClockOnce(OpCodes.ResetTurnTimer);
    }

    void MissTurn()
    {
        var seat = Turn.Seat;
        Turn.IsMissed = true;
        if (++seat.TurnsMissedInARow < MissedTurnsBeforeAutoMode)
            return;
        seat.IsInAutoMode = true;
        Send(seat, OpCodes.AutoModeEnterResult, new { success = true, serverInitiated = true, userId = seat.UserId });
    }

    void Beat()
    {
        SendAll(OpCodes.HeartBeat, "{}");
        agenda.Add(In(Pace.Heartbeat), Beat);
    }
}
