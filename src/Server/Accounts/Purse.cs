/*
 * Translates between the counted fields of a player and the item names in the ledger. Counts and
 * Of read, Add writes, and they must agree on the names, because the ledger's audit compares Of
 * with its booked sums name by name. Add changes the player only and books nothing.
 */
namespace Brelta.Server;

/// <summary>Everything of a player that is counted, under the names by which the ledger knows it.</summary>
static class Purse
{
    const string Coin = "coin", Gem = "gem", Escape = "escape", Reroll = "reroll", Redraw = "redraw", Rewheel = "rewheel", Gift = "gift:";

    public static IEnumerable<(string Item, int Count)> Counts(int coins, int gems, int escapeCards, Tickets tickets)
    {
        (string Item, int Count)[] all =
        [
            (Coin, coins), (Gem, gems), (Escape, escapeCards), (Reroll, tickets.reroll), (Redraw, tickets.redraw), (Rewheel, tickets.rewheel),
            .. tickets.realTimeGifts.Select(gift => ($"{Gift}{gift.Key}", gift.Value)),
        ];
        // Goods uses this as well, so a cost of 50 coins gives one entry and not a row of zeros.
        return all.Where(entry => entry.Count != 0);
    }

    public static Dictionary<string, int> Of(PlayerRecord player) =>
        Counts(player.coin, player.gem, player.prisonEscapeCardCount, player.ticketInventory).ToDictionary();

    public static bool IsMoney(string item) => item is Coin or Gem;

    public static void Add(PlayerRecord player, string item, int change)
    {
        var tickets = player.ticketInventory;
        // The ref points at the field itself, so one addition below serves every kind. Whatever
        // isn't one of the six names is read as a gift: "gift:12" gives id 12, which starts at 0
        // if the player has none.
        ref var count = ref item == Coin ? ref player.coin
            : ref item == Gem ? ref player.gem
            : ref item == Escape ? ref player.prisonEscapeCardCount
            : ref item == Reroll ? ref tickets.reroll
            : ref item == Redraw ? ref tickets.redraw
            : ref item == Rewheel ? ref tickets.rewheel
            : ref System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrAddDefault(tickets.realTimeGifts, int.Parse(item[Gift.Length..]), out _);
        // An overflow throws before the assignment, so the old count stays.
        count = checked(count + change);
    }
}
