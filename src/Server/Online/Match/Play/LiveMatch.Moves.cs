namespace Brelta.Server;

// The die, and the way of the pawn.
public sealed partial class LiveMatch
{
    /// <summary>Counts every roll but those for a utility's rent, so that a device can tell a new one from a repeated one.</summary>
    int rollSeq;

    /// <summary>When the latest walk has ended on the slowest device too.</summary>
    DateTimeOffset pawnsStandAt;

    /// <summary>The latest move. There is one from the roll on.</summary>
    PawnMove Move => Turn.Move!;

    void AskForRoll() => Ask(MatchPhase.Roll, () => Roll(byServer: true));

    /// <summary>A tap on the die means what the phase says.</summary>
    void TossFor(MatchSeat seat)
    {
        if (IsTurnOf(seat, MatchPhase.JailChoice))
        {
            Require(MayRollForFreedom, MatchErrors.WrongPhase);
            RollForFreedom(byServer: false);
        }
        else if (IsTurnOf(seat, MatchPhase.UtilityDie))
        {
            RollForUtility(byServer: false);
        }
        else
        {
            RequireTurn(seat, MatchPhase.Roll);
            Roll(byServer: false);
        }
    }

    void Roll(bool byServer)
    {
        Turn.WasRolledByServer = byServer;
        SendAll(OpCodes.TossDice, NewRoll().With(StandInKeys(byServer)));
        // The devices set off by themselves as soon as such a die lies.
        if (byServer)
            AnnounceGo();
    }

    /// <summary>Rolls for the way, also in place of an earlier roll. Gives what the devices are to be told.</summary>
    FlatKeys NewRoll(int? replaced = null)
    {
        rollSeq++;
        PlanMove(Luck.RollDie(replaced), byCard: false);
        shownUntil = In(Pace.Die);
        if (Turn.WasRolledByServer)
            Schedule(MatchPhase.Walk, Turn.Seat.IsBot ? In(Pace.Die + Pace.Breath / 2) : shownUntil, Walk);
        else
            Schedule(MatchPhase.Walk, In(Pace.ToSetOff), Walk);
        return RollKeys();
    }

    FlatKeys RollKeys() => DieKeys(Move.Steps).With("rollSeq", rollSeq)
        .With("rerollWindowSecondsRemaining", MatchSettings.Shipped.RerollWindowSeconds).With(LandingKeys(isAhead: true));

    FlatKeys DieKeys(int face) => FlatKeys.About(Turn.Seat).With("amount", face);

    /// <summary>Marks a roll that the server makes in a person's place, so that their device opens nothing for it.</summary>
    FlatKeys StandInKeys(bool byServer) => byServer && !Turn.Seat.IsBot ? new() { ["fromTurnTimeout"] = true, ["isTurnCompleteAction"] = true } : new();

    void PlanMove(int steps, bool byCard)
    {
        var to = Board.Tiles[BoardLoop.Destination(Turn.Seat.Tile, steps, Board.Tiles.Count)];
        Turn.Move = new PawnMove(Turn.Seat.Tile, steps, to, byCard, to.tileType == TileType.Chance ? Luck.DrawCard() : null);
        // The answer to a roll names the rent. That to a card doesn't.
        if (!byCard)
            to.RentIsKnownAt = default;
        NameRent();
    }

    /// <summary>What waits at the end of the move, so that a device can show it without asking.</summary>
    /// <param name="isAhead">The way is still to be walked.</param>
    FlatKeys LandingKeys(bool isAhead) => new()
    {
        ["pawnFromTileId"] = Move.From,
        ["landingTileId"] = Move.To.id,
        ["landingTileType"] = Move.To.tileType,
        ["rentAmount"] = Move.To.ChargesRentOf(Turn.Seat) ? Move.NamedRent : null,
        ["taxAmount"] = Move.To.tileType == TileType.Tax ? Move.To.value : null,
        ["passGo"] = (isAhead && Move.PassesGo).OrNull(),
        ["chanceCardId"] = Move.CardId,
        ["chanceType"] = Move.Card?.Type,
        ["chanceValue"] = Move.Card?.Value,
    };

    /// <summary>To be called when the visitor is about to be told of the rent. Once they were, it can only fall.</summary>
    void NameRent()
    {
        if (Turn.Move is not { } move || !move.To.ChargesRentOf(Turn.Seat) || (move.To.tileType == TileType.PublicService && Turn.UtilityDie == 0))
            return;
        var rent = Board.RentOf(move.To, Turn.UtilityDie);
        move.NamedRent = Math.Min(rent, move.NamedRent ?? rent);
    }

    /// <summary>This request can come twice or late, and is then not worth an answer.</summary>
    void WalkFor(MatchSeat seat, Fields request)
    {
        if (IsTurnOf(seat, MatchPhase.Walk) && (request.IntOrNull("rollSeq") ?? rollSeq) == rollSeq)
            Walk();
    }

    void Walk()
    {
        if (!Turn.WasRolledByServer)
            AnnounceGo();
        SendAll(OpCodes.Move, DieKeys(Move.Steps).With("rollSeq", rollSeq).With("landingTileId", Move.To.id).With("moveKind", "dice"));
        SetOff();
        host.Tell(new DieAccepted(this, Turn.Seat, Move.Steps));
    }

    /// <summary>To be called before a tile charges rent anew: a pawn may be about to walk there, and the news still on its way to its device.</summary>
    void NoteNewRent(MatchTile tile)
    {
        if (!tile.ChargesRentOf(Turn.Seat))
            tile.RentIsKnownAt = In(2 * Pace.Lag);
    }

    void AnnounceGo()
    {
        if (Move.PassesGo)
            SendAll(OpCodes.PassGo, GoKeys());
    }

    FlatKeys GoKeys() => FlatKeys.About(Turn.Seat).With("amount", MatchSettings.Shipped.GoReward);

    void SetOff()
    {
        var seat = Turn.Seat;
        var start = Later(shownUntil, host.Now);
        seat.Tile = Move.To.id;
        Turn.SetOffTowardsRent = Move.To.ChargesRentOf(seat) && host.Now >= Move.To.RentIsKnownAt;
        Show(Move.Steps * Pace.Step);
        pawnsStandAt = shownUntil.AddSeconds(Pace.Lag);
        Schedule(MatchPhase.Landing, Turn.IsPlayedByServer ? shownUntil : shownUntil.AddSeconds(Pace.ToReportLanding), Land);
        if (!Move.PassesGo)
            return;
        // Every device adds the reward itself, at the step on Go.
        seat.Wallet.Money += MatchSettings.Shipped.GoReward;
        Hold(start.AddSeconds((Board.Tiles.Count - Move.From) * Pace.Step + Pace.Lag));
        host.Tell(new PassedGo(this, seat));
    }

    /// <summary>The reports from the way to jail, and late ones, need no answer.</summary>
    void LandFor(MatchSeat seat, Fields request)
    {
        if (IsTurnOf(seat, MatchPhase.Landing) && request.IntOrNull("tileId") == seat.Tile)
            Land();
        else if (seat == Turn.Seat)
            EndTurnWithoutChoice();
    }
}
