namespace Brelta.Server;

// Paying, and what comes of not being able to.
public sealed partial class LiveMatch
{
    const int BankruptciesBeforeDoubleRent = 2;

    bool CanSpend(MatchSeat seat, int amount) => seat.Wallet.Money - (Auction?.PromisedBy(seat) ?? 0) >= amount;

    /// <param name="endsDebt">With this the seat on turn owes nothing any more.</param>
    void RequireMoney(MatchSeat seat, int amount, bool endsDebt = false)
    {
        Require(CanSpend(seat, amount), MatchErrors.InsufficientFunds);
        // Only the device of the seat on turn knows of its debt, and its partner could spend them both out of the match.
        Require(endsDebt || seat == Turn.Seat || !seat.IsPartnerOf(Turn.Seat) || CanSpend(seat, amount + Due), MatchErrors.DebtComesFirst);
    }

    /// <summary>The seats whose money changes with that of these: the two and their partners.</summary>
    IEnumerable<MatchSeat> WalletsOf(MatchSeat seat, MatchSeat? other = null) => Seats.Where(each => each.IsPartnerOf(seat) || each.IsPartnerOf(other));

    /// <summary>Takes an amount from a seat, or all that it has if it can't raise the rest, and tells how much that was.</summary>
    int Take(MatchSeat seat, int amount)
    {
        MatchTile[] tiles = [.. Board.Tiles.Where(tile => seat.IsPartnerOf(tile.Owner))];
        LastResort.Raise(tiles, mayBorrow: IsInTeams && !tiles.Any(tile => tile.isInLoan), () => amount - seat.Wallet.Money,
            tile => Develop(seat, OpCodes.SellDevelopment, tile), tile => TakeLoan(seat, tile));
        var paid = Math.Min(amount, seat.Wallet.Money);
        seat.Wallet.Money -= paid;
        return paid;
    }

    /// <summary>What the seat on turn has to pay where it stands; 0 while nothing is due.</summary>
    int Due => Phase switch
    {
        MatchPhase.Rent when Move.To.ChargesRentOf(Turn.Seat) => Move.NamedRent ?? 0,
        MatchPhase.Tax => Move.To.value,
        MatchPhase.JailChoice when !MayRollForFreedom => MatchSettings.Shipped.JailFine,
        MatchPhase.Card when Move.Card is { Type: ChanceType.GiveMoney } card => card.Value,
        _ => 0,
    };

    /// <summary>Takes what is <see cref="Due"/>. It can't be declined, and ends the turn.</summary>
    /// <param name="creditor">Null for the bank.</param>
    void Collect(long opCode, FlatKeys keys, MatchSeat? creditor = null)
    {
        var seat = Turn.Seat;
        var due = Due;
        var paid = Take(seat, due);
        creditor?.Wallet.Money += paid;
        SendAll(opCode, FlatKeys.About(seat).With(keys).With("amount", paid).With(WalletsOf(seat, creditor)));
        if (paid < due)
            GoBroke(seat);
        else
            EndTurn();
    }

    /// <summary>Puts a seat out of the match, and its partner too: a team shares its wallet, so it goes broke as one.</summary>
    void GoBroke(MatchSeat debtor)
    {
        var rank = IsInTeams ? 2 : Solvent.Count();
        foreach (var tile in Board.Tiles.Where(tile => debtor.IsPartnerOf(tile.Seller)))
            EndOffer(tile);
        MatchTile[] released = IsInTeams ? [] : [.. Board.Tiles.Where(tile => tile.Owner == debtor)];
        foreach (var seat in WalletsOf(debtor))
        {
            seat.IsBroke = true;
            seat.Rank = rank;
            seat.IsInJail = false;
            seat.JailTurn = 0;
            seat.IsInAutoMode = false;
            SendAll(OpCodes.MatchStateSync, new { partial = "1", isBroke = "1", userId = seat.UserId, releasedTileIds = released.Select(tile => tile.id) });
        }

        OfferByBank(released);
        if (Solvent.All(Solvent.First().IsPartnerOf))
        {
            Finish();
            return;
        }

        Board.AreRentsDoubled = Seats.Count(seat => seat.IsBroke) >= BankruptciesBeforeDoubleRent;
        Show(Pace.Bankruptcy + released.Length * Pace.TileToBank);
        EndTurn();
        debtor.Result = host.Reward(debtor);
    }
}
