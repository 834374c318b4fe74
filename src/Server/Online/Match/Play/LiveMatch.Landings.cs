namespace Brelta.Server;

// What a tile asks of the seat that has come to rest on it.
public sealed partial class LiveMatch
{
    void Land()
    {
        var seat = Turn.Seat;
        var tile = Move.To;
        // A rent that has arisen during the walk, or just before, is waived: the device may have landed without knowing of it.
        var owesRent = Turn.SetOffTowardsRent && tile.ChargesRentOf(seat);
        var toldRent = Move.NamedRent;
        NameRent();
        // The way of a card comes without a plan. That of a die has named the rent, which may have changed.
        if (!Turn.IsPlayedByServer && (Move.IsByCard || (owesRent && Move.NamedRent != toldRent)))
            Send(seat, OpCodes.ActionResult, ActionResult(seat, OpCodes.LandOnMoveTarget).With("pawnMoveCommitted", true).With(LandingKeys(isAhead: false)));

        if (tile.tileType == TileType.Chance)
            Ask(MatchPhase.Card, TakeCard);
        else if (tile.tileType == TileType.Tax)
            Ask(MatchPhase.Tax, PayTax);
        else if (tile.tileType == TileType.GoToJail)
            Arrest();
        else if (owesRent && tile.tileType == TileType.PublicService)
            Ask(MatchPhase.UtilityDie, () => RollForUtility(byServer: true));
        else if (owesRent)
            Ask(MatchPhase.Rent, PayRent);
        else if (tile.IsFree && CanSpend(seat, tile.DiscountedPrice))
            Ask(MatchPhase.Purchase, DecidePurchase);
        else
            EndTurn();
        Turn.LacksPrice = tile.IsFree && Phase == MatchPhase.NextTurn;
        host.Tell(new PawnLanded(this, seat, tile));
    }

    /// <summary>A sale or a loan has brought the money that was missing, and the device offers the tile after all.</summary>
    void AskAfterAll()
    {
        if (Phase != MatchPhase.NextTurn || Turn is not { LacksPrice: true, IsPlayedByServer: false } || !Move.To.IsFree || !CanSpend(Turn.Seat, Move.To.DiscountedPrice))
            return;
        Turn.LacksPrice = false;
        Ask(MatchPhase.Purchase, DecidePurchase);
    }

    /// <summary>
    /// Others may have spent the price, bought the tile or put it in loan since the seat landed. A device that lands there again
    /// after an absence then opens no panel, and nobody would ever answer.
    /// </summary>
    void EndTurnWithoutChoice()
    {
        if (Phase == MatchPhase.Purchase ? !CanSpend(Turn.Seat, Move.To.DiscountedPrice) : Phase is MatchPhase.Rent or MatchPhase.UtilityDie && !Move.To.ChargesRentOf(Turn.Seat))
            EndTurn();
    }

    /// <summary>Buys the tile or leaves it, in the seat's place. A person who has rolled, or has merely missed this turn, does not want it.</summary>
    void DecidePurchase()
    {
        var tile = Move.To;
        if (!Turn.WasRolledByServer || !Turn.Seat.IsPlayedByServer || !CanSpend(Turn.Seat, tile.DiscountedPrice))
            EndTurn();
        else if (Happens(tile.Data.BuyTilePercentage))
            Buy();
        else if (tile.IsAuctionTile && Happens(tile.Data.BotAuctionChance))
            StartAuction();
        else
            EndTurn();
    }

    bool Happens(int percentage) => random.Next(100) < percentage;

    void BuyFor(MatchSeat seat, MatchTile tile)
    {
        Require(tile.Owner != seat, MatchErrors.AlreadyOwned);
        var isWanted = seat == Turn.Seat && tile == Turn.Move?.To && tile.IsFree;
        // The device has closed its panel, and won't ask again.
        if (isWanted && Phase == MatchPhase.Purchase && !CanSpend(seat, tile.DiscountedPrice))
            EndTurn();
        if (isWanted)
            RequireMoney(seat, tile.DiscountedPrice);
        RequireTurn(seat, MatchPhase.Purchase);
        Require(isWanted, MatchErrors.NotForSale);
        Buy();
        Send(seat, OpCodes.ActionResult, ActionResult(seat, OpCodes.BuyTile).With("id", tile.id));
    }

    void Buy()
    {
        var seat = Turn.Seat;
        var tile = Move.To;
        var price = Move.To.DiscountedPrice;
        seat.Wallet.Money -= price;
        tile.GiveTo(seat);
        SendAll(OpCodes.BuyTile, FlatKeys.About(seat).With("id", tile.id).With("price", price).With(WalletsOf(seat)));
        EndTurn();
        host.Tell(new TileBought(this, seat, tile, price, TileBought.Way.Landing));
    }

    void RollForUtility(bool byServer)
    {
        Turn.UtilityDie = Luck.RollDie();
        NameRent();
        SendAll(OpCodes.TossDice, DieKeys(Turn.UtilityDie).With("publicServiceRentTileId", Move.To.id).With(StandInKeys(byServer)));
        Show(Pace.Die);
        if (byServer)
        {
            Show(Pace.Lag);
            // Every device shows the rent as soon as such a die lies, so no loan or sale may come between the two.
            Hold(AfterBreath);
        }

        Ask(MatchPhase.Rent, PayRent);
    }

    void PayRentFor(MatchSeat seat)
    {
        if (!IsTurnOf(seat, MatchPhase.UtilityDie) || Move.To.ChargesRentOf(seat))
            RequireTurn(seat, MatchPhase.Rent);
        PayRent();
    }

    void PayRent()
    {
        var seat = Turn.Seat;
        var tile = Move.To;
        if (tile.ChargesRentOf(seat))
        {
            var keys = new FlatKeys { ["id"] = tile.id, ["utilityDice"] = Turn.UtilityDie.OrNull() };
            NameRent();
            Collect(OpCodes.RentTile, keys, creditor: tile.Owner);
            return;
        }

        // It was put in loan, or bought by the visitor's side, while the panel was open.
        Send(seat, OpCodes.ActionResult, ActionResult(seat, OpCodes.RentTile).With(Seats));
        EndTurn();
    }

    void PayTax() => Collect(OpCodes.PayTax, new FlatKeys { ["id"] = Move.To.id });

    void TakeCard()
    {
        var seat = Turn.Seat;
        var card = Move.Card!;
        switch (card.Type)
        {
            case ChanceType.Move:
                PlanMove(card.Value, byCard: true);
                AnnounceGo();
                SendAll(OpCodes.MoveForChance, FlatKeys.About(seat).With("amount", card.Value));
                SetOff();
                break;
            case ChanceType.GiveMoney:
                Collect(OpCodes.PayForChance, new FlatKeys());
                break;
            default:
                seat.Wallet.Money += card.Value;
                SendAll(OpCodes.RecieveForChance, FlatKeys.About(seat).With("amount", card.Value).With(WalletsOf(seat)));
                EndTurn();
                break;
        }
    }
}
