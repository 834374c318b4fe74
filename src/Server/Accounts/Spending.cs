/*
 * Takes coins, gems, tickets and gifts from the caller when the client reports their use. The
 * client sends changes of zero or less; Taken turns them into counts, which go as Goods to
 * Account.Book with a reason. The ticket calls differ only in the field they fill and share Use,
 * which answers with the inventory that is left.
 */
namespace Brelta.Server;

/// <summary>What a player uses up in matches that the server doesn't run. These calls only ever take.</summary>
sealed class Spending : Feature
{
    [Call("secure_deduct_player_info")]
    static object Deduct(Request request)
    {
        var deltas = request.Object("deltas");
        // One foreign key refuses the whole request, as does an empty one, before anything is
        // booked.
        if (!deltas.Keys.Any() || deltas.Keys.Any(key => key is not ("coin" or "gem")))
            throw new Refusal(Refusal.InvalidRequest);
        var cost = new Goods { coinCount = Taken(deltas.IntOrNull("coin") ?? 0), gemCount = Taken(deltas.IntOrNull("gem") ?? 0) };
        request.Account.Book("secure_deduct_player_info", cost);
        return request.Account.Reply();
    }

    [Call("get_ticket_inventory")]
    static object TicketsOf(Request request) => new { success = true, request.Account.Player.ticketInventory };

    [Call("update_reroll")]
    static object UseReroll(Request request) => Use(request, count => new Goods { rerollCount = count });

    [Call("update_redraw")]
    static object UseRedraw(Request request) => Use(request, count => new Goods { redrawCount = count });

    [Call("update_rewheel")]
    static object UseRewheel(Request request) => Use(request, count => new Goods { rewheelCount = count });

    /// <summary>
    /// The initializer adds to the dictionary that Goods already has: giftId 7 with amount -2 costs
    /// two of gift 7, booked as "gift:7".
    /// </summary>
    [Call("update_realtime_gift")]
    static object UseGift(Request request) => Use(request, count => new Goods { realTimeGifts = { [request.Int("giftId")] = count } });

    static object Use(Request request, Func<int, Goods> cost)
    {
        request.Account.Book("ticket_used", cost(Taken(request.Int("amount"))));
        return TicketsOf(request);
    }

    /// <summary>
    /// A change of -50 becomes a cost of 50. A positive one would be a gain, so it is refused.
    /// </summary>
    static int Taken(int change) => change <= 0 ? -change : throw new Refusal("POSITIVE_CHANGE");
}
