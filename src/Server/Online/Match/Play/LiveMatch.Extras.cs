/*
 * Serves requests to pay for an extra with something from the account: another roll, another
 * chance card, the way out of jail or a throwing item. Spend picks a local function by the
 * operation's text. Rerolls, redraws and escapes check turn and phase before they charge, since a
 * Refusal from the charge must leave the match as it was. The receipt goes to the payer alone.
 */
namespace Brelta.Server;

// What is paid from the account: in the same step that grants it, or not at all.
public sealed partial class LiveMatch
{
    void Spend(MatchSeat seat, Fields request, string? requestId)
    {
        var operation = request.Text("operation");
        switch (operation)
        {
            case PlayerSpendOperation.InMatchRerollGem or PlayerSpendOperation.InMatchRerollTicket:
                Reroll(withGems: operation == PlayerSpendOperation.InMatchRerollGem);
                break;
            case PlayerSpendOperation.ChanceRedrawGem:
                Redraw(Goods.Gems(MatchSettings.Shipped.RedrawPrice));
                break;
            case PlayerSpendOperation.ChanceRedrawTicket:
                Redraw(new Goods { redrawCount = 1 });
                break;
            case PlayerSpendOperation.PrisonEscapeCard:
                Escape();
                break;
            case PlayerSpendOperation.SendThrowingItemCoin:
                // Needs no turn or phase. A missing id counts as 0, and an unknown one is refused
                // while its price is looked up, before anything is charged.
                Confirm(Charge(Goods.Coins(host.PriceOfThrowingItem(request.IntOrNull("throwingItemId") ?? 0))));
                break;
            default:
                throw new Refusal(Refusal.InvalidRequest);
        }

        JsonObject Charge(Goods cost) => ServerJson.Tree(new
        {
            success = true,
            operation,
            requestId,
            updated_metadata = host.Charge(seat, operation, cost),
            spent_gem = cost.gemCount,
            spent_coin = cost.coinCount,
        });

        void Confirm(JsonObject receipt) => Send(seat, OpCodes.SpendOperationResult, receipt);

        void Reroll(bool withGems)
        {
            Require(seat == Turn.Seat && Turn.Move is not null && !Turn.WasRolledByServer, MatchErrors.WrongPhase);
            // The window is the walk phase: once the next step has changed the phase, the roll
            // stands.
            Require(Phase == MatchPhase.Walk, MatchErrors.RerollWindowExpired);
            var receipt = Charge(withGems ? Goods.Gems(seat.RerollPrice) : new Goods { rerollCount = 1 });
            // Raised only after the charge, so the receipt shows the price paid. A ticket leaves
            // it alone.
            if (withGems)
                seat.RerollPrice = MatchSettings.Shipped.NextRerollPrice(seat.RerollPrice);
            var roll = NewRoll(replaced: Move.Steps).With("isReroll", true);
            receipt["amount"] = Move.Steps;
            receipt["rollSeq"] = rollSeq;
            receipt["rerollWindowSecondsRemaining"] = MatchSettings.Shipped.RerollWindowSeconds;
            Confirm(roll.Into(receipt));
            SendAll(OpCodes.TossDice, roll);
        }

        void Redraw(Goods cost)
        {
            Require(IsTurnOf(seat, MatchPhase.Card), MatchErrors.WrongPhase);
            var receipt = Charge(cost);
            // Only the card changes; the rest of the move stays.
            Turn.Move = Move with { CardId = Luck.DrawCard() };
            receipt["chancePreview"] = ServerJson.Tree(new { cardId = Move.CardId, type = $"{Move.Card!.Type}", value = Move.Card.Value });
            Confirm(receipt);
            // Asking again gives the full time to choose, and the phase stays open for another
            // redraw.
            Ask(MatchPhase.Card, TakeCard);
        }

        void Escape()
        {
            Require(IsTurnOf(seat, MatchPhase.JailChoice), MatchErrors.WrongPhase);
            Confirm(Charge(new Goods { escapeCardCount = 1 }));
            SendAll(OpCodes.BreakWithCard, FlatKeys.About(seat));
            // Clears the jail turns and asks for a roll, so the turn goes on.
            Release();
        }
    }
}
