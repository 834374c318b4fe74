/*
 * Runs the cycle of turns: StartTurn asks the seat for its roll or its way out of jail, EndTurn
 * schedules PassTurnOn, and that picks the next solvent seat. A discount may come between two
 * rounds and delays the next turn.
 */
namespace Brelta.Server;

// Whose turn it is, and what lies between two turns.
public sealed partial class LiveMatch
{
    readonly DiscountSchedule discounts = new();

    /// <summary>
    /// Offers use it as their clock too: one made at 10 with 4 solvent seats is left to people
    /// until 13.
    /// </summary>
    public int TurnsCompleted { get; private set; }

    void StartTurn(MatchSeat seat)
    {
        Turn = new MatchTurn(seat);
        if (seat.IsInJail)
        {
            seat.JailTurn++;
            // The second argument is what the server does if no answer comes. Once rolling is no
            // longer allowed, that is the fine.
            Ask(MatchPhase.JailChoice, MayRollForFreedom ? () => RollForFreedom(byServer: true) : PayFine);
        }
        else if (seat.IsBot)
        {
            Ask(MatchPhase.Roll, TakeOfferAndRoll);
        }
        else
        {
            AskForRoll();
        }

        SendAll(OpCodes.StartTurn, TurnKeys().With(TableKeys()));
    }

    FlatKeys TurnKeys() => FlatKeys.About(Turn.Seat).With("jailTurn", Turn.Seat.JailTurn);

    /// <summary>The whole table, which heals whatever a device has missed.</summary>
    FlatKeys TableKeys() => new FlatKeys
    {
        ["roundsUntilNextDiscount"] = discounts.RoundsUntilNext,
        ["totalTurnsCompleted"] = TurnsCompleted,
        ["bankRentDoubled"] = Board.AreRentsDoubled,
        ["boardTileSync"] = "diff",
    }.With(Seats).With(Board.Tiles);

    void EndTurn()
    {
        if (!Turn.IsPlayedByServer)
            Turn.Seat.TurnsMissedInARow = 0;
        // Waits for the slowest device's pawn as well, or the next turn would start during the
        // walk.
        Schedule(MatchPhase.NextTurn, Later(AfterBreath, pawnsStandAt), PassTurnOn);
    }

    void PassTurnOn()
    {
        Turn.LacksPrice = false;
        // Only indexes are compared, so this also works when the seat on turn has just gone broke.
        // With seat 2 of 0 to 3 broke, 1 is followed by 3, then 0.
        var next = Solvent.FirstOrDefault(seat => seat.Index > Turn.Seat.Index) ?? Solvent.First();
        // With 4 solvent seats every 4th turn ends a round. The && chain matters: CompleteRound is
        // called only then, and TryDiscount only if it says yes.
        if (++TurnsCompleted % Solvent.Count() == 0 && discounts.CompleteRound(random) && TryDiscount())
            Schedule(MatchPhase.NextTurn, In(Pace.Discount), () => StartTurn(next));
        else
            StartTurn(next);
    }

    bool TryDiscount()
    {
        var candidates = Board.Tiles.Where(tile => tile is { IsFree: true, hasDiscount: false, IsAuctionTile: false }).ToArray();
        // With no tile left to discount, the next turn starts without the pause.
        if (candidates.Length == 0)
            return false;
        var tile = candidates[random.Next(candidates.Length)];
        tile.Discount(DiscountSchedule.Percentage);
        SendAll(OpCodes.TileDiscount, new FlatKeys { ["id"] = tile.id, ["discountPercentage"] = DiscountSchedule.Percentage });
        return true;
    }
}
