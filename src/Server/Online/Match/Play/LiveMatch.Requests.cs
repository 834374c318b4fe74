/*
 * Takes a device's request from arrival to its effect or its refusal. Receive first runs what is
 * due, then hands the request to Answer, at once or by way of WhenNotHeld; Answer drops repeats
 * and lets Dispatch pick the handler by op code and phase. Handlers say no by throwing a Refusal,
 * mostly through Require, and Answer turns that into a message to the sender alone. Nothing is
 * rolled back, so a check added after a change would leave the table half changed.
 */
namespace Brelta.Server;

// What the devices ask for. A request acts for its sender, whatever it says; every handler checks first and changes last,
// so a refusal leaves the table as it was. One that comes twice acts once (idempotent).
public sealed partial class LiveMatch
{
    const int RequestsRemembered = 64;

    /// <summary>
    /// One list for the whole match. The seat is part of the entry, so the same id from two seats
    /// counts as two requests.
    /// </summary>
    readonly Queue<(MatchSeat Seat, string Id)> latestRequests = [];

    public void Receive(MatchSeat seat, long opCode, Fields request)
    {
        // Steps whose time has come go first, so that the request meets the phase that holds now
        // and not one that has already run out.
        RunDue();
        // Talk and leaving touch no pawn on its way, so they don't go through WhenNotHeld.
        if (opCode is OpCodes.SendSicker or OpCodes.SendThrowingItem or OpCodes.SendChatMessage or OpCodes.SetTalking or OpCodes.PlayerLeft)
            Answer(seat, opCode, request);
        else
            WhenNotHeld(() => Answer(seat, opCode, request));
    }

    void Answer(MatchSeat seat, long opCode, Fields request)
    {
        // Declared outside the try so that the refusal can carry it; it stays null if reading it
        // is what fails.
        string? requestId = null;
        try
        {
            requestId = request.TextOrNull("requestId");
            // The id is remembered before the handler runs, so a repeat of a refused request is
            // dropped too, without a second answer. A seat that has left does nothing here, and
            // its ids aren't kept.
            if (!seat.HasLeft && RememberIfNew(seat, requestId))
                Dispatch(seat, opCode, request, requestId);
            // Runs after a dropped repeat as well, but not after a refusal, which jumps to the
            // catch.
            AskAfterAll();
        }
        catch (Refusal refusal)
        {
            Refuse(seat, opCode, request, requestId, refusal.Message);
        }
    }

    bool RememberIfNew(MatchSeat seat, string? requestId)
    {
        // Without an id a repeat can't be told from a new request, so each one acts.
        if (requestId is null)
            return true;
        if (latestRequests.Contains((seat, requestId)))
            return false;
        latestRequests.Enqueue((seat, requestId));
        // The list holds 64 at most: the 65th entry pushes the oldest out.
        if (latestRequests.Count > RequestsRemembered)
            latestRequests.Dequeue();
        return true;
    }

    void Dispatch(MatchSeat seat, long opCode, Fields request, string? requestId)
    {
        // The order of the arms is the rule for phases. During Players only PlayerLeft gets
        // through; once the match is Over, the arms above the second guard still work, such as the
        // result, the offers and chat. An arm moved across a guard changes when its request is
        // allowed. The switch only chooses: fields like "id" are read when the handler runs.
        Action? handle = opCode switch
        {
            OpCodes.PlayerLeft => () => Leave(seat),
            _ when Phase == MatchPhase.Players => null,
            OpCodes.MatchBrokeRequest => () => TellOwnResult(seat, requestId),
            OpCodes.MatchLogGet => () => ListOffers(seat, requestId),
            OpCodes.SendSicker or OpCodes.SendThrowingItem or OpCodes.SendChatMessage or OpCodes.SetTalking => () => Relay(seat, opCode, request),
            OpCodes.SpendOperationRequest => () => Spend(seat, request, requestId),
            _ when Phase == MatchPhase.Over => null,
            OpCodes.TossDice => () => TossFor(seat),
            OpCodes.Move => () => WalkFor(seat, request),
            OpCodes.LandOnMoveTarget => () => LandFor(seat, request),
            OpCodes.BuyTile => () => BuyFor(seat, Board.Find(request.Int("id"))),
            OpCodes.PassBuyTile => OnTurn(MatchPhase.Purchase, EndTurn),
            OpCodes.RentTile => () => PayRentFor(seat),
            OpCodes.PayTax => OnTurn(MatchPhase.Tax, PayTax),
            OpCodes.PayForChance or OpCodes.RecieveForChance or OpCodes.MoveForChance => OnTurn(MatchPhase.Card, TakeCard),
            OpCodes.BreakWithMoney => OnTurn(MatchPhase.JailChoice, PayFine),
            OpCodes.AuctionStarted => OnTurn(MatchPhase.Purchase, StartAuction),
            OpCodes.AuctionBid => () => Bid(seat, request.IntOrNull("playerTotal")),
            OpCodes.AuctionGiveUp => () => Withdraw(seat),
            OpCodes.BuildHouse or OpCodes.BuildHotel or OpCodes.SellDevelopment => () => Develop(seat, opCode, OwnTile(seat, request.Int("id"))),
            OpCodes.PutTileInLoan => () => TakeLoan(seat, OwnTile(seat, request.Int("id"))),
            OpCodes.PayLoan => () => RepayLoan(seat, OwnTile(seat, request.Int("id"))),
            OpCodes.MatchLogAdd => () => Offer(seat, request.Text("message"), requestId),
            OpCodes.CancleOffer => () => TakeOfferBack(seat, Board.Find(request.Int("tileId"))),
            OpCodes.PurchaseTile => () => BuyOffered(seat, Board.Find(request.Int("tileId")), request.IntOrNull("price"), requestId),
            OpCodes.ResetTurnTimer => () => RestartRing(seat),
            OpCodes.AutoModeExitRequest => () => TakeSeatBack(seat, requestId),
            OpCodes.ReconnectAnswer => () => SendSnapshot(seat),
            OpCodes.BackToGameConnected => () => SendOthers(seat, OpCodes.BackToBeingOnline, new FlatKeys { ["playerId"] = seat.UserId }),
            _ => null,
        };
        // Whoever has answered about the tile isn't asked again, whatever money comes.
        if (seat == Turn.Seat && opCode is OpCodes.BuyTile or OpCodes.PassBuyTile or OpCodes.AuctionStarted)
            Turn.LacksPrice = false;
        // Null stands for an unknown op code or one that the phase shuts out; it passes without an
        // answer.
        handle?.Invoke();

        // Wraps steps that get no seat and so can't check whose turn it is. The check runs with
        // the step, not while the switch is choosing.
        Action OnTurn(MatchPhase phase, Action step) => () =>
        {
            RequireTurn(seat, phase);
            step();
        };
    }

    /// <summary>
    /// Asks without refusing, for requests such as Move or LandOnMoveTarget that may come late and
    /// are then ignored. RequireTurn is the strict form.
    /// </summary>
    bool IsTurnOf(MatchSeat seat, MatchPhase phase) => seat == Turn.Seat && Phase == phase;

    /// <summary>
    /// The right seat in the wrong phase gets the same error as a seat that isn't on turn.
    /// </summary>
    void RequireTurn(MatchSeat seat, MatchPhase phase) => Require(IsTurnOf(seat, phase), MatchErrors.NotYourTurn);

    static void Require(bool condition, string error)
    {
        if (!condition)
            throw new Refusal(error);
    }

    /// <summary>Tells a device no, for which each kind of request has its own form.</summary>
    void Refuse(MatchSeat seat, long opCode, Fields request, string? requestId, string error)
    {
        // This runs inside the catch of Answer, where a further Refusal would not be caught, so
        // the fields are echoed from the tree just as they came.
        var asked = request.ToTree();
        switch (opCode)
        {
            case OpCodes.SpendOperationRequest:
                Send(seat, OpCodes.SpendOperationResult, new { success = false, error, error_key = error, requestId, operation = asked["operation"] });
                break;
            case OpCodes.PurchaseTile:
                Send(seat, OpCodes.PurchaseTileResult, new { success = false, error, error_key = error, requestId, tileId = asked["tileId"], buyerUserId = seat.UserId });
                break;
            case OpCodes.MatchLogAdd:
                // A line that is no offer gives a null tile id. With a valid one, RefuseOffer also
                // shows the sender the offer that still stands on that tile.
                RefuseOffer(seat, ReadOffer($"{asked["message"]}")?.TileId, requestId, error);
                break;
            case OpCodes.MatchBrokeRequest:
                Send(seat, OpCodes.MatchBrokeResult, new { success = false, error, requestId, user_id = seat.UserId });
                break;
            default:
                // The entries take back what the device has shown ahead of the answer.
                var keys = ActionResult(seat, opCode, success: false).With("error_key", error);
                // SetOff pays the reward for Go into the wallet at once, while the devices add it
                // only when the pawn gets there. Entries sent during that hold would show the
                // money too early.
                Send(seat, OpCodes.ActionResult, host.Now < heldUntil ? keys : keys.With(Seats));
                break;
        }
    }

    /// <summary>
    /// All these answers share one op code, so actionOpCode tells the device which request is
    /// meant.
    /// </summary>
    static FlatKeys ActionResult(MatchSeat seat, long opCode, bool success = true) => FlatKeys.About(seat).With("success", success).With("actionOpCode", opCode);

    /// <summary>What players say and show to each other, under the name of who really sent it.</summary>
    void Relay(MatchSeat seat, long opCode, Fields request)
    {
        // The message is built anew from known fields, so nothing else in the request is passed
        // on. A sticker type other than "Text" goes out as "Pic".
        var keys = opCode switch
        {
            OpCodes.SendSicker => new FlatKeys { ["stickerId"] = request.Int("stickerId"), ["stickerType"] = request.Text("stickerType") is "Text" ? "Text" : "Pic" },
            OpCodes.SendThrowingItem => new FlatKeys { ["itemId"] = request.Int("itemId"), ["targetUserId"] = request.Text("targetUserId") },
            OpCodes.SendChatMessage => new FlatKeys { ["text"] = request.Text("text"), ["senderPlayerId"] = seat.Index },
            _ => new FlatKeys { ["isTalking"] = request.Text("isTalking") },
        };
        host.Send(Seats.Where(other => other != seat), opCode, Json(keys.With(FlatKeys.About(seat))), sender: seat);
    }
}
