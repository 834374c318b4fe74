namespace Brelta.Server;

// In the first turn the way out is the die, in the second the fine. An escape card works in both.
public sealed partial class LiveMatch
{
    bool MayRollForFreedom => Turn.Seat.JailTurn <= 1;

    /// <summary>Every device walks the pawn to jail by itself.</summary>
    void Arrest()
    {
        Turn.Seat.IsInJail = true;
        Turn.Seat.Tile = Board.JailTile;
        Show(Pace.WayToJail);
        EndTurn();
    }

    void RollForFreedom(bool byServer)
    {
        var face = Luck.RollDie();
        SendAll(OpCodes.TossDice, DieKeys(face).With("rollSeq", ++rollSeq).With("jailBreakAttempt", true).With(StandInKeys(byServer)));
        Show(Pace.JailDie);
        if (face < MatchSettings.Shipped.JailEscapeFace)
        {
            EndTurn();
            return;
        }

        // A device opens the door when its die lies, and would take an earlier roll for another try.
        Hold(shownUntil.AddSeconds(Pace.Lag));
        Release();
    }

    void PayFine()
    {
        Require(!MayRollForFreedom, MatchErrors.WrongPhase);
        var seat = Turn.Seat;
        var fine = MatchSettings.Shipped.JailFine;
        var paid = Take(seat, fine);
        // Without an entry: each device takes the fine itself.
        SendAll(OpCodes.BreakWithMoney, FlatKeys.About(seat).With("amount", paid));
        if (paid < fine)
            GoBroke(seat);
        else
            Release();
    }

    void Release()
    {
        Turn.Seat.IsInJail = false;
        Turn.Seat.JailTurn = 0;
        AskForRoll();
    }
}
