namespace Brelta.Client;

/// <summary>One card of the chest, with the two ends of its counter.</summary>
public sealed record RewardHolder(RewardItem item, int value, int count, int fromValue, int toValue, string? iranTourismCityTitle, int iranTourismCityId)
{
    public const int NoCounter = -1;

    /// <param name="before">What the player held before the grant.</param>
    /// <param name="tessik">Building money is not in a player's record, so its counter is told.</param>
    public static List<RewardHolder> For(IEnumerable<RewardDto> lines, PlayerInfo? before, (int From, int To) tessik)
    {
        var coins = before?.coin ?? 0;
        var gems = before?.gem ?? 0;
        var tickets = before?.ticketInventory ?? new();
        List<RewardHolder> holders = [];
        foreach (var line in lines)
        {
            (int, int) From(int held) => (held, held + (line.item == RewardItem.RealTimeGift ? line.count : line.content));
            var (from, to) = line.item switch
            {
                RewardItem.Coin => (coins, coins += line.content),
                RewardItem.Gem => (gems, gems += line.content),
                RewardItem.RerollTicket => From(tickets.reroll),
                RewardItem.RedrawTicket => From(tickets.redraw),
                RewardItem.RewheelTicket => From(tickets.rewheel),
                RewardItem.EscapeCard => From(before?.prisonEscapeCardCount ?? 0),
                RewardItem.RealTimeGift => From(tickets.realTimeGifts.GetValueOrDefault(line.content)),
                RewardItem.BuildingTessik => tessik,
                _ => (NoCounter, NoCounter),
            };
            holders.Add(new(line.item, line.content, line.count, from, to, line.clientIranTourismCityTitle, line.clientIranTourismCityId));
        }
        return holders;
    }
}
