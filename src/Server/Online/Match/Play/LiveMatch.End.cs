namespace Brelta.Server;

// The standings. A reward is booked when its place is settled, whether or not anybody asks.
public sealed partial class LiveMatch
{
    void Finish()
    {
        host.OnRollback(FinishLater);
        Stop();
        foreach (var seat in Solvent)
            seat.Rank = 1;
        foreach (var seat in Seats)
            seat.Result ??= host.Reward(seat);
        var results = Seats.OrderBy(seat => seat.Rank).Select(Row).ToArray();
        SendAll(OpCodes.GameOver, new { success = true, results, winner_side_index = Solvent.First().Side.OrNull() });
        foreach (var seat in Seats.Where(seat => seat.IsConnected))
            seat.KnowsResult = true;
    }

    /// <summary>The rewards could not be stored, such as on a full disk. Nobody has been told of the end, so it comes once there is room.</summary>
    void FinishLater()
    {
        foreach (var seat in Seats)
            seat.KnowsResult = false;
        Schedule(MatchPhase.NextTurn, In(Pace.ToEndAgain), Finish);
        agenda.Add(In(Pace.Heartbeat), Beat);
    }

    JsonObject Row(MatchSeat seat)
    {
        var row = seat.Result!.DeepClone().AsObject();
        row["already_granted"] = seat.KnowsResult;
        if (IsInTeams)
            row["teamSide"] = seat.Side;
        return row;
    }

    void TellOwnResult(MatchSeat seat, string? requestId)
    {
        Require(seat.Result is not null, MatchErrors.WrongPhase);
        Send(seat, OpCodes.MatchBrokeResult, new FlatKeys { ["requestId"] = requestId }.Into(Row(seat)));
        seat.KnowsResult = true;
    }

    void Stop()
    {
        Phase = MatchPhase.Over;
        standIn = null;
        heldUntil = default;
        agenda.Clear();
    }
}
