namespace Brelta.Server;

// People come, go and come back. A seat is kept for whoever has not left on purpose.
public sealed partial class LiveMatch
{
    public void Join(MatchSeat seat)
    {
        RunDue();
        seat.IsConnected = true;
        // A step of its own, so that the device has the answer to its join first.
        if (Phase == MatchPhase.Players)
            agenda.Add(host.Now, StartWhenAllHaveJoined);
    }

    /// <summary>The line is gone. The seat's turns run out like anybody's.</summary>
    public void Disconnect(MatchSeat seat)
    {
        RunDue();
        seat.IsConnected = false;
        if (HasStarted && Phase != MatchPhase.Over)
            WhenNotHeld(() => SendOthers(seat, OpCodes.MatchStateSync, new { partial = "1", snapshot = new FlatKeys().With([seat]).Texts }));
    }

    /// <summary>Takes a person out of the match for good: the server plays the seat on, and a place that is not settled yet brings nothing.</summary>
    public void Leave(MatchSeat seat)
    {
        if (seat.HasLeft)
            return;
        // While the device can still be told what leaving has cost.
        host.Tell(new SeatLeft(this, seat));
        seat.HasLeft = true;
        Disconnect(seat);
        if (Phase == MatchPhase.Players)
            GiveUp();
        else if (!Seats.Any(other => other.IsStillIn))
            Stop();
        else if (Phase == MatchPhase.Ready)
            NoteReady(seat);
        else if (seat == Turn.Seat)
            StartClock();
    }

    void TakeSeatBack(MatchSeat seat, string? requestId)
    {
        var wasInAutoMode = seat.IsInAutoMode;
        if (wasInAutoMode)
        {
            seat.IsInAutoMode = false;
            seat.TurnsMissedInARow = 0;
        }
        if (wasInAutoMode && seat == Turn.Seat)
            HandTurnBack();
        Send(seat, OpCodes.AutoModeExitResult, PhaseKeys(seat).Into(new { success = true, wasInAutoMode, userId = seat.UserId, requestId }));
    }

    /// <summary>What the server has set going is not taken back, but the next choice is the person's again.</summary>
    void HandTurnBack()
    {
        Turn.IsMissed = false;
        if (Phase == MatchPhase.Walk && Turn.WasRolledByServer)
            Walk();
        Turn.WasRolledByServer = false;
        StartClock();
    }

    void SendSnapshot(MatchSeat seat)
    {
        NoteReady(seat);
        if (seat == Turn.Seat)
            WaitForReturn();
        // A pawn that a snapshot puts on this tile would stay there.
        if (Phase == MatchPhase.Landing && Move.To.tileType == TileType.GoToJail)
            Land();
        var turn = TurnKeys().With("rejoinSync", true).With(PhaseKeys(seat));
        // A device drops every walk up to the snapshot's roll, so another's roll that isn't walked yet is told after it.
        var owesRoll = Phase == MatchPhase.Walk && seat != Turn.Seat;
        var snapshot = TableKeys().With("game_mode", Mode).With("rollSeq", owesRoll ? rollSeq - 1 : rollSeq)
            .With("rerollPrice", seat.RerollPrice).With(turn);
        Send(seat, OpCodes.MatchStateSync, new { reconnectSnapshot = "1", snapshot = snapshot.Texts });
        Send(seat, OpCodes.StartTurn, turn);
        if (owesRoll)
            RepeatRoll(seat);
        if (Auction is { } auction)
            RepeatAuction(seat, auction);
    }

    void RepeatRoll(MatchSeat seat)
    {
        Send(seat, OpCodes.TossDice, RollKeys().With(StandInKeys(Turn.WasRolledByServer)));
        if (Turn.WasRolledByServer && Move.PassesGo)
            Send(seat, OpCodes.PassGo, GoKeys());
        shownUntil = Later(shownUntil, In(Pace.Die));
    }

    /// <summary>No snapshot tells of an auction, and the device may not have heard of this one.</summary>
    void RepeatAuction(MatchSeat seat, MatchAuction auction)
    {
        Send(seat, OpCodes.AuctionStarted, StepOf(Turn.Seat, auction));
        foreach (var bidder in auction.Bidders.Where(bidder => bidder.Bid > 0).OrderBy(bidder => bidder.LastRaiseOrder))
            Send(seat, OpCodes.AuctionBid, BidOf(bidder, auction));
        foreach (var bidder in auction.Bidders.Where(bidder => bidder.GaveUp))
            Send(seat, OpCodes.AuctionGiveUp, StepOf(bidder.Seat, auction));
        if (!auction.WaitedFor.Add(seat))
            return;
        // Its clock begins anew, and with this so do all others.
        SendAll(OpCodes.AuctionBid, BidOf(auction.Leader, auction));
        RestartCountdown();
    }

    /// <summary>Gives a device that has just come back the time to show the open choice.</summary>
    void WaitForReturn()
    {
        if (Turn.IsMissed || Turn.Seat.IsInAutoMode)
            HandTurnBack();
        if (Phase == MatchPhase.Landing)
            Land();
        if (Phase == MatchPhase.Walk && clockRestartedBy.Add(OpCodes.ReconnectAnswer))
            Reschedule(In(Pace.ToSetOff + Pace.Breath), Walk);
        else
            RestartClockOnce(OpCodes.ReconnectAnswer);
    }

    /// <summary>Where the turn stands, for the device that is to go on with it; nothing for any other.</summary>
    FlatKeys PhaseKeys(MatchSeat seat)
    {
        if (seat != Turn.Seat)
            return new FlatKeys();
        if (Phase == MatchPhase.Landing)
            Land();
        EndTurnWithoutChoice();
        NameRent();
        return Phase switch
        {
            MatchPhase.Ready or MatchPhase.Roll => Named("dice"),
            MatchPhase.JailChoice => Named("jailBreak").With("inJail", true).With("jailTurn", seat.JailTurn),
            MatchPhase.Walk => Named("pawnMove").With(RollKeys()),
            MatchPhase.Purchase => Landed().With("pendingLandingAction", "buy"),
            MatchPhase.Rent => Landed().With("pendingLandingAction", "rent").With("utilityDice", Turn.UtilityDie.OrNull()),
            MatchPhase.Tax => Landed().With("pendingLandingAction", "tax"),
            MatchPhase.Card => Landed().With("chanceAwaitingAccept", true),
            MatchPhase.UtilityDie => Named("utilityRent").With("publicServiceRentTileId", Move.To.id).With("awaitingUtilityDice", true),
            _ => Named("pawnAnimating").With("pawnMoveCommitted", true),
        };

        static FlatKeys Named(string phase) => new() { ["turnPhase"] = phase };

        FlatKeys Landed() => Named("landing").With(LandingKeys(isAhead: false)).With("pawnMoveCommitted", true);
    }
}
